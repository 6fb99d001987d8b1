#pragma once

#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/graph/talks/Talk.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/ui/components/motion/UIDisplay.h"

namespace tallivar {

class AnimationController;
class ButtonAction;
class Picture;
class ReceiveButtonForAction;
class Sprite;

// A button on the screen that stands for one of the hero's, and is shown while that one is allowed.
class ButtonInputUI : public ClipDisplay {
public:
    static void Describe(Fields<ButtonInputUI>& f);

    ButtonType buttonType = ButtonType::A;
};

class ButtonInputUIWithCondition final : public ButtonInputUI {};

// One whose icon follows the action that its receiver button presses.
class ButtonInputUIWithActionExchange final : public ButtonInputUI {
public:
    enum class ActionType { Action1 = 1, Action2 = 2, Action3 = 4, Action4 = 8, Interactive = 1 << 20, Talk = 1 << 21 };

    struct ActionSprite {
        static void Describe(Fields<ActionSprite>& f);

        std::vector<ActionType> actionType;
        AssetRef<Sprite> sprite;
    };

    static void Describe(Fields<ButtonInputUIWithActionExchange>& f);

    Ref<Picture> image_Icon;
    AssetRef<Sprite> sprite_Common;        // where no entry fits, or there is nothing to act on
    std::vector<ActionSprite> actionList;  // the first that fits
    bool enableActionSpriteExchange = true;
    // Optional. The icon changes at the "PlayEvent" of its clip 0.
    Ref<AnimationController> exchangeAnimController;

    void ResigerExchangedAction(ReceiveButtonForAction& button);
    void ResigerOutExchangedAction();
    ReceiveButtonForAction* RegisteredReceiveButton() const { return receiveButton_.Get(); }

    // Talking and using need something near; all other actions can always act.
    static bool CanContextActionHandle(const ButtonAction* action);

    void OnFrame() override;

private:
    const AssetRef<Sprite>& NeededIcon() const;
    void SwapIcon();

    Ref<ReceiveButtonForAction> receiveButton_;
    bool isExchangeAnimating_ = false;
};
ENUM_NAMES(ButtonInputUIWithActionExchange::ActionType, Action1, Action2, Action3, Action4, Interactive, Talk);

}  // namespace tallivar
