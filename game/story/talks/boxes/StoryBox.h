#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/story/Typewriter.h"

namespace tallivar {

class AnimationController;
class Graphic;
class LayoutElement;
class Rect;

// The base of the boxes that show story text. A box opens, types its text on game time, and closes; opening it while it closes reverses
// the motion. Its object is active from the opening to the end of the closing.
class StoryBox : public Component {
public:
    static void Describe(Fields<StoryBox>& f);

    Ref<Label> txt_Context;
    Ref<AnimationController> animController;  // clip 0 opens, clip 1 closes
    Ref<SceneObject> tips;                    // shown once the text is whole
    float charShowInterval = 0.03f;           // seconds a letter; at 0 the text is whole at once
    float widestLine = 0;                     // if set, the label is as wide as its text, up to this

    void OpenBox(std::string_view text);
    void CloseBox();
    void CloseAtOnce();
    bool IsShown() const;
    bool IsClosing() const { return isClosing_; }

    virtual bool ShowComplete() const { return !typewriter_.IsTyping(); }
    // Completes the text, and answers whether it was complete before.
    virtual bool SetShowComplete() { return !typewriter_.Complete(); }

    // Draws it at an order of its own, until it is hidden.
    void SetCanvasSort(int order);

    void OnCreated() override;
    void OnLate() override;
    void OnDisabled() override;

protected:
    void SetContext(std::string_view text);

private:
    Typewriter typewriter_;
    bool isClosing_ = false;
};

// A box that hangs over a point of the world, and stays inside its parent's rectangle.
class HangingBox : public StoryBox {
public:
    static void Describe(Fields<HangingBox>& f);

    Ref<Label> txt_Name;
    Ref<Graphic> nameTab;
    Ref<Rect> tail;

    // An empty name hides the tab.
    void SetName(std::string_view name, Colour colour);

protected:
    // `lift` is in canvas units.
    void UpdatePos(Vec3 worldPoint, float lift = 0);
};

}  // namespace tallivar
