#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/graph/Blackboard.h"
#include "engine/graph/talks/Talk.h"

namespace tallivar {

// Runs a talk node by node.
//
// It counts as running before the first node is executed, and no longer when "finished" is raised. Each start is followed by exactly one
// "finished". If the component is disabled or destroyed during a talk, it finishes with false, because the player's input would otherwise
// stay blocked.
class TalkRunner : public Component {
public:
    AssetRef<Talk> talk;
    // The variables of the talk. They aren't saved, but keep their values until this component is destroyed, so a talk can remember the
    // previous one.
    Blackboard variables;
    Event<bool> finished;

    // Binds a name in the talk to an actor, or to a scene object with one. Actor returns null for a name that isn't bound.
    void BindActor(std::string_view name, Object* actor);
    Ref<TalkActor> Actor(std::string_view name) const;

    // Begins the talk. Does nothing while one is running. If the talk never has to wait, it is over when the call returns.
    void Start();
    void Stop() { Finish(false); }
    bool IsRunning() const { return running_; }

    // Leaves the current node at this output: at once or, if the node's Execute makes this call, right after it.
    void Continue(int output = 0);

    void OnFrame() override;
    void OnDisabled() override { Stop(); }
    static void Describe(Fields<TalkRunner>& f);

private:
    friend class DialogueNode;
    friend class TalkPart;

    void Walk(DialogueNode* node);
    DialogueNode* Execute(DialogueNode& node);
    DialogueNode* Depart(int output);
    void LeaveNode();
    void Finish(bool success);
    RoutineHandle StartForTalk(Routine routine);

    std::map<std::string, Ref<Object>, std::less<>> actors_;

    bool running_ = false;
    std::vector<std::unique_ptr<DialogueNode>> nodes_;
    std::vector<std::unique_ptr<DialogueNode>> spentNodes_;  // deleted in the next frame, because one of them may still be executing
    std::vector<RoutineHandle> routines_;

    DialogueNode* current_ = nullptr;
    std::uint64_t visit_ = 0;  // changes whenever a node is left
    bool executing_ = false;
    std::optional<int> chosenOutput_;
};

}  // namespace tallivar
