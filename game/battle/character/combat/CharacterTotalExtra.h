#pragma once

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

// Hit-stop and slow motion for one character. A new freeze or slowing replaces the time left of a running one.
class CharacterTotalExtra final : public ManagerBase {
public:
    // Freezes and flashes are counted in frames of this rate.
    static constexpr float secondFrameCount = 64;

    // Stops the animation. With `isCloseCmd` attack states keep their volumes closed meanwhile
    void FrozenFrame(int frames, bool isShake, bool isCloseCmd) { FrozenAnimFrame(frames, isShake, isCloseCmd); }
    void FrozenAnimFrame(int frames, bool isShake, bool isCloseCmd) { FrozenAnimFrame(frames / secondFrameCount, isShake, isCloseCmd); }
    void FrozenAnimFrame(float seconds, bool isShake, bool isCloseCmd);
    void StopAnimFrozenFrame();
    bool IsAnimFrozen() const { return isAnimFrozen_; }
    bool IsCloseCmd() const { return isCloseCmd_; }

    // Stops the body
    void FrozenMotorFrame(int frames);
    void StopMotorFrozenFrame();
    bool IsMotorFrozen() const { return isMotorFrozen_; }

    // Ends both.
    void StopFrozenFrame();

    // Slows animation and body, for so many seconds of the slowed time. A scale of 0 is ignored
    void TimeScale(float seconds, float timeScale);
    void StopTimeScale();
    bool IsTimeScale() const { return isTimeScale_; }
    float TimeScaleTime() const { return timeScaleTime_; }

    // The three countdowns. A freeze ends one tick after its time has run out
    void AnimFrozenUpdate(float delta);
    void MotorFrozenUpdate(float delta);
    void TimeScaleUpdate(float delta);

    void UpdateAction(float deltaTime) override;

private:
    float animFrozenTime_ = 0, motorFrozenTime_ = 0, timeScaleTime_ = 0;
    bool isAnimFrozen_ = false, isCloseCmd_ = false, isMotorFrozen_ = false, isTimeScale_ = false;
};

}  // namespace tallivar
