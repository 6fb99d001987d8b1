#pragma once

#include <functional>

namespace tallivar {

// The clocks of a run and of its wave, in scaled seconds, and callbacks every 1, 0.1 and 0.01 seconds. All of them stop while the run is
// paused.
class VSTimer {
public:
    float TotalTime() const { return totalTime_; }
    float WaveTime() const { return waveTime_; }

    // Starting and stopping the clocks. `Reset` doesn't restart the periods of the callbacks below
    void Init() { isRunning_ = true; }
    void Reset();
    void HandleUpdate(float deltaTime);

    // Setting the clocks
    void ResetWaveTime() { waveTime_ = 0; }
    void SetWaveTime(int seconds) { waveTime_ = static_cast<float>(seconds); }
    void RestoreTime(float totalTime, float waveTime);

    // Callbacks for every 1, 0.1 and 0.01 seconds. Each is called at most once per frame, just before the rules that react to the same
    // period
    std::function<void()> onSecondTick;
    std::function<void()> onOneHundredMillisecondsTick;
    std::function<void()> onTenMillisecondsTick;

private:
    bool isRunning_ = false;
    float totalTime_ = 0, waveTime_ = 0;
    float secondTime_ = 0, hunMillTime_ = 0, tenMillTime_ = 0;
};

}  // namespace tallivar
