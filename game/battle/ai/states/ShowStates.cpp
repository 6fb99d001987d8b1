/*
 * Lets a state graph fade a character, make it speak, open its conversation, or change its state
 * value and tag. The states read their values on entry and pass them to the driver, and a missing
 * required value leaves the character as it is. Only `OpenTalk` works during updates, and only
 * `Talk` has something to end on exit.
 */
#include "engine/graph/GraphValue.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/buttons/TalkAction.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/world/interaction/reactions/BeInteractiveToTalk.h"

namespace tallivar {

// States that change a character's appearance or let it speak.
namespace {

class IdleState final : public FSMState {};
AI_STATE(Idle);

// The values: whether to appear or disappear, the speed, and a label for the reason.
class AppearState final : public FSMState {
    void EnterState(const GraphValue& value) override {
        // Tests whether a value is present, not whether it is true, so false still reaches `Fade`
        // and makes the character disappear.
        if (const auto appears = value[0].As<bool>()) Driver().Fade(*appears, value[1].As<float>().value_or(1));
    }
};
AI_STATE(Appear).Enter(slots::List(slots::Bool, slots::Optional(slots::Number), slots::Text));

// Shows a speech bubble, optionally with its own camera.
class TalkState final : public FSMState {
    // The second value counts as true when it is left out.
    void EnterState(const GraphValue& value) override { Driver().Say(std::string(TextOf(value[0])), value[1].As<bool>().value_or(true)); }
    void ExitState(const GraphValue&) override { Driver().StopSaying(); }
};
AI_STATE(Talk).Enter(slots::List(slots::Text, slots::Optional(slots::Bool)));

class OpenTalkState final : public FSMState {
    void Action(const GraphValue&) override {
        auto* talk = Total().Get<BeInteractiveToTalk>();
        const bool canTalk = Total().actionManager && Total().actionManager->FindAction<TalkAction>();
        // This runs on each update, so the check of `IsTalking` keeps a running conversation from
        // being opened again.
        if (talk && canTalk && !Driver().IsTalking()) talk->OpenTalk(talk->conversation, talk->entryID);
    }
};
AI_STATE(OpenTalk);

class StateChangeState final : public FSMState {
    void EnterState(const GraphValue& value) override {
        // A state of 0 is also set, since only a missing number is skipped.
        if (const auto state = value.As<int>()) Driver().SetStateValue(static_cast<float>(*state));
    }
};
AI_STATE(StateChange).Enter(slots::Int);

class TagChangeState final : public FSMState {
    void EnterState(const GraphValue& value) override {
        if (const auto tag = value.As<EntityTag>()) Driver().ChangeTag(*tag);
    }
};
AI_STATE(TagChange).Enter(slots::Enum<EntityTag>());

}  // namespace
}  // namespace tallivar
