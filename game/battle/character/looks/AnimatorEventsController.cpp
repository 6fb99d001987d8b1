/*
 * Connects animation events to the reactions placed on a character's objects. Init collects the
 * reactions and subscribes to the state machine, and each event is then looked up by key in
 * stateList_ to start its reaction. Reactions added or activated later are not found until Init
 * runs again.
 */
#include "game/battle/character/looks/AnimatorEventsController.h"

#include <algorithm>

#include "engine/animation/KeyedEvent.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/NameHash.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void AnimationEvent::Describe(Fields<AnimationEvent>& f) { f("key", &AnimationEvent::key); }

// An override has to call this version, or AnimEventController doesn't return the controller.
void AnimationEvent::Init(AnimatorEventsController& controller) { animEventController_ = controller; }

// The state machine calls these operations for events with their names.
void AnimatorEventsController::Describe(Fields<AnimatorEventsController>& f) {
    f("eventTrans", &AnimatorEventsController::eventTrans);
    f.Operation("StateEnter", &AnimatorEventsController::StateEnter);
    f.Operation("StateExit", &AnimatorEventsController::StateExit);
    f.Operation("StateAddUpdate", &AnimatorEventsController::StateAddUpdate);
    f.Operation("StateDelUpdate", &AnimatorEventsController::StateDelUpdate);
}
REGISTER(AnimatorEventsController);

void AnimatorEventsController::Init() {
    stateList_.clear();
    for (AnimationEvent* reaction : (eventTrans ? *eventTrans : GetObject()).AllInChildren<AnimationEvent>(Inactive::Too)) {
        // Inactive objects are searched too, so they are filtered here. The controller's own
        // object is exempt: its reactions are kept even while it is inactive.
        if (&reaction->GetObject() != &GetObject() && !reaction->GetObject().IsActiveSelf()) continue;
        stateList_.emplace_back(reaction);
        reaction->Init(*this);
    }
    if (auto* machine = Get<StateMachine>()) {
        // Removing the handler first keeps a repeated Init from subscribing twice, which would
        // start each reaction twice per event.
        machine->onEvent.Remove(this, &AnimatorEventsController::OnMachineEvent);
        machine->onEvent.Add(this, &AnimatorEventsController::OnMachineEvent);
    }
}

// Events with the name of an operation find no reaction here, because no reaction uses such a name.
void AnimatorEventsController::OnMachineEvent(const KeyedEvent& event) { StateEnter(event.name); }

void AnimatorEventsController::StateEnter(std::string_view stateName) {
    if (AnimationEvent* reaction = GetEventState(stateName)) reaction->AnimationEnter(*this);
}

void AnimatorEventsController::StateExit(std::string_view stateName) {
    if (AnimationEvent* reaction = GetEventState(stateName)) reaction->AnimationExit(*this);
}

AnimationEvent* AnimatorEventsController::GetEventState(std::string_view key) const {
    const auto found =
        std::ranges::find_if(stateList_, [&](const Ref<AnimationEvent>& reaction) { return reaction && reaction->key == key; });
    return found == stateList_.end() ? nullptr : found->Get();
}

}  // namespace tallivar
