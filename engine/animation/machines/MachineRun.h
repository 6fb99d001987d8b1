#pragma once

#include <memory>
#include <vector>

#include "engine/animation/clips/BoundClip.h"
#include "engine/animation/figures/Pose.h"
#include "engine/animation/machines/MachineLayer.h"

namespace tallivar {

class Skeleton;

// The running state of one StateMachine: its parameters, layers and behaviours.
class MachineRun {
public:
    MachineRun(StateMachine& machine, AssetRef<MachinePlan> plan);
    MachineRun(const MachineRun&) = delete;
    MachineRun& operator=(const MachineRun&) = delete;

    std::vector<double> values;
    std::vector<std::unique_ptr<StateBehaviour>> behaviours;
    std::vector<MachineLayer> layers;

    void Rebind();
    void Update(float seconds, bool withUpdateSteps);

    // Finds the animations and clips that the states show, when the figure has got its skeleton.
    void UseSkeleton(const AssetRef<Skeleton>& skeleton);
    void ShowOn(Pose& pose);

    // Calls a function of a behaviour for a layer. If it throws, only this call ends.
    void Call(void (StateBehaviour::*step)(StateMachine&, const StateInfo&, int), int behaviour, const StateInfo& state, int layer);
    void ShowClip(const AssetRef<Clip>& clip, float time, bool begins);
    void Tell(const KeyedEvent& event);
    void SpendTrigger(int value);

private:
    void ShowLayer(const MachineLayer& layer, Pose& pose);

    StateMachine& machine_;
    AssetRef<MachinePlan> plan_;
    std::vector<std::pair<const Clip*, std::unique_ptr<BoundClip>>> clips_;
    int rebinds_ = 0;
    Pose layerPose_;
    Pose nextPose_;
};

}  // namespace tallivar
