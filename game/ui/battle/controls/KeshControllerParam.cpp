/*
 * Connects the widgets of a view with the input receiver of the hero. FollowReceiver sets each
 * button and stick widget to the state of its control and then listens for changes, so showing or
 * hiding the view can go through the receiver instead of the widgets. The other parts are
 * switched, shaken or flashed directly, picked by their type. The subscriptions are kept in one
 * list, which is emptied before another receiver is followed.
 */
#include "game/ui/battle/controls/KeshControllerParam.h"

#include <span>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Selectable.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/Lists.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/input/receivers/ReceiveComponents.h"
#include "game/input/touch/SelectableData.h"
#include "game/input/touch/TouchManagerExtra.h"
#include "game/input/touch/TouchUIStickImage.h"
#include "game/ui/battle/controls/ButtonInputUI.h"
#include "game/ui/components/motion/UIDisplay.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/touch/TouchVirtualStickUIUtility.h"

namespace tallivar {

namespace {

void SetDisplayed(UIDisplayBase& widget, bool isShow) { isShow ? widget.ShowUI() : widget.HideUI(); }

}  // namespace

InputReceiver* HeroInputReceiver() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    // Inactive objects are searched too, so the receiver is also found while its object is
    // switched off.
    return hero ? hero->GetObject().InChildren<InputReceiver>(Inactive::Too) : nullptr;
}

void KeshControllerParam::Describe(Fields<KeshControllerParam>& f) {
    f.Base<KeshViewParam>();
    f("stickImage", &KeshControllerParam::stickImage);
    f("buttonList", &KeshControllerParam::buttonList);
    f("allOtherUI", &KeshControllerParam::allOtherUI);
    f("allButtonInputUI", &KeshControllerParam::allButtonInputUI);
    f("allJointInputUI", &KeshControllerParam::allJointInputUI);
    f("shakableUI", &KeshControllerParam::shakableUI);
    f("twinklableUI", &KeshControllerParam::twinklableUI);
}
REGISTER(KeshControllerParam);

void KeshControllerParam::UIDisplay(bool isShow) {
    IsShow = isShow;
    // With a receiver only the controls are changed here, and widgets that follow them are updated
    // by their change events. Without one there is nothing to send such events, so the widgets are
    // set directly.
    if (InputReceiver* receiver = HeroInputReceiver()) {
        receiver->ChangeAllButtonIsEnable(isShow);
        receiver->ChangeAllJointIsEnable(isShow);
    } else {
        TouchVirtualStickUIUtility::SetButtonInputUIListVisible(allButtonInputUI, isShow);
        TouchVirtualStickUIUtility::SetJointInputUIListVisible(allJointInputUI, isShow);
    }
    for (const auto& part : allOtherUI) SetDisplayed(*part, isShow);
}

// Unlike the overload without types, this leaves the hero's controls and their widgets as they
// are.
void KeshControllerParam::UIDisplay(bool isShow, std::span<const OtherUIType> types) {
    IsShow = isShow;
    for (const auto& part : allOtherUI) {
        if (ListContains(types, part->otherUIType)) SetDisplayed(*part, isShow);
    }
}

void KeshControllerParam::UIShake(float duration, std::span<const ShakableUIType> types) {
    for (const Ref<ShakableUI>& part : shakableUI) {
        if (ListContains(types, part->uiType)) part->Shake(duration);
    }
}

void KeshControllerParam::TwinkleUI(float process, std::span<const TwinklableUIType> types) {
    for (const Ref<TwinklableUI>& part : twinklableUI) {
        if (ListContains(types, part->uiType)) part->SetAlpha(process);
    }
}

void KeshControllerParam::FollowReceiver(InputReceiver* receiver) {
    // Dropping the old subscriptions first keeps the previous receiver from still switching these
    // widgets. With null the method stops after this, and the widgets keep their last state.
    followed_.clear();
    if (!receiver) return;

    for (const Ref<ButtonInputUI>& widget : allButtonInputUI) {
        ReceiveButtonBase* button = receiver->Find(widget->buttonType);
        FollowControl(button, *widget);
        // The cast gives null for a missing button as well as for one of another kind, so neither
        // is registered for an exchange of icons.
        auto* forAction = dynamic_cast<ReceiveButtonForAction*>(button);
        if (const auto exchange = widget.As<ButtonInputUIWithActionExchange>(); exchange && forAction)
            exchange->ResigerExchangedAction(*forAction);
    }
    for (const Ref<JointInputUI>& widget : allJointInputUI) FollowControl(receiver->Find(widget->jointType), *widget);
}

void KeshControllerParam::FollowControl(ReceiveBase* control, UIDisplayBase& widget) {
    // The event reports only later changes, so the present state is applied here. A widget without
    // a control is hidden.
    SetDisplayed(widget, control && control->IsEnable());
    // The handler holds a reference to the widget, which therefore has to live as long as the
    // subscription.
    if (control) followed_.push_back(control->onEnableChange.Add([&widget](bool isEnable) { SetDisplayed(widget, isEnable); }));
}

void KeshControllerParam::BindTouchControls() const {
    TouchManagerExtra* touch = TouchManagerExtra::CurrentInstance();
    if (!touch) return;
    touch->SetJoint(stickImage.Get());
    touch->SetTouchButton(buttonList);
}

void KeshControllerParam::ClearFocusOnButtons() const {
    for (const SelectableData& button : buttonList) {
        // Without the first test, an entry without a selectable would count as focused whenever
        // nothing is selected.
        if (button.selectable && button.selectable == SelectFormsManager::CurrentSelect()) SelectFormsManager::ClearCurrent();
    }
}

}  // namespace tallivar
