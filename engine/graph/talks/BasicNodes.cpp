/*
 * Runs tasks, branches on conditions and ends talks. A task only records its outcome in End;
 * ActionNode reads it after OnExecute and in its updates, and turns it into a step of the talk.
 */
#include "engine/graph/talks/BasicNodes.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void TalkTask::End(bool success) {
    // The first outcome stands: End(false) after End(true) changes nothing.
    if (!outcome_) outcome_ = success;
}

void ActionNode::Describe(Fields<ActionNode>& f) {
    f.Base<DialogueNode>();
    f("task", &ActionNode::task);
    f.AfterReading(&ActionNode::Check);
}
REGISTER(ActionNode);

void ActionNode::Check() {
    if (!task) throw JsonError("an action needs a \"task\"");
}

void ActionNode::Join(TalkRunner* runner) {
    DialogueNode::Join(runner);
    task->Join(runner);
}

TalkStatus ActionNode::Execute() {
    // A talk can come back to this node, and the outcome of the last visit would end the task at
    // once.
    task->outcome_.reset();
    task->OnExecute();
    if (!task->outcome_) return TalkStatus::Running;
    return *task->outcome_ ? TalkStatus::Success : TalkStatus::Failure;
}

void ActionNode::OnUpdate() {
    if (!task->outcome_) task->OnUpdate();
    // An empty outcome equals neither true nor false, so the node goes on waiting.
    if (task->outcome_ == true) return Continue();
    if (task->outcome_ == false) Finish(false);
}

void ActionNode::OnLeft() { task->OnStop(); }

void ConditionNode::Describe(Fields<ConditionNode>& f) {
    f.Base<DialogueNode>();
    f("condition", &ConditionNode::condition);
    f.AfterReading(&ConditionNode::Check);
}
REGISTER(ConditionNode);

void ConditionNode::Check() {
    if (!condition) throw JsonError("a condition node needs a \"condition\"");
}

void ConditionNode::Join(TalkRunner* runner) {
    DialogueNode::Join(runner);
    condition->Join(runner);
}

TalkStatus ConditionNode::Execute() {
    // Within Execute this only notes the output. The runner leaves the node there once Success is
    // returned.
    Continue(condition->Holds() ? 0 : 1);
    return TalkStatus::Success;
}

void FinishNode::Describe(Fields<FinishNode>& f) {
    f.Base<DialogueNode>();
    f("success", &FinishNode::success);
}
REGISTER(FinishNode);

TalkStatus FinishNode::Execute() {
    // This ends the talk at once, so the runner ignores the status returned below.
    Finish(success);
    return TalkStatus::Success;
}

}  // namespace tallivar
