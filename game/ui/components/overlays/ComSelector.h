#pragma once

#include <vector>

#include "engine/core/Colour.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Graphic;
class Group;

// The frame round whatever has the focus. It is anchored in the middle of its parent, and never takes the pointer.
class ComSelector final : public UIComponent {
public:
    std::vector<Ref<Graphic>> tintGraphics;  // the first graphic at or below it, if none is named
    Colour focusColor{0.42f, 0.93f, 1}, adjustColor{1, 0.81f, 0.28f}, disabledColor{0.62f, 0.68f, 0.78f, 0.9f};

    // Added to the target's size; the bonus while a value is being adjusted
    Vec2 padding{36, 24}, adjustPaddingBonus{10, 10};
    // How fast it follows a target that moves, in shares a real second
    float positionLerpSpeed = 20, sizeLerpSpeed = 20;

    // It is there at once. It hides by itself when the target is none, inactive or without extent.
    void Show(Rect* target, UISelectorVisualState state);
    void Hide();
    bool IsVisible() const { return static_cast<bool>(target_); }

    void OnCreated() override { Hide(); }
    static void Describe(Fields<ComSelector>& f);

private:
    void OnUpdate() override;
    void Approach(float positionShare, float sizeShare);
    void UpdateVisualState();
    Group& Fader();

    Ref<Rect> target_;
    UISelectorVisualState state_ = UISelectorVisualState::Focus;
    Ref<Group> fader_;
};

}  // namespace tallivar
