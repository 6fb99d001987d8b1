#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class ClipState;
class Figure;
class Particles;
class StateMachine;

// Applies the game's time scale to all animations and particles at and below its object. So they slow down in slow motion, and stop while a
// window pauses the game.
class TimescaleArtGroup final : public Component, public ITimeScaleObj {
public:
    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    float EffectiveRate() { return TimeScaleRate(); }
    // Overrides the time scale and applies the result to the animations and particles. The highest priority counts. Without a scale, the
    // current one is applied again, and no override is removed.
    void SetTimeScale(std::optional<float> scale, int priority) override;

    // Searches for the animations and particles again. Call this after adding some.
    void RefreshChildrenCache();

    void OnCreated() override { RefreshChildrenCache(); }
    void OnEnabled() override { TimeScaleInit(); }
    void OnDisabled() override { TimeScaleRemove(); }

private:
    struct Emitter {
        Ref<Particles> particles;
        float ownSpeed;

        void RunAt(float rate) const;
    };

    std::vector<Ref<StateMachine>> machines_;
    std::vector<Ref<ClipState>> clips_;
    std::vector<Ref<Figure>> figures_;
    std::vector<Emitter> emitters_;
    bool isCached_ = false;
};

}  // namespace tallivar
