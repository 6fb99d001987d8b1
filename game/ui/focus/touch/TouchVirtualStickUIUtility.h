#pragma once

namespace tallivar {

class TouchUIStickImage;
class UIDisplayBase;

// Shows and hides a view's touch controls. Null pointers are ignored.
class TouchVirtualStickUIUtility {
public:
    // True on every platform, because many laptops have a touchscreen
    static constexpr bool ShouldShowTouchControls() { return true; }
    static constexpr bool ShouldShowVirtualStick() { return true; }

    // Activates the image's object and returns the image.
    static TouchUIStickImage* GetStickForCurrentPlatform(TouchUIStickImage* image);

    // Show or hide a button or a stick. A stick's object is activated first, even for hiding
    static void SetButtonInputUIVisible(UIDisplayBase* button, bool visible);
    static void SetJointInputUIVisible(UIDisplayBase* stick, bool visible);

    // Show or hide all buttons or sticks in a list of references
    static void SetButtonInputUIListVisible(const auto& buttons, bool visible) {
        for (const auto& button : buttons) SetButtonInputUIVisible(button.Get(), visible);
    }
    static void SetJointInputUIListVisible(const auto& sticks, bool visible) {
        for (const auto& stick : sticks) SetJointInputUIVisible(stick.Get(), visible);
    }
};

}  // namespace tallivar
