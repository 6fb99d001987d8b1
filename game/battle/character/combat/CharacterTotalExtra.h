#pragma once

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

// Hit-stop and slow motion for one character. A new freeze or slow motion replaces the remaining time of the current one.
class CharacterTotalExtra final : public ManagerBase {
public:
    // The number of frames per second for all durations in frames, such as those of hit-stops and colour flashes.
    static constexpr float secondFrameCount = 64;

    // Freezes the character's animation, for seconds or for `frames` of 1/64 s. With `isCloseCmd`, its attack volumes are inactive during
    // the freeze
    void FrozenFrame(int frames, bool isShake, bool isCloseCmd) { FrozenAnimFrame(frames, isShake, isCloseCmd); }
    void FrozenAnimFrame(int frames, bool isShake, bool isCloseCmd) { FrozenAnimFrame(frames / secondFrameCount, isShake, isCloseCmd); }
    void FrozenAnimFrame(float seconds, bool isShake, bool isCloseCmd);
    void StopAnimFrozenFrame();
    bool IsAnimFrozen() const { return isAnimFrozen_; }
    bool IsCloseCmd() const { return isCloseCmd_; }

    // Freezes the character's movement for `frames` of 1/64 s
    void FrozenMotorFrame(int frames);
    void StopMotorFrozenFrame();
    bool IsMotorFrozen() const { return isMotorFrozen_; }

    // Ends the freeze of the animation and that of the movement.
    void StopFrozenFrame();

    // Slows animation and movement. `seconds` is in slowed time. A scale of 0 is ignored
    void TimeScale(float seconds, float timeScale);
    void StopTimeScale();
    bool IsTimeScale() const { return isTimeScale_; }
    float TimeScaleTime() const { return timeScaleTime_; }

    // These functions count down the freeze of the animation, the freeze of the movement and the slow motion. A freeze ends one update
    // after its time has run out
    void AnimFrozenUpdate(float delta);
    void MotorFrozenUpdate(float delta);
    void TimeScaleUpdate(float delta);

    void UpdateAction(float deltaTime) override;

private:
    float animFrozenTime_ = 0, motorFrozenTime_ = 0, timeScaleTime_ = 0;
    bool isAnimFrozen_ = false, isCloseCmd_ = false, isMotorFrozen_ = false, isTimeScale_ = false;
};

}  // namespace tallivar
