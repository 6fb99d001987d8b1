#pragma once

#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/input/touch/SelectableData.h"
#include "game/ui/components/motion/UIDisplay.h"

namespace tallivar {

class ButtonInputUI;
class InputReceiver;
class ReceiveBase;
class TouchUIStickImage;

// The input receiver of the player's hero, or null.
InputReceiver* HeroInputReceiver();

// The controls of a view, and the parts that cutscenes show, hide, shake and flash.
class KeshControllerParam : public KeshViewParam {
public:
    static void Describe(Fields<KeshControllerParam>& f);

    // Touch controls
    Ref<TouchUIStickImage> stickImage;
    std::vector<SelectableData> buttonList;

    std::vector<Ref<tallivar::UIDisplay>> allOtherUI;
    std::vector<Ref<ButtonInputUI>> allButtonInputUI;
    std::vector<Ref<JointInputUI>> allJointInputUI;
    std::vector<Ref<ShakableUI>> shakableUI;
    std::vector<Ref<TwinklableUI>> twinklableUI;

    // Whether the view's parts are shown: the last value passed to `UIDisplay`.
    bool IsShow = true;

    // Shows or hides all parts of the view, and enables or disables the hero's controls.
    void UIDisplay(bool isShow);
    // Show or hide, shake, or flash only the parts of these types
    void UIDisplay(bool isShow, std::span<const OtherUIType> types);
    void UIShake(float duration, std::span<const ShakableUIType> types);
    void TwinkleUI(float process, std::span<const TwinklableUIType> types);

    // Shows each button and stick while its counterpart in the receiver is enabled, until this is called with another receiver or null.
    void FollowReceiver(InputReceiver* receiver);
    // Makes the stick and the buttons usable by touch.
    void BindTouchControls() const;
    void ClearFocusOnButtons() const;

private:
    void FollowControl(ReceiveBase* control, UIDisplayBase& widget);

    std::vector<Subscription> followed_;
};

}  // namespace tallivar
