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

// The base of the boxes that show story text. A box opens, types its text in game time, and closes. If it is opened while it closes, the
// animation is reversed. Its object is active from the opening until the box has closed.
class StoryBox : public Component {
public:
    static void Describe(Fields<StoryBox>& f);

    Ref<Label> txt_Context;
    Ref<AnimationController> animController;  // clip 0 opens, clip 1 closes
    Ref<SceneObject> tips;                    // shown when the text is complete
    float charShowInterval = 0.03f;           // seconds per letter; if 0, the whole text appears at once
    float widestLine = 0;                     // if set, the label is as wide as its text, up to this width

    void OpenBox(std::string_view text);
    void CloseBox();
    void CloseAtOnce();
    bool IsShown() const;
    bool IsClosing() const { return isClosing_; }

    virtual bool ShowComplete() const { return !typewriter_.IsTyping(); }
    // Completes the text. Returns whether it was already complete.
    virtual bool SetShowComplete() { return !typewriter_.Complete(); }

    // Gives the box a drawing order of its own until it is hidden. It is then drawn above everything with a lower order.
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

// A box above a point in the world. It stays inside its parent's rectangle.
class HangingBox : public StoryBox {
public:
    static void Describe(Fields<HangingBox>& f);

    Ref<Label> txt_Name;
    Ref<Graphic> nameTab;
    Ref<Rect> tail;

    // Shows the speaker's name on the box's tab. An empty name hides the tab.
    void SetName(std::string_view name, Colour colour);

protected:
    // Moves the box above a point in the world, and higher by `lift` in canvas units.
    void UpdatePos(Vec3 worldPoint, float lift = 0);
};

}  // namespace tallivar
