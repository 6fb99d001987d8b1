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

// The receiver of the player's hero, or null.
InputReceiver* HeroInputReceiver();

// The controls of a view, and those of its parts that cutscenes show, hide, shake and flash.
class KeshControllerParam : public KeshViewParam {
public:
    static void Describe(Fields<KeshControllerParam>& f);

    // For fingers
    Ref<TouchUIStickImage> stickImage;
    std::vector<SelectableData> buttonList;

    std::vector<Ref<tallivar::UIDisplay>> allOtherUI;
    std::vector<Ref<ButtonInputUI>> allButtonInputUI;
    std::vector<Ref<JointInputUI>> allJointInputUI;
    std::vector<Ref<ShakableUI>> shakableUI;
    std::vector<Ref<TwinklableUI>> twinklableUI;

    // What was last asked of `UIDisplay`.
    bool IsShow = true;

    // Everything; it also gives the hero the controls, or takes them.
    void UIDisplay(bool isShow);
    // Only the parts of these types
    void UIDisplay(bool isShow, std::span<const OtherUIType> types);
    void UIShake(float duration, std::span<const ShakableUIType> types);
    void TwinkleUI(float process, std::span<const TwinklableUIType> types);

    // Until it is given another receiver or none, each button and stick is shown while its counterpart there is allowed.
    void FollowReceiver(InputReceiver* receiver);
    // Lends its stick and buttons to the touch controls.
    void BindTouchControls() const;
    void ClearFocusOnButtons() const;

private:
    void FollowControl(ReceiveBase* control, UIDisplayBase& widget);

    std::vector<Subscription> followed_;
};

}  // namespace tallivar
