#pragma once

namespace tallivar {

class TouchUIStickImage;
class UIDisplayBase;

// Shows and hides the sticks and buttons that a view has for thumbs. A widget that is none is passed over.
class TouchVirtualStickUIUtility {
public:
    // Every platform has them: many a laptop can be touched
    static constexpr bool ShouldShowTouchControls() { return true; }
    static constexpr bool ShouldShowVirtualStick() { return true; }

    // Makes the image's object active, and answers the image.
    static TouchUIStickImage* GetStickForCurrentPlatform(TouchUIStickImage* image);

    // A stick's object is made active first, whether it is to be shown or hidden
    static void SetButtonInputUIVisible(UIDisplayBase* button, bool visible);
    static void SetJointInputUIVisible(UIDisplayBase* stick, bool visible);

    // The same for lists of references to such widgets
    static void SetButtonInputUIListVisible(const auto& buttons, bool visible) {
        for (const auto& button : buttons) SetButtonInputUIVisible(button.Get(), visible);
    }
    static void SetJointInputUIListVisible(const auto& sticks, bool visible) {
        for (const auto& stick : sticks) SetJointInputUIVisible(stick.Get(), visible);
    }
};

}  // namespace tallivar
