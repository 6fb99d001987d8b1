#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class ClipState;
class Figure;
class Particles;
class StateMachine;

// Lets all that is animated on and below its object run on the game's time: slower in slow motion, and not at all behind a window.
class TimescaleArtGroup final : public Component, public ITimeScaleObj {
public:
    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    float EffectiveRate() { return TimeScaleRate(); }
    // Without a scale it only hands the rate on again, and takes no cover off.
    void SetTimeScale(std::optional<float> scale, int priority) override;

    // It looks once for what it drives. Call this after adding more.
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
