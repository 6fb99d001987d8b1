#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class AnimatorEventsController;
struct KeyedEvent;

// A reaction to the animation event of one name: a sound, an effect, a noise.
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

// Stands beside a character's state machine and passes its animation events to the `AnimationEvent` of the same key. An event that is
// named like one of the four operations calls that with its text; any other counts as `StateEnter` of its own name.
class AnimatorEventsController final : public ManagerBase {
public:
    static void Describe(Fields<AnimatorEventsController>& f);

    Ref<SceneObject> eventTrans;  // the reactions stand at and below it; this object unless it is set

    void StateEnter(std::string_view stateName);
    void StateExit(std::string_view stateName);
    // These two change nothing: every reaction stays listed, and none has per-frame work.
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
