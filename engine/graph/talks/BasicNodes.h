// The nodes that every talk may use, and the bases of what they carry out. Lines and choices are the game's own nodes.
#pragma once

#include <memory>
#include <optional>

#include "engine/graph/talks/DialogueNode.h"

namespace tallivar {

// Something that a talk does, at once or over frames: a walk, a move of the camera. It executes once, is updated in each frame until it
// ends itself, and always gets its stop step, also when the talk is cut short.
class TalkTask : public TalkPart {
public:
    virtual void OnExecute() = 0;
    virtual void OnUpdate() {}
    virtual void OnStop() {}

protected:
    // The talk goes on, or fails, when the step that called this is over; called from elsewhere, in the talk's next frame.
    void End(bool success);

private:
    friend class ActionNode;

    std::optional<bool> outcome_;
};

class TalkCondition : public TalkPart {
public:
    virtual bool Holds() = 0;
};

// Carries out one task: { "is": "ActionNode", "task": { "is": "MoveToPointNode", ... } }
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

// Goes on at output 0 if its condition holds, else at output 1.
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
