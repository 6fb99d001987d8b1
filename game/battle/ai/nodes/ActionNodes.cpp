/*
 * Turns the states of a character's graph into calls to its `AIDriver`. The simulator calls
 * `EnterState` when a state becomes active, `Action` in each update in which no exit condition
 * leads on, and `ExitState` when the state ends. The button and talk nodes use the last step to
 * end what the first one began, while the nodes that fade, set a value or change the tag leave
 * their effect in place. The nodes here hold only settings and keep no progress of their own.
 */
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/Actions.h"
#include "game/battle/actions/buttons/ActionParameters.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/ai/nodes/FSMNodes.h"
#include "game/battle/ai/nodes/SharedNodes.h"
#include "game/battle/character/EntityTag.h"
#include "game/common/RandomValues.h"

namespace tallivar {

// State nodes that press buttons or change a character's appearance.

REGISTER(RandomValueStateNode);

namespace {

// Presses a button when the state is entered, holds or clicks it in each update, and releases it when the state is left.
class ButtonStateNode : public FSMStateNode {
public:
    static void Describe(Fields<ButtonStateNode>& f) {
        f.Base<FSMStateNode>();
        f("updateMode", &ButtonStateNode::updateMode);
    }

    AIUpdateMode updateMode = AIUpdateMode::press;

private:
    // Is asked again in each of the three steps, so derived classes only have to look the button
    // up, and no pointer is kept between updates.
    virtual ButtonAction* Button() const = 0;

    void EnterState() override { Driver().Down(Button()); }
    // Isn't reached in an update in which an exit condition leads on, so a state can press and
    // release its button without a hold in between.
    void Action() override { Driver().Hold(Button(), updateMode); }
    void ExitState() override { Driver().Up(Button()); }
};

class ActionStateNode final : public ButtonStateNode {
public:
    static void Describe(Fields<ActionStateNode>& f) {
        f.Base<ButtonStateNode>();
        f("parameter", &ActionStateNode::parameter);
    }

    std::string parameter;
    ButtonAction* Button() const override { return Driver().ParameterButton(parameter); }
};
REGISTER(ActionStateNode);

class AttackTargetStateNode final : public ButtonStateNode {
public:
    static void Describe(Fields<AttackTargetStateNode>& f) {
        f.Base<ButtonStateNode>();
        f("parameterEnum", &AttackTargetStateNode::parameterEnum);
    }

    ActionParameters parameterEnum = ActionParameters::Action1;
    // Uses the same lookup as `ActionStateNode`, with the member's name as the key, so renaming a
    // member changes which button is looked up.
    ButtonAction* Button() const override { return Driver().ParameterButton(NameOfMember(parameterEnum)); }
};
REGISTER(AttackTargetStateNode);

class SkillTargetStateNode final : public ButtonStateNode {
public:
    static void Describe(Fields<SkillTargetStateNode>& f) {
        f.Base<ButtonStateNode>();
        f("skillId", &SkillTargetStateNode::skillId);
    }

    std::string skillId;
    ButtonAction* Button() const override { return Driver().SkillButton(skillId); }
};
REGISTER(SkillTargetStateNode);

// Searches for attackers within `range`, about `frequency` times per second.
class CheckAttackStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<CheckAttackStateNode>& f) {
        f.Base<FSMStateNode>();
        f("range", &CheckAttackStateNode::range);
        f("frequency", &CheckAttackStateNode::frequency);
    }

    float range = 3, frequency = 1;

private:
    void EnterState() override { Driver().SetAttackerRange(range); }
    // Draws a chance in each update. With a `delta` of 0.02 and a `frequency` of 1 it is 0.02,
    // which means about one search in 50 updates, or one per second. If the product reaches 1,
    // every update searches.
    void Action() override { Driver().LookForAttackers(Range(0.f, 1.f) <= Driver().delta * frequency); }
    // The last update may have switched the search on, so leaving the state has to switch it off.
    void ExitState() override { Driver().LookForAttackers(false); }
};
REGISTER(CheckAttackStateNode);

// Adds no steps of its own: the character stays in it until an exit condition leads on.
class IdleStateNode final : public FSMStateNode {};
REGISTER(IdleStateNode);

class AppearStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<AppearStateNode>& f) {
        f.Base<FSMStateNode>();
        f("isAppear", &AppearStateNode::isAppear);
        f("speed", &AppearStateNode::speed);
    }

    bool isAppear = false;
    float speed = 1;
    void EnterState() override { Driver().Fade(isAppear, speed); }
};
REGISTER(AppearStateNode);

class StateChangeStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<StateChangeStateNode>& f) {
        f.Base<FSMStateNode>();
        f("stateValue", &StateChangeStateNode::stateValue);
    }

    int stateValue = 0;
    void EnterState() override { Driver().SetStateValue(static_cast<float>(stateValue)); }
};
REGISTER(StateChangeStateNode);

class TagChangeStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<TagChangeStateNode>& f) {
        f.Base<FSMStateNode>();
        f("tagName", &TagChangeStateNode::tagName);
    }

    EntityTag tagName{};
    // The former tag isn't kept here, so going back to it takes another node that names it.
    void EnterState() override { Driver().ChangeTag(tagName); }
};
REGISTER(TagChangeStateNode);

class TalkStateNode final : public FSMStateNode {
public:
    static void Describe(Fields<TalkStateNode>& f) {
        f.Base<FSMStateNode>();
        f("talkContext", &TalkStateNode::talkContext);
        f("isOpenVirtualCam", &TalkStateNode::isOpenVirtualCam);
    }

    std::string talkContext;
    bool isOpenVirtualCam = false;
    // Speaks once on entering. How long the state lasts is up to its exit conditions.
    void EnterState() override { Driver().Say(talkContext, isOpenVirtualCam); }
    void ExitState() override { Driver().StopSaying(); }
};
REGISTER(TalkStateNode);

}  // namespace
}  // namespace tallivar
