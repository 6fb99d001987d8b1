#pragma once

#include <functional>

namespace tallivar {

// The clocks of a run and of its wave, in scaled seconds, and three periodic ticks. All of them stop while the run is paused.
class VSTimer {
public:
    float TotalTime() const { return totalTime_; }
    float WaveTime() const { return waveTime_; }

    // Starting and stopping. `Reset` doesn't change the phases of the ticks
    void Init() { isRunning_ = true; }
    void Reset();
    void HandleUpdate(float deltaTime);

    // Setting the clocks
    void ResetWaveTime() { waveTime_ = 0; }
    void SetWaveTime(int seconds) { waveTime_ = static_cast<float>(seconds); }
    void RestoreTime(float totalTime, float waveTime);

    // Callbacks for the three periodic ticks. Each is called at most once per frame, before the rules for the same tick
    std::function<void()> onSecondTick;
    std::function<void()> onOneHundredMillisecondsTick;
    std::function<void()> onTenMillisecondsTick;

private:
    bool isRunning_ = false;
    float totalTime_ = 0, waveTime_ = 0;
    float secondTime_ = 0, hunMillTime_ = 0, tenMillTime_ = 0;
};

}  // namespace tallivar
