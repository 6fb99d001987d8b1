#pragma once

#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Event.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

class Picture;

// The lamps of the loading view, which are lit one after the other.
class LoadingProcess : public Component {
public:
    // Sets the progress from 0 to 1. A lamp is lit when its share is completed.
    void UpdateProgress(float progress);
    void ResetProcess() { UpdateProgress(0); }
    // Raised at each update with a progress of 1.
    Event<> OnLoadFinish;

    std::vector<Ref<Picture>> processImages;
    Colour empty, fill;
    // The progress at which all lamps are lit. Scene changes only report 1 after the view has disappeared, so the last lamp would never be
    // lit in time.
    float allLitAt = 1;

    void OnCreated() override { ResetProcess(); }
    static void Describe(Fields<LoadingProcess>& f);
};

// A bar that grows towards a target in unscaled time. At 1 it has the width from its template.
class StartGameProcess : public RectComponent {
public:
    // How much of the bar is filled, from 0 to 1. It grows towards `targetProcess`
    float RealProcess() const { return realProcess_; }
    void ResetProcess() { SetRealProcess(0); }
    Event<> OnLoadFinish;

    // Set the target, and the speed as a share of the whole bar per second. `AddTargetProcess` returns the new target, which is at most 1
    void SetTargetProcess(float target, float newSpeed);
    float AddTargetProcess(float addProcess, float newSpeed);
    float targetProcess = 0, speed = 0;

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Fields<StartGameProcess>& f);

private:
    void SetRealProcess(float process);

    Vec2 defaultSize_;
    float realProcess_ = 0;
};

}  // namespace tallivar
