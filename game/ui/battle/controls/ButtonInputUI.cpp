/*
 * Keeps a button's icon in line with the action that the button would trigger now.
 * ResigerExchangedAction connects a button and sets the first icon at once. From then on, OnFrame
 * compares the icon shown with NeededIcon and, if they differ, swaps it directly or plays the
 * exchange animation, whose event calls SwapIcon. ResigerOutExchangedAction ends the connection.
 */
#include "game/ui/battle/controls/ButtonInputUI.h"

#include <optional>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/actions/Actions.h"
#include "game/battle/actions/buttons/InteractiveAction.h"
#include "game/battle/actions/buttons/TalkAction.h"
#include "game/common/Lists.h"
#include "game/input/receivers/ReceiveComponents.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/ui/components/motion/UIDisplay.h"

namespace tallivar {

namespace {

using ExchangedAction = ButtonInputUIWithActionExchange::ActionType;

// Attack actions are identified by the name of their object.
std::optional<ExchangedAction> KindOfAction(const ButtonAction* action) {
    // A button without an action counts as Action1, so it gets that icon if the list has one.
    if (!action) return ExchangedAction::Action1;
    if (dynamic_cast<const TalkAction*>(action)) return ExchangedAction::Talk;
    if (dynamic_cast<const InteractiveAction*>(action)) return ExchangedAction::Interactive;
    return MemberNamed<ExchangedAction>(action->ObjectName());
}

}  // namespace

void ButtonInputUI::Describe(Fields<ButtonInputUI>& f) {
    f.Base<ClipDisplay>();
    f("buttonType", &ButtonInputUI::buttonType);
}
REGISTER(ButtonInputUI);
REGISTER(ButtonInputUIWithCondition);

void ButtonInputUIWithActionExchange::ActionSprite::Describe(Fields<ActionSprite>& f) {
    f("actionType", &ActionSprite::actionType);
    f("sprite", &ActionSprite::sprite);
}

void ButtonInputUIWithActionExchange::Describe(Fields<ButtonInputUIWithActionExchange>& f) {
    f.Base<ButtonInputUI>();
    f("image_Icon", &ButtonInputUIWithActionExchange::image_Icon);
    f("sprite_Common", &ButtonInputUIWithActionExchange::sprite_Common);
    f("actionList", &ButtonInputUIWithActionExchange::actionList);
    f("enableActionSpriteExchange", &ButtonInputUIWithActionExchange::enableActionSpriteExchange);
    f("exchangeAnimController", &ButtonInputUIWithActionExchange::exchangeAnimController);
}
REGISTER(ButtonInputUIWithActionExchange);

bool ButtonInputUIWithActionExchange::CanContextActionHandle(const ButtonAction* action) {
    // Only talking and interacting depend on a target. Any other action can be handled as long as
    // it isn't null.
    const bool needsTarget = dynamic_cast<const TalkAction*>(action) || dynamic_cast<const InteractiveAction*>(action);
    return action && (!needsTarget || action->CanInteract());
}

void ButtonInputUIWithActionExchange::ResigerExchangedAction(ReceiveButtonForAction& button) {
    // Removes the handlers of an earlier registration, which would otherwise be called twice after
    // a second one.
    ResigerOutExchangedAction();
    receiveButton_ = button;
    if (!enableActionSpriteExchange) return;

    if (exchangeAnimController) {
        exchangeAnimController->onPlayEvent.Add(this, &ButtonInputUIWithActionExchange::SwapIcon);
        exchangeAnimController->onPlayOver.Add(this, [this] { isExchangeAnimating_ = false; });
        exchangeAnimController->GetObject().SetLocalRotation({});
    }
    SwapIcon();
}

void ButtonInputUIWithActionExchange::ResigerOutExchangedAction() {
    receiveButton_ = nullptr;
    // The handler that clears this flag is removed below. If the flag stayed set, OnFrame would
    // wait for an animation whose end is no longer reported.
    isExchangeAnimating_ = false;
    if (!exchangeAnimController) return;
    exchangeAnimController->onPlayEvent.RemoveAllOf(this);
    exchangeAnimController->onPlayOver.RemoveAllOf(this);
}

void ButtonInputUIWithActionExchange::OnFrame() {
    if (!enableActionSpriteExchange || !receiveButton_ || !image_Icon) return;
    // A running exchange isn't restarted. SwapIcon asks for the icon when the event comes, so it
    // takes the latest action. If the action changes after that, the next exchange begins once
    // this one is over.
    if (isExchangeAnimating_ || image_Icon->GetSprite() == NeededIcon()) return;
    if (!exchangeAnimController) return SwapIcon();
    // Set before Play, so that an end reported during the call isn't overwritten.
    isExchangeAnimating_ = true;
    exchangeAnimController->Play(0);
}

const AssetRef<Sprite>& ButtonInputUIWithActionExchange::NeededIcon() const {
    if (!receiveButton_) return sprite_Common;
    const ButtonAction* action = receiveButton_->Action().Get();
    // A talk action that can't interact now has no kind, so the common sprite is returned even if
    // the list has an entry for Talk. The same goes for an attack whose object name matches no
    // member of ActionType.
    const std::optional<ActionType> kind = action && !CanContextActionHandle(action) ? std::nullopt : KindOfAction(action);
    for (const ActionSprite& entry : actionList) {
        // An entry can stand for several kinds. If two entries contain the same kind, the first
        // one wins.
        if (kind && ListContains(entry.actionType, *kind)) return entry.sprite;
    }
    return sprite_Common;
}

void ButtonInputUIWithActionExchange::SwapIcon() {
    if (image_Icon) image_Icon->SetSprite(NeededIcon());
}

}  // namespace tallivar
