/*
 * Drives a talk through its own copy of the nodes. Walk executes one node after another for as
 * long as each continues at once; a node that waits is updated each frame until Continue or Finish
 * moves the talk on. Code in a node can stop the talk, or even start it again, while the runner is
 * still calling it. That is why visit_ grows with each departure: Execute, Depart and OnFrame
 * compare it before and after such calls to see whether the talk is still where they left it.
 */
#include "engine/graph/talks/TalkRunner.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

constexpr int mostNodesInOneCall = 1000;

}  // namespace

void TalkRunner::Describe(Fields<TalkRunner>& f) {
    f("talk", &TalkRunner::talk);
    f("actors", &TalkRunner::actors_);
    f("variables", &TalkRunner::variables);
    f("finished", &TalkRunner::finished);
    f.Operation("Start", &TalkRunner::Start);
    f.Operation("Stop", &TalkRunner::Stop);
}
REGISTER(TalkRunner);

void TalkRunner::BindActor(std::string_view name, Object* actor) { actors_[std::string(name)] = actor; }

Ref<TalkActor> TalkRunner::Actor(std::string_view name) const {
    const auto bound = actors_.find(name);
    if (bound == actors_.end()) return nullptr;
    // A scene object is asked for its TalkActor, while anything else must be one itself. If it
    // isn't, the result is null.
    const Ref<SceneObject> object = bound->second.As<SceneObject>();
    return object ? Ref<TalkActor>(object->Get<TalkActor>()) : bound->second.As<TalkActor>();
}

void TalkRunner::Start() {
    if (running_) return;
    if (!talk || !Enabled() || !GetObject().IsActive()) {
        Log::Warning("{0} can't talk: it is switched off, or has nothing to say.", ObjectName());
        return finished.Raise(false);
    }
    for (const auto& [name, value] : talk->Variables()) {
        if (variables.Get(name).IsNone()) variables.Set(name, value);
    }
    nodes_ = talk->CopyNodes();
    for (const auto& node : nodes_) node->Join(this);
    running_ = true;
    WantHook(Hook::Frame, true);
    Walk(nodes_.front().get());
}

void TalkRunner::Continue(int output) {
    if (!current_) return;
    if (!executing_) return Walk(Depart(output));
    // The node is still executing, so its choice is only stored. The first one counts: Continue(1)
    // followed by Continue(0) leaves at output 1.
    if (!chosenOutput_) chosenOutput_ = output;
}

void TalkRunner::Walk(DialogueNode* node) {
    for (int steps = 0; node; ++steps) {
        // A circle of nodes that never wait would freeze the game. The count starts anew with each
        // Walk, so a circle that waits for the player can go on for any time.
        if (steps == mostNodesInOneCall) {
            Log::Error("The talk of {0} goes round in a circle.", ObjectName());
            return Finish(false);
        }
        node = Execute(*node);
    }
}

// Returns the next node if the talk continues at once.
DialogueNode* TalkRunner::Execute(DialogueNode& node) {
    const std::uint64_t visit = visit_;
    current_ = &node;
    chosenOutput_.reset();
    executing_ = true;
    // Keeps this value if Execute throws, so that an error ends the talk.
    TalkStatus status = TalkStatus::Failure;
    Guarded(ObjectName(), [&] { status = node.Execute(); });
    if (visit != visit_) return nullptr;  // the talk has ended meanwhile, and may have been started again
    executing_ = false;

    if (status == TalkStatus::Failure) {
        Finish(false);
        return nullptr;
    }
    // Running with a stored output leaves the node too; without one, the talk waits.
    return status == TalkStatus::Success || chosenOutput_ ? Depart(chosenOutput_.value_or(0)) : nullptr;
}

// Leaves the current node. Returns the node at this output. If there is none, the talk is over.
DialogueNode* TalkRunner::Depart(int output) {
    // An output out of range counts as unconnected: for a node with two outputs, 2 ends the talk
    // successfully.
    const int next = output >= 0 && output < current_->OutputCount() ? current_->outputs_[output] : DialogueNode::unconnected;
    if (next == DialogueNode::unconnected) {
        Finish(true);
        return nullptr;
    }
    const std::uint64_t visit = visit_;
    LeaveNode();
    // OnLeft may have stopped the talk and started it again. Leaving alone raises visit_ by one,
    // say from 7 to 8, but a stop within OnLeft makes it 9, and then the index no longer belongs
    // to the nodes in the list.
    const bool undisturbed = running_ && visit_ == visit + 1;
    return undisturbed ? nodes_[next].get() : nullptr;
}

void TalkRunner::LeaveNode() {
    ++visit_;
    executing_ = false;
    // The current node is cleared before OnLeft is called, so a Continue or Finish from there has
    // no effect and the node isn't left twice.
    if (DialogueNode* left = std::exchange(current_, nullptr)) Guarded(ObjectName(), [&] { left->OnLeft(); });
}

void TalkRunner::Finish(bool success) {
    // Clearing the flag first makes nested calls return here, so "finished" is raised once for
    // each run.
    if (!std::exchange(running_, false)) return;
    std::vector<std::unique_ptr<DialogueNode>> nodes = std::exchange(nodes_, {});
    LeaveNode();
    for (const RoutineHandle& routine : std::exchange(routines_, {})) routine.Stop();
    // The nodes are disconnected only after OnLeft, which may still need the runner.
    for (auto& node : nodes) spentNodes_.emplace_back(std::move(node))->Join(nullptr);
    finished.Raise(success);
}

RoutineHandle TalkRunner::StartForTalk(Routine routine) {
    const RoutineHandle handle = Component::Start(std::move(routine));
    // Drops routines that are done, so that the list doesn't grow throughout a long talk.
    std::erase_if(routines_, [](const RoutineHandle& other) { return other.Done(); });
    routines_.push_back(handle);
    // The routine's first part may have ended the talk.
    if (!running_) handle.Stop();
    return handle;
}

void TalkRunner::OnFrame() {
    spentNodes_.clear();
    // The hook is switched off here rather than in Finish, because the spent nodes need one more
    // frame to be deleted.
    if (!current_) return WantHook(Hook::Frame, false);
    const std::uint64_t visit = visit_;
    // A node that throws would do so in every frame, and the talk would never end.
    if (!Guarded(ObjectName(), [&] { current_->OnUpdate(); }) && visit == visit_) Finish(false);
}

}  // namespace tallivar
