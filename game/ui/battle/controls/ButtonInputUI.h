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

// A button on the screen for one of the hero's input buttons. It is shown while that input button is enabled.
class ButtonInputUI : public ClipDisplay {
public:
    static void Describe(Fields<ButtonInputUI>& f);

    ButtonType buttonType = ButtonType::A;
};

class ButtonInputUIWithCondition final : public ButtonInputUI {};

// A button whose icon shows the current action of its input button.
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
    AssetRef<Sprite> sprite_Common;        // the icon if `actionList` has none, or if there is nothing to interact with
    std::vector<ActionSprite> actionList;  // icons by the kind of the action; the first one that fits is used
    bool enableActionSpriteExchange = true;
    // An optional animation for a change of the icon. The icon changes at the "PlayEvent" of clip 0.
    Ref<AnimationController> exchangeAnimController;

    void ResigerExchangedAction(ReceiveButtonForAction& button);
    void ResigerOutExchangedAction();
    ReceiveButtonForAction* RegisteredReceiveButton() const { return receiveButton_.Get(); }

    // Whether an action is possible now. Talking and interacting need a target nearby. All other actions are always possible.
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
