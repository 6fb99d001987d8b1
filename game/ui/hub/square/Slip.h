#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

class Button;
class Group;
class InteractableBase;
class InteractionManager;
class Label;
class LayoutElement;

// The slip of paper that hangs above whatever the hero could use. Its front names the thing and the key, its back has the line of a
// remark that is being read. It stays within its own object's rectangle, and pressing it is as good as pressing the key.
class Slip final : public RectComponent {
public:
    static void Describe(Fields<Slip>& f);

    Ref<Rect> paper;  // with its pivot in the middle, for it turns over about that
    Ref<Group> group;
    Ref<Button> button;
    Ref<Rect> tail;
    Ref<SceneObject> front, back;
    Ref<Label> title, line;
    Ref<LayoutElement> lineRoom;
    std::string turnAudioId;

    // Whose finds it shows.
    void Follow(Ref<InteractionManager> search) { search_ = search; }

    void OnCreated() override;
    void OnDisabled() override;
    void OnLate() override;

private:
    void Use();
    void HangAbove(InteractableBase& thing);
    void WriteTexts();
    void Turn(bool toBack);
    void Place();

    Ref<InteractionManager> search_;
    Ref<InteractableBase> thing_;  // also while the slip fades away
    float shown_ = 0;
    float turned_ = 0;  // 1 when it shows its back
};

}  // namespace tallivar
