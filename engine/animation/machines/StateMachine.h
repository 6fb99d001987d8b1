#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/animation/KeyedEvent.h"
#include "engine/animation/machines/MachinePlan.h"
#include "engine/assets/SelfChecking.h"
#include "engine/core/Event.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Skeleton;
class MachineRun;
struct Pose;

// A parameter, state or path of a state machine, given by its name, or by the name's NameHash in code that runs every frame.
struct MachineName {
    constexpr MachineName(std::uint32_t hash) : hash(hash) {}
    constexpr MachineName(const char* name) : hash(NameHash(name)) {}
    constexpr MachineName(std::string_view name) : hash(NameHash(name)) {}
    MachineName(const std::string& name) : hash(NameHash(name)) {}

    std::uint32_t hash;
};

enum class MachineClock { Frame, Step, Unscaled };
ENUM_NAMES(MachineClock, Frame, Step, Unscaled);

// Controls what a character or an effect is doing. All skills, hits and deaths depend on it, so the order of events is fixed:
//
// - An update of a layer first advances the time. Then it executes a waiting Play or CrossFade, or otherwise the first transition whose
//   conditions are true, beginning with those from any state. Finally it updates the behaviours of states that were active before and still
//   are. A transition without a blending time ("over") ends at once, and another one may follow, up to eight in one update.
// - At most two states are active. During a transition, its target is the main state: its transitions are checked, one that starts ends the
//   running one, and events come from it.
// - A transition enters the new state when it starts, and leaves the old one when it ends. Play first leaves all active states and then
//   enters the new one, even if it restarts the same state. In OnLeave, Next returns the new state, and a Play from there takes effect in
//   the next update.
// - A Play from an event takes effect in the same update. After a Play no transition is checked until the next update.
// - A transition from any state is ignored if the layer is already in the target state or group, unless it has "again".
//
// A disabled machine keeps its state and stands still. Deactivating its object rebinds it.
class StateMachine : public Component, public SelfChecking {
public:
    StateMachine();
    ~StateMachine() override;

    // The definition that the machine runs. Setting another one, like calling Rebind, restores the default parameters and the first state
    // without calling OnLeave.
    const AssetRef<MachinePlan>& Controller() const { return controller_; }
    void SetController(const AssetRef<MachinePlan>& controller);
    void Rebind();

    // The parameters that transitions check. Setting an unknown one does nothing, and reading it gives 0. A trigger is a parameter that is
    // reset by the transition that uses it.
    std::span<const MachineValue> Values() const;
    void SetInt(MachineName name, int value) { Set(name, value); }
    void SetFloat(MachineName name, float value) { Set(name, value); }
    void SetBool(MachineName name, bool value) { Set(name, value); }
    void SetTrigger(MachineName name) { Set(name, 1); }
    int GetInt(MachineName name) const { return static_cast<int>(Get(name)); }
    float GetFloat(MachineName name) const { return static_cast<float>(Get(name)); }
    bool GetBool(MachineName name) const { return Get(name) != 0; }

    // Changes a layer to another state or group in the next update. "state" is its name or full path. An unknown name is logged once.
    void Play(MachineName state, int layer = 0, float normalisedTime = 0) { CrossFade(state, 0, layer, normalisedTime); }
    void CrossFade(MachineName state, float seconds, int layer = 0, float normalisedTime = 0);
    bool HasState(MachineName state, int layer = 0) const;

    // The states of a layer. Next is the target of the running transition, if there is one. Main is that target during a transition,
    // otherwise the current state.
    StateInfo Current(int layer = 0) const;
    StateInfo Next(int layer = 0) const;
    StateInfo Main(int layer = 0) const;
    bool IsInTransition(int layer = 0) const { return static_cast<bool>(Next(layer)); }

    // Times in the state that Main returns, as fractions of its length. TimeOfEvent returns the time of the first event with this name in
    // the state's animation, or 0.5 if there is none.
    float TimeOfEvent(MachineName name, int layer = 0) const;
    float TimeOf(const StateTime& moment, int layer = 0) const;

    // The layers, which animate the same figure. Later ones override earlier ones according to their weight.
    int LayerCount() const;
    void SetLayerWeight(int layer, float weight);

    // This machine's own copies of its states' behaviours, in the order of the file.
    std::span<const std::unique_ptr<StateBehaviour>> AllBehaviours() const;
    template <std::derived_from<StateBehaviour> T>
    std::vector<T*> Behaviours() const {
        std::vector<T*> found;
        for (const auto& behaviour : AllBehaviours()) {
            if (T* match = dynamic_cast<T*>(behaviour.get())) found.push_back(match);
        }
        return found;
    }

    // Advances the machine. The engine calls this each frame. Update(0) can be called anywhere, even inside a behaviour: it executes
    // waiting plays and transitions with their OnEnter and OnLeave at once, but doesn't call OnUpdate.
    void Update(float seconds);
    MachineClock clock = MachineClock::Frame;
    float speed = 1;
    bool showing = true;  // if false, time passes but nothing is shown, for objects that are out of sight

    // Raised for each event of the animation that is playing. The function with the event's name is also called on this object's
    // components.
    Event<const KeyedEvent&> onEvent;

    // Connects the machine to the skeleton of the figure on this object, which calls this. The lengths of the states depend on the
    // skeleton.
    void UseSkeleton(const AssetRef<Skeleton>& skeleton);
    void ShowOn(Pose& pose);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<StateMachine>& f);

private:
    friend class MachineRun;

    void RebindIfDeactivated() const;
    void Set(MachineName name, double value);
    double Get(MachineName name) const;
    MachineRun* Run() const;

    AssetRef<MachinePlan> controller_;
    AssetRef<Skeleton> skeleton_;
    mutable std::shared_ptr<MachineRun> run_;  // created on first use; a running update holds it too
    mutable int deactivations_ = 0;
};

}  // namespace tallivar
