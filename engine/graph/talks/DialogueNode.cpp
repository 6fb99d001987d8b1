/*
 * Connects nodes to the runner of their talk and guards the ways back into it. Continue and Finish
 * pass on calls from the current node only, while Say and Offer wrap the listener's callback in a
 * ticket, since an answer can arrive long after the talk has moved on.
 */
#include "engine/graph/talks/DialogueNode.h"

#include <utility>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/graph/talks/TalkRunner.h"

namespace tallivar {

void TalkPart::Join(TalkRunner* runner) { runner_ = runner; }

Blackboard& TalkPart::Variables() const { return runner_->variables; }

RoutineHandle TalkPart::Start(Routine routine) const { return runner_->StartForTalk(std::move(routine)); }

void DialogueNode::Describe(Fields<DialogueNode>& f) { f("actor", &DialogueNode::actor); }

bool DialogueNode::IsCurrent() const { return runner_ && runner_->current_ == this; }

void DialogueNode::Continue(int output) {
    if (IsCurrent()) runner_->Continue(output);
}

void DialogueNode::Finish(bool success) {
    if (IsCurrent()) runner_->Finish(success);
}

Ref<TalkActor> DialogueNode::Actor() const { return runner_->Actor(actor); }

// The ticket remembers the number of the visit, not just the node: if it is made at visit 4 and
// the talk loops back here, visit_ is at least 5 and the old answer is refused. Copies of the
// function share one flag, so only one of them can succeed.
std::function<bool()> DialogueNode::NewTicket() {
    return [runner = runner_, visit = runner_->visit_, used = std::make_shared<bool>()] {
        return runner && runner->visit_ == visit && !std::exchange(*used, true);
    };
}

void DialogueNode::Say(std::shared_ptr<const TalkStatement> statement, std::function<void()> proceed) {
    The<TalkRequests>().onLine.Raise({Actor(), std::move(statement), [isValid = NewTicket(), proceed = std::move(proceed)] {
                                          if (isValid()) proceed();
                                      }});
}

void DialogueNode::Offer(TalkChoice choice) {
    choice.actor = Actor();
    // The old callback moves into the new function before select is overwritten with it.
    choice.select = [isValid = NewTicket(), select = std::move(choice.select)](int output) {
        if (isValid()) select(output);
    };
    The<TalkRequests>().onChoice.Raise(choice);
}

}  // namespace tallivar
