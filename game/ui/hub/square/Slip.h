#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

class Button;
class Group;
class InteractableBase;
class InteractionManager;
class Label;
class LayoutElement;
class ReceiveButtonBase;

// The slip of paper above an object that the hero can use. The front shows the object's name and the key, the back a remark about it. The
// slip stays within this component's rectangle. Clicking it has the same effect as the key.
class Slip final : public RectComponent {
public:
    static void Describe(Fields<Slip>& f);

    Ref<Rect> paper;  // its pivot must be in the middle, because the paper turns around it
    Ref<Group> group;
    Ref<Button> button;
    Ref<Rect> tail;
    Ref<SceneObject> front, back;
    Ref<Label> title, line;
    Ref<LayoutElement> lineRoom;
    std::string turnAudioId;

    // Sets the hero's search for usable objects, and the button that uses them. The slip is shown above the object that this search has
    // found, but not while the button has no effect.
    void Follow(Ref<InteractionManager> search, Ref<ReceiveButtonBase> key);

    void OnCreated() override;
    void OnDisabled() override;
    void OnLate() override;

private:
    void Use();
    InteractableBase* FindUsable() const;
    void HangAbove(InteractableBase& thing);
    void WriteTexts();
    void Turn(bool toBack);
    void Place();

    Ref<InteractionManager> search_;
    Ref<ReceiveButtonBase> key_;
    Ref<InteractableBase> thing_;  // the object that the hero can use, above which the slip is shown; kept while the slip fades out
    float shown_ = 0;
    float turned_ = 0;  // how far the paper is turned, from 0 (front) to 1 (back)
};

}  // namespace tallivar
