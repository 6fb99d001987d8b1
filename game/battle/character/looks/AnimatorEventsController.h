#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class AnimatorEventsController;
struct KeyedEvent;

// A reaction to animation events with a certain name, such as a sound, an effect or a noise.
class AnimationEvent : public Component {
public:
    static void Describe(Fields<AnimationEvent>& f);

    std::string key;
    AnimatorEventsController* AnimEventController() const { return animEventController_.Get(); }

    virtual void Init(AnimatorEventsController& controller);
    virtual void AnimationEnter(AnimatorEventsController& controller) = 0;
    virtual void AnimationExit(AnimatorEventsController&) {}

private:
    Ref<AnimatorEventsController> animEventController_;
};

// Passes the events of the state machine on the same object to the `AnimationEvent` with the event's name as its key. An event with the
// name of one of the four operations calls that operation with the event's text. Any other event calls `StateEnter` with its own name.
class AnimatorEventsController final : public ManagerBase {
public:
    static void Describe(Fields<AnimatorEventsController>& f);

    Ref<SceneObject> eventTrans;  // root of the reactions; by default this object

    void StateEnter(std::string_view stateName);
    void StateExit(std::string_view stateName);
    // These two do nothing, because reactions are always listed and need no updates.
    void StateAddUpdate(std::string_view) {}
    void StateDelUpdate(std::string_view) {}

    using ManagerBase::Init;
    void Init() override;

private:
    AnimationEvent* GetEventState(std::string_view key) const;
    void OnMachineEvent(const KeyedEvent& event);

    std::vector<Ref<AnimationEvent>> stateList_;
};

}  // namespace tallivar
