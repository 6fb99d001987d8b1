// The dialogue nodes that show a line or offer a choice.
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/talks/DialogueNode.h"
#include "engine/graph/talks/TalkValue.h"
#include "game/story/talks/StatePlay.h"
#include "game/story/talks/TalkData.h"

namespace tallivar {

class TalkNode final : public DialogueNode {
public:
    static void Describe(Fields<TalkNode>& f) {
        f.Base<DialogueNode>();
        f("talkData", &TalkNode::talkData);
    }

    TalkData talkData;

    TalkStatus Execute() override {
        // `BlackboardReplace` returns a copy, so the placeholders in `talkData` remain and are
        // filled with current values each time the node runs.
        Say(talkData.BlackboardReplace(Variables()), [this] { Continue(); });
        return TalkStatus::Running;
    }
};
REGISTER(TalkNode);

enum class CompleteMode { DialogueOnly, AnimationOnly, Both };
ENUM_NAMES(CompleteMode, DialogueOnly, AnimationOnly, Both);

// A line during which the speaker's figure plays a state, or has one of its values set.
class TalkWithAnimNode final : public DialogueNode {
public:
    static void Describe(Fields<TalkWithAnimNode>& f) {
        f.Base<DialogueNode>();
        f("talkData", &TalkWithAnimNode::talkData);
        f("playAnimation", &TalkWithAnimNode::playAnimation);
        f("animation", &TalkWithAnimNode::animation);
        f("completeMode", &TalkWithAnimNode::completeMode);
        f("resetParamOnStop", &TalkWithAnimNode::resetParamOnStop);
    }

    TalkData talkData;
    TalkValue<bool> playAnimation = true, resetParamOnStop = true;
    StatePlay animation;
    TalkValue<CompleteMode> completeMode = CompleteMode::DialogueOnly;

    TalkStatus Execute() override {
        const SceneObject* body = Actor() ? Actor()->Body() : nullptr;
        // The machine is null if there is no actor, no body, no state machine among its children,
        // or if `playAnimation` is false. The line is then shown without an animation.
        StateMachine* machine = body && playAnimation.Get(Variables()) ? body->InChildren<StateMachine>() : nullptr;
        if (machine) animation.Begin(*machine, Variables(), animation.paramName.empty());
        // Without a machine or a state name there is no state to wait for, so the animation counts
        // as done. In the AnimationOnly mode the node then continues at its next update, even if
        // the line is still being shown.
        isAnimDone_ = !machine || animation.stateName.empty();
        // The node keeps both flags from its last run, so they are set again, and before `Say`,
        // whose callback sets this one.
        isLineDone_ = false;
        Say(talkData.BlackboardReplace(Variables()), [this] {
            isLineDone_ = true;
            TryComplete();
        });
        return TalkStatus::Running;
    }

    void OnUpdate() override {
        // Once true, the flag stays true for the rest of the run, and `HasPlayed` isn't asked
        // again.
        isAnimDone_ = isAnimDone_ || animation.HasPlayed(Variables());
        TryComplete();
    }

    void OnLeft() override {
        // The setting is read when the node is left, so a variable that changes during the line
        // still counts.
        if (resetParamOnStop.Get(Variables())) animation.ResetParam(Variables());
    }

private:
    void TryComplete() {
        const CompleteMode mode = completeMode.Get(Variables());
        // Each single mode waives the other condition. In the Both mode, a finished line with a
        // running animation gives true && false, so the node waits until a later `OnUpdate` finds
        // the animation done.
        if ((isLineDone_ || mode == CompleteMode::AnimationOnly) && (isAnimDone_ || mode == CompleteMode::DialogueOnly)) Continue();
    }

    bool isLineDone_ = false, isAnimDone_ = false;
};
REGISTER(TalkWithAnimNode);

// Offers a choice. If the player cancels, output 0 is taken.
class LocalizedChoiceNode_Dict final : public DialogueNode {
public:
    struct Choice {
        static void Describe(Fields<Choice>& f) {
            f("talk", &Choice::talk);
            f("interactable", &Choice::interactable);
            f("outIndex", &Choice::outIndex);
        }

        TalkData talk;
        TalkValue<bool> interactable = true;
        TalkValue<int> outIndex = -1;  // if negative, the position in the list
    };

    static void Describe(Fields<LocalizedChoiceNode_Dict>& f) {
        f.Base<DialogueNode>();
        f("choices", &LocalizedChoiceNode_Dict::choices);
        f("continueIfEmpty", &LocalizedChoiceNode_Dict::continueIfEmpty);
    }

    std::vector<Choice> choices;
    TalkValue<bool> continueIfEmpty = true;

    TalkStatus Execute() override {
        // With no options nothing is offered, so no selection could ever continue the node. It has
        // to end here, and it succeeds only if there is an output to take.
        if (choices.empty()) return continueIfEmpty.Get(Variables()) && OutputCount() > 0 ? TalkStatus::Success : TalkStatus::Failure;

        TalkChoice request;
        for (int place = 0; place < std::ssize(choices); ++place) {
            const std::shared_ptr<TalkData> option = choices[place].talk.BlackboardReplace(Variables());
            // The option must be allowed by its own data and by the choice. It is a copy, so a
            // lock set here doesn't stay in the node.
            option->canInteract &= choices[place].interactable.Get(Variables());
            const int output = choices[place].outIndex.Get(Variables());
            // Three choices with the indices -1, 5 and -1 get the outputs 0, 5 and 2.
            request.options.push_back({option, output < 0 ? place : output});
        }
        // A cancel arrives as -1 and becomes 0, and so does an index without an output, such as 5
        // in a node with three outputs.
        request.select = [this](int output) { Continue(output >= 0 && output < OutputCount() ? output : 0); };
        Offer(std::move(request));
        return TalkStatus::Running;
    }
};
REGISTER(LocalizedChoiceNode_Dict);

}  // namespace tallivar
