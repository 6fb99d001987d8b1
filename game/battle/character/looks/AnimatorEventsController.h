#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class AnimatorEventsController;
struct KeyedEvent;

// A reaction to animation events with a certain name, such as an effect, a sound for the player, or a noise that other characters hear.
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

// Handles the events of the state machine on the same object. An event whose name is `StateEnter`, `StateExit`, `StateAddUpdate` or
// `StateDelUpdate` calls that function with the event's text. Any other event starts the `AnimationEvent` whose key is the event's name.
class AnimatorEventsController final : public ManagerBase {
public:
    static void Describe(Fields<AnimatorEventsController>& f);

    Ref<SceneObject> eventTrans;  // object at and below which the `AnimationEvent` components are; by default this one

    void StateEnter(std::string_view stateName);
    void StateExit(std::string_view stateName);
    // Animation events can call this function and `StateDelUpdate`, but neither has an effect.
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
