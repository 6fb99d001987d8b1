#include "engine/animation/machines/MachineRun.h"

#include <algorithm>

#include "engine/animation/EventOperations.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/DeepCopy.h"

namespace tallivar {
namespace {

MachineLayer::Showing ShowingOf(const MachineState& state, const Skeleton* skeleton) {
    if (state.clip && state.clip->length > 0) return {nullptr, state.clip->events, state.clip->Whole()};
    const FigureAnimation* animation = skeleton ? skeleton->FindAnimation(state.animation) : nullptr;
    if (animation && animation->length > 0) return {animation, animation->events, animation->Whole()};
    return {.animation = animation};
}

void ShowVisit(const MachineLayer& layer, const MachineLayer::Visit& visit, Pose& pose) {
    if (const FigureAnimation* animation = layer.showings[visit.state].animation) animation->Apply(layer.MomentOf(visit), pose);
}

}  // namespace

MachineRun::MachineRun(StateMachine& machine, AssetRef<MachinePlan> plan) : machine_(machine), plan_(std::move(plan)) {
    for (const auto& model : plan_->behaviours) behaviours.push_back(Clone(*model));
    for (const MachineLayerPlan& layer : plan_->layers) layers.emplace_back(*this, layer, static_cast<int>(layers.size()));
    Rebind();
}

void MachineRun::Rebind() {
    ++rebinds_;
    values.resize(plan_->values.size());
    std::ranges::transform(plan_->values, values.begin(), &MachineValue::initial);
    for (MachineLayer& layer : layers) layer.Rebind();
}

void MachineRun::Update(float seconds, bool withUpdateSteps) {
    const int before = rebinds_;
    for (MachineLayer& layer : layers) {
        layer.Update(seconds, withUpdateSteps);
        if (rebinds_ != before) return;
    }
}

void MachineRun::UseSkeleton(const AssetRef<Skeleton>& skeleton) {
    for (MachineLayer& layer : layers) {
        const auto showingOf = [&](const MachineState& state) { return ShowingOf(state, skeleton.Get()); };
        std::ranges::transform(layer.Plan().states, layer.showings.begin(), showingOf);
    }
}

void MachineRun::ShowOn(Pose& pose) {
    pose.RestBones();
    pose.RestDrawings();
    ShowLayer(layers.front(), pose);
    for (const MachineLayer& layer : std::span(layers).subspan(1)) {
        if (layer.weight <= 0) continue;
        layerPose_ = pose;
        ShowLayer(layer, layerPose_);
        pose.MixTowards(layerPose_, std::min(layer.weight, 1.f));
    }
}

void MachineRun::ShowLayer(const MachineLayer& layer, Pose& pose) {
    if (!layer.Next()) return ShowVisit(layer, layer.Current(), pose);
    nextPose_ = pose;
    ShowVisit(layer, layer.Current(), pose);
    ShowVisit(layer, layer.Next(), nextPose_);
    pose.MixTowards(nextPose_, layer.BlendShare());
}

void MachineRun::ShowClip(const AssetRef<Clip>& clip, float time, bool begins) {
    auto known = std::ranges::find(clips_, clip.Get(), [](const auto& entry) { return entry.first; });
    if (known == clips_.end()) known = clips_.emplace(known, clip.Get(), std::make_unique<BoundClip>(clip, machine_.GetObject()));
    BoundClip& bound = *known->second;
    if (begins) bound.Restart();
    if (machine_.showing) bound.Show(time);
    machine_.RebindIfDeactivated();
}

void MachineRun::Call(void (StateBehaviour::*step)(StateMachine&, const StateInfo&, int), int behaviour, const StateInfo& state,
                      int layer) {
    Guarded("A state behaviour", [&] { (*behaviours[behaviour].*step)(machine_, state, layer); });
    machine_.RebindIfDeactivated();
}

void MachineRun::Tell(const KeyedEvent& event) {
    machine_.onEvent.Raise(event);
    CallOperations(machine_.GetObject(), event);
    machine_.RebindIfDeactivated();
}

void MachineRun::SpendTrigger(int value) {
    if (plan_->values[value].kind == MachineValue::Kind::Trigger) values[value] = 0;
}

}  // namespace tallivar
