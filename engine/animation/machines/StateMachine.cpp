#include "engine/animation/machines/StateMachine.h"

#include "engine/animation/clips/BoundClip.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/animation/machines/MachineRun.h"
#include "engine/core/Log.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

MachineLayer* LayerOf(MachineRun* run, int layer) {
    return run && layer >= 0 && layer < std::ssize(run->layers) ? &run->layers[layer] : nullptr;
}

void UpdateInStep() {
    The<Roster<StateMachine>>().ForEach([](StateMachine& machine) {
        if (machine.clock == MachineClock::Step) machine.Update(Time::Delta());
    });
}

void UpdateInFrame() {
    The<Roster<StateMachine>>().ForEach([](StateMachine& machine) {
        if (machine.clock == MachineClock::Step) return;
        machine.Update(machine.clock == MachineClock::Frame ? Time::Delta() : Time::UnscaledDelta());
    });
}

}  // namespace

StateMachine::StateMachine() = default;
StateMachine::~StateMachine() = default;

// A disabled machine gets no hook when its object is deactivated. So this is checked before each use, and after each call to game code.
void StateMachine::RebindIfDeactivated() const {
    const int deactivations = GetObject().Deactivations();
    if (std::exchange(deactivations_, deactivations) != deactivations && run_) run_->Rebind();
}

MachineRun* StateMachine::Run() const {
    RebindIfDeactivated();
    if (!run_ && controller_) {
        run_ = std::make_shared<MachineRun>(const_cast<StateMachine&>(*this), controller_);
        run_->UseSkeleton(skeleton_);
    }
    return run_.get();
}

void StateMachine::SetController(const AssetRef<MachinePlan>& controller) {
    if (controller == controller_) return;
    Rebind();  // cancels a running update
    run_.reset();
    controller_ = controller;
}

void StateMachine::Rebind() {
    if (run_) run_->Rebind();
}

std::span<const MachineValue> StateMachine::Values() const { return controller_ ? controller_->values : std::span<const MachineValue>(); }

void StateMachine::Set(MachineName name, double value) {
    const int place = controller_ ? controller_->FindValue(name.hash) : MachineState::none;
    if (place != MachineState::none) Run()->values[place] = value;
}

double StateMachine::Get(MachineName name) const {
    const int place = controller_ ? controller_->FindValue(name.hash) : MachineState::none;
    return place == MachineState::none ? 0 : Run()->values[place];
}

void StateMachine::CrossFade(MachineName state, float seconds, int layer, float normalisedTime) {
    if (!HasState(state, layer)) {
        Log::WarningOnce("The state machine of {0} has no state {1:X8} on layer {2}", GetObject().Name(), state.hash, layer);
        return;
    }
    MachineLayer& found = *LayerOf(Run(), layer);
    found.Request(found.Plan().Find(state.hash), normalisedTime, seconds);
}

bool StateMachine::HasState(MachineName state, int layer) const {
    const MachineLayer* found = LayerOf(Run(), layer);
    return found && found->Plan().Find(state.hash) != MachineState::none;
}

StateInfo StateMachine::Current(int layer) const {
    const MachineLayer* found = LayerOf(Run(), layer);
    return found ? found->Info(found->Current()) : StateInfo();
}

StateInfo StateMachine::Next(int layer) const {
    const MachineLayer* found = LayerOf(Run(), layer);
    return found ? found->Info(found->Next()) : StateInfo();
}

StateInfo StateMachine::Main(int layer) const { return IsInTransition(layer) ? Next(layer) : Current(layer); }

float StateMachine::TimeOfEvent(MachineName name, int layer) const {
    const MachineLayer* found = LayerOf(Run(), layer);
    return found ? found->TimeOfEvent(name.hash) : 0;
}

float StateMachine::TimeOf(const StateTime& moment, int layer) const {
    const MachineLayer* found = LayerOf(Run(), layer);
    return found ? found->TimeOf(moment) : 0;
}

int StateMachine::LayerCount() const { return controller_ ? static_cast<int>(controller_->layers.size()) : 0; }

void StateMachine::SetLayerWeight(int layer, float weight) {
    if (MachineLayer* found = LayerOf(Run(), layer)) found->weight = weight;
}

std::span<const std::unique_ptr<StateBehaviour>> StateMachine::AllBehaviours() const {
    return Run() ? Run()->behaviours : std::span<const std::unique_ptr<StateBehaviour>>();
}

void StateMachine::Update(float seconds) {
    if (!Run()) return;
    const std::shared_ptr<MachineRun> run = run_;
    const AssetRef<Skeleton> inUse = skeleton_;  // a listener may change it while its events are iterated
    run->Update(seconds * speed, seconds != 0);
}

void StateMachine::UseSkeleton(const AssetRef<Skeleton>& skeleton) {
    skeleton_ = skeleton;
    if (run_) run_->UseSkeleton(skeleton);
}

void StateMachine::ShowOn(Pose& pose) {
    if (showing && Run()) run_->ShowOn(pose);
}

void StateMachine::OnEnabled() { The<Roster<StateMachine>>().Add(*this); }

void StateMachine::OnDisabled() { The<Roster<StateMachine>>().Remove(*this); }

void StateMachine::OnDestroyed() { Rebind(); }

void StateMachine::Check(std::vector<std::string>& faults) const {
    if (!controller_) return;
    for (const MachineLayerPlan& layer : controller_->layers) {
        for (const MachineState& state : layer.states) {
            if (state.clip) BoundClip::Check(*state.clip, GetObject(), faults);
        }
    }
}

void StateMachine::Describe(Fields<StateMachine>& f) {
    f("controller", &StateMachine::Controller, &StateMachine::SetController);
    f("clock", &StateMachine::clock);
    f("speed", &StateMachine::speed);
}
REGISTER(StateMachine);

FILL_PLACE(StepMachines, UpdateInStep);
FILL_PLACE(Machines, UpdateInFrame);

}  // namespace tallivar
