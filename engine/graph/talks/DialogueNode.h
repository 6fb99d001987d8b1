#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/time/Routine.h"
#include "engine/graph/talks/TalkRequests.h"

namespace tallivar {

class Blackboard;
class TalkRunner;

// The result of executing a node.
enum class TalkStatus {
    Failure,  // the talk ends with false
    Success,  // the talk continues at output 0, unless the node has called Continue itself
    Running,  // the talk waits for Continue
};

// Base of nodes, tasks and conditions. Each run of a talk uses its own copies, so they can store state.
class TalkPart : public Object {
public:
    // The running talk and its variables. Both functions throw Gone after the talk has ended.
    TalkRunner& Runner() const { return *runner_; }
    Blackboard& Variables() const;
    // Starts a routine on game time. It ends with the talk.
    RoutineHandle Start(Routine routine) const;

    // Connects this part to a talk, or disconnects it with null. A part that contains other parts must pass the call on.
    virtual void Join(TalkRunner* runner);

protected:
    Ref<TalkRunner> runner_;
};

// A step of a talk. Each kind of node describes its settings and is registered by name.
class DialogueNode : public TalkPart {
public:
    // Who speaks: the name of one of the talk's actors. Empty for a speaker who isn't present.
    std::string actor;

    virtual TalkStatus Execute() = 0;
    // Called each frame while the talk waits for this node.
    virtual void OnUpdate() {}
    // Called once after each Execute, when the talk leaves the node or ends.
    virtual void OnLeft() {}

    static void Describe(Fields<DialogueNode>& f);

protected:
    // End this node: Continue goes on with the node at an output, and Finish ends the talk. Both do nothing unless the talk is at this
    // node. If the output leads nowhere, the talk ends successfully.
    void Continue(int output = 0);
    void Finish(bool success);
    int OutputCount() const { return static_cast<int>(outputs_.size()); }

    // The node's actor, and functions that show a line or offer a choice in the actor's name. The player's answer is delivered at most
    // once, and only while the talk is still at this node.
    Ref<TalkActor> Actor() const;
    void Say(std::shared_ptr<const TalkStatement> statement, std::function<void()> proceed);
    void Offer(TalkChoice choice);

private:
    friend class Talk;
    friend class TalkRunner;
    static constexpr int unconnected = -1;

    bool IsCurrent() const;
    // Returns a function that makes sure that an answer counts only once: it returns true on its first call, if the talk hasn't left this
    // node meanwhile.
    std::function<bool()> NewTicket();

    std::vector<int> outputs_;  // indices in the talk's list of nodes
};

}  // namespace tallivar
