#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/time/Routine.h"
#include "engine/graph/talks/TalkRequests.h"

namespace tallivar {

class Blackboard;
class TalkRunner;

// What a node answers when the talk reaches it.
enum class TalkStatus {
    Failure,  // the talk finishes with false
    Success,  // it goes on at output 0, unless the node has continued by itself
    Running,  // it waits for Continue
};

// What nodes, tasks and conditions have in common. Each run of a talk has its own copies of them, so they may keep what they like.
class TalkPart : public Object {
public:
    // These throw Gone once the talk has finished.
    TalkRunner& Runner() const { return *runner_; }
    Blackboard& Variables() const;
    // On game time; it dies with the talk.
    RoutineHandle Start(Routine routine) const;

    // A part that holds other parts lets them join too. Null when the talk has finished.
    virtual void Join(TalkRunner* runner);

protected:
    Ref<TalkRunner> runner_;
};

// One step of a talk. A kind of node describes its settings and is registered by name.
class DialogueNode : public TalkPart {
public:
    // One of the talk's actors; empty for a voice from nowhere.
    std::string actor;

    virtual TalkStatus Execute() = 0;
    // Each frame while the talk waits for it.
    virtual void OnUpdate() {}
    // The talk leaves it or finishes: once for each Execute.
    virtual void OnLeft() {}

    static void Describe(Fields<DialogueNode>& f);

protected:
    // Both do nothing unless the talk stands at this node. An output without a connection finishes the talk with success.
    void Continue(int output = 0);
    void Finish(bool success);
    int OutputCount() const { return static_cast<int>(outputs_.size()); }

    // Requests, spoken by this node's actor. The answer comes at most once, and only while the talk still stands here.
    Ref<TalkActor> Actor() const;
    void Say(std::shared_ptr<const TalkStatement> statement, std::function<void()> proceed);
    void Offer(TalkChoice choice);

private:
    friend class Talk;
    friend class TalkRunner;
    static constexpr int unconnected = -1;

    bool IsCurrent() const;
    // Answers true to the first who asks during the same visit of this node.
    std::function<bool()> NewTicket();

    std::vector<int> outputs_;  // places in the talk's list of nodes
};

}  // namespace tallivar
