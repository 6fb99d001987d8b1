// Nodes for all talks, and the base of the tasks that they run. Nodes for lines and choices are defined by the game.
#pragma once

#include <memory>
#include <optional>

#include "engine/graph/talks/DialogueNode.h"

namespace tallivar {

// An action in a talk, immediate or over several frames: a walk, a movement of the camera. It is executed once, then updated each frame
// until it calls End, and finally stopped, even if the talk is interrupted.
class TalkTask : public TalkPart {
public:
    virtual void OnExecute() = 0;
    virtual void OnUpdate() {}
    virtual void OnStop() {}

protected:
    // Ends the task. If it has failed, the talk ends too. If OnExecute or OnUpdate makes this call, the talk continues right after that,
    // otherwise in its next frame.
    void End(bool success);

private:
    friend class ActionNode;

    std::optional<bool> outcome_;
};

class TalkCondition : public TalkPart {
public:
    virtual bool Holds() = 0;
};

// Runs one task: { "is": "ActionNode", "task": { "is": "MoveToPointNode", ... } }
class ActionNode : public DialogueNode {
public:
    std::unique_ptr<TalkTask> task;

    void Join(TalkRunner* runner) override;
    TalkStatus Execute() override;
    void OnUpdate() override;
    void OnLeft() override;
    static void Describe(Fields<ActionNode>& f);

private:
    void Check();
};

// Continues at output 0 if its condition is true, otherwise at output 1.
class ConditionNode : public DialogueNode {
public:
    std::unique_ptr<TalkCondition> condition;

    void Join(TalkRunner* runner) override;
    TalkStatus Execute() override;
    static void Describe(Fields<ConditionNode>& f);

private:
    void Check();
};

// Ends the talk.
class FinishNode : public DialogueNode {
public:
    bool success = true;

    TalkStatus Execute() override;
    static void Describe(Fields<FinishNode>& f);
};

}  // namespace tallivar
