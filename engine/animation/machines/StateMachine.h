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

// A value, state or path of a state machine: by its name, or by the NameHash of that where it is asked for in every frame.
struct MachineName {
    constexpr MachineName(std::uint32_t hash) : hash(hash) {}
    constexpr MachineName(const char* name) : hash(NameHash(name)) {}
    constexpr MachineName(std::string_view name) : hash(NameHash(name)) {}
    MachineName(const std::string& name) : hash(NameHash(name)) {}

    std::uint32_t hash;
};

enum class MachineClock { Frame, Step, Unscaled };
ENUM_NAMES(MachineClock, Frame, Step, Unscaled);

// Decides what a character or an effect is doing. All skills, hits and deaths run through one, so this order is a contract:
//
// - One update of a layer: time runs; then a waiting Play or CrossFade, else the first transition that holds, those from any state first;
//   then the update step of behaviours whose state was there before and still is. A transition without "over" is finished at once, and
//   another may follow, up to eight in one update.
// - There are two states at most. While a transition runs, the state it leads to is the main one: its transitions are tested, one that
//   starts ends the running one, and events come from it.
// - A transition enters the new state when it starts and leaves the old one when it ends. Play leaves whatever runs, then enters, also when
//   it restarts the same state. During the leave step Next still names the follower, and a Play from there counts with the next update.
// - A Play from an event counts in the same update. After a Play no transition is tested until the next one.
// - From any state never leads into the state or group where the layer already is, unless it says "again".
//
// A disabled machine keeps everything and stands still. Deactivating its object rebinds it.
class StateMachine : public Component, public SelfChecking {
public:
    StateMachine();
    ~StateMachine() override;

    // Another controller, like Rebind, brings back the defaults and the first state without any leave step.
    const AssetRef<MachinePlan>& Controller() const { return controller_; }
    void SetController(const AssetRef<MachinePlan>& controller);
    void Rebind();

    // Values. Writing one that the machine lacks does nothing, reading it gives 0. A trigger is spent by the transition that uses it.
    std::span<const MachineValue> Values() const;
    void SetInt(MachineName name, int value) { Set(name, value); }
    void SetFloat(MachineName name, float value) { Set(name, value); }
    void SetBool(MachineName name, bool value) { Set(name, value); }
    void SetTrigger(MachineName name) { Set(name, 1); }
    void ResetTrigger(MachineName name) { Set(name, 0); }
    int GetInt(MachineName name) const { return static_cast<int>(Get(name)); }
    float GetFloat(MachineName name) const { return static_cast<float>(Get(name)); }
    bool GetBool(MachineName name) const { return Get(name) != 0; }

    // Going to a state or group by name or full path, with the next update. One that the layer lacks is logged once.
    void Play(MachineName state, int layer = 0, float normalisedTime = 0) { CrossFade(state, 0, layer, normalisedTime); }
    void CrossFade(MachineName state, float seconds, int layer = 0, float normalisedTime = 0);
    bool HasState(MachineName state, int layer = 0) const;

    // Where a layer is. Main is the next state if there is one, else the current.
    StateInfo Current(int layer = 0) const;
    StateInfo Next(int layer = 0) const;
    StateInfo Main(int layer = 0) const;
    bool IsInTransition(int layer = 0) const { return static_cast<bool>(Next(layer)); }

    // Normalised times in a layer's main state: of its first event of that name, 0.5 without one, and of any written moment.
    float TimeOfEvent(MachineName name, int layer = 0) const;
    float TimeOf(const StateTime& moment, int layer = 0) const;

    // Later layers win by their weight.
    int LayerCount() const;
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);

    // This machine's own behaviours, in file order.
    std::span<const std::unique_ptr<StateBehaviour>> AllBehaviours() const;
    template <std::derived_from<StateBehaviour> T>
    std::vector<T*> Behaviours() const {
        std::vector<T*> found;
        for (const auto& behaviour : AllBehaviours()) {
            if (T* match = dynamic_cast<T*>(behaviour.get())) found.push_back(match);
        }
        return found;
    }

    // The engine calls this by the clock. Update(0) works anywhere, also inside a behaviour's step: waiting plays, transitions, enter and
    // leave steps happen inside the call, update steps don't.
    void Update(float seconds);
    MachineClock clock = MachineClock::Frame;
    float speed = 1;
    bool showing = true;  // Off, it keeps time and shows nothing: for what is out of sight.

    // Each event also calls the operation of its name, if a component on this object has one.
    Event<const KeyedEvent&> onEvent;

    // For the figure on this object. The skeleton also says how long the states are.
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
    mutable std::shared_ptr<MachineRun> run_;  // Made at first use. An update holds it too, for a step may change the controller.
    mutable int deactivations_ = 0;
};

}  // namespace tallivar
