#pragma once

#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Event.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

class Picture;

// The lamps of the loading view, which light up one by one.
class LoadingProcess : public Component {
public:
    // From 0 to 1. A lamp is lit once its whole share is done.
    void UpdateProgress(float progress);
    void ResetProcess() { UpdateProgress(0); }
    // At each update that reaches 1.
    Event<> OnLoadFinish;

    std::vector<Ref<Picture>> processImages;
    Colour empty, fill;
    // Changes of scene report 1 only when the view is gone already, and the last lamp would never be seen lit.
    float allLitAt = 1;

    void OnCreated() override { ResetProcess(); }
    static void Describe(Fields<LoadingProcess>& f);
};

// A bar that grows towards a target, in real time, until it is as wide as its template has it.
class StartGameProcess : public RectComponent {
public:
    // What is shown, from 0 to 1
    float RealProcess() const { return realProcess_; }
    void ResetProcess() { SetRealProcess(0); }
    Event<> OnLoadFinish;

    // Where it goes, and how much of the whole a second. Adding answers the new target, which is at most 1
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
