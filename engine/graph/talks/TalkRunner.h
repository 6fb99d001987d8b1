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

// Walks through a talk, node by node.
//
// It is running before the first node executes, and no longer when "finished" is raised. Every start is answered by one "finished":
// switched off or destroyed in mid-talk it finishes with false, or the player's input would stay blocked.
class TalkRunner : public Component {
public:
    AssetRef<Talk> talk;
    // They outlast a run, so a talk can remember the last one.
    Blackboard variables;
    Event<bool> finished;

    // Who speaks under a name of the talk's: an actor, or a scene object that has one. None for a name that isn't bound.
    void BindActor(std::string_view name, Object* actor);
    Ref<TalkActor> Actor(std::string_view name) const;

    // Start does nothing while it runs. A talk that needs no answer is over when the call returns.
    void Start();
    void Stop() { Finish(false); }
    bool IsRunning() const { return running_; }

    // Goes on from the node that it stands at: inside the call, or right after that node's Execute if called from there.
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
    std::vector<std::unique_ptr<DialogueNode>> spentNodes_;  // one of them may still be inside a call: they go in the next frame
    std::vector<RoutineHandle> routines_;

    DialogueNode* current_ = nullptr;
    std::uint64_t visit_ = 0;  // changes whenever a node is left
    bool executing_ = false;
    std::optional<int> chosenOutput_;
};

}  // namespace tallivar
