#pragma once

#include <vector>

#include "engine/core/Colour.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Graphic;
class Group;

// The frame around the focused element. It is anchored to the middle of its parent and never blocks pointers.
class ComSelector final : public UIComponent {
public:
    std::vector<Ref<Graphic>> tintGraphics;  // coloured by the focused element's state; by default the first graphic here or below
    Colour focusColor{0.42f, 0.93f, 1}, adjustColor{1, 0.81f, 0.28f}, disabledColor{0.62f, 0.68f, 0.78f, 0.9f};

    // The amount by which the frame is larger than the focused element. The bonus is added while a value is being adjusted
    Vec2 padding{36, 24}, adjustPaddingBonus{10, 10};
    // How quickly the frame follows a moving element: after 1 / speed unscaled seconds, it has covered about two thirds of the distance
    float positionLerpSpeed = 20, sizeLerpSpeed = 20;

    // Moves to the target at once. The frame hides automatically if the target is null, inactive or empty.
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
