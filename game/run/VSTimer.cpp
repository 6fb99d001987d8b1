#include "game/run/VSTimer.h"

#include <algorithm>

#include "game/battle/rules/events/AffixEvents.h"

namespace tallivar {

namespace {

// The next period starts at 0, without the remaining time of the last one.
void TickIfDue(float& elapsed, float period, const std::function<void()>& action, AffixesEffectTriggerType event) {
    if (elapsed <= period) return;
    if (action) action();
    RaiseAffixEvent(event);
    elapsed = 0;
}

}  // namespace

void VSTimer::HandleUpdate(float deltaTime) {
    if (!isRunning_ || deltaTime == 0) return;
    for (float* clock : {&totalTime_, &waveTime_, &secondTime_, &hunMillTime_, &tenMillTime_}) *clock += deltaTime;

    using enum AffixesEffectTriggerType;
    TickIfDue(secondTime_, 1, onSecondTick, OnSecondTick);
    TickIfDue(hunMillTime_, 0.1f, onOneHundredMillisecondsTick, OnBattleOneHundredMillisecondsTick);
    TickIfDue(tenMillTime_, 0.01f, onTenMillisecondsTick, OnBattleTenMillisecondsTick);
}

void VSTimer::Reset() {
    isRunning_ = false;
    totalTime_ = waveTime_ = 0;
}

void VSTimer::RestoreTime(float totalTime, float waveTime) {
    totalTime_ = std::max(totalTime, 0.f);
    waveTime_ = std::max(waveTime, 0.f);
    secondTime_ = hunMillTime_ = tenMillTime_ = 0;
}

}  // namespace tallivar
