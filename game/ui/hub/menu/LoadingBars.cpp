#include "game/ui/hub/menu/LoadingBars.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Picture.h"

namespace tallivar {

void LoadingProcess::UpdateProgress(float progress) {
    const int count = static_cast<int>(processImages.size()), lit = FloorToInt(count * (progress / allLitAt));
    for (int i = 0; i < count; ++i) {
        if (processImages[i]) processImages[i]->SetColour(i < lit ? fill : empty);
    }
    if (progress >= 1) OnLoadFinish.Raise();
}

void LoadingProcess::Describe(Fields<LoadingProcess>& f) {
    f("processImages", &LoadingProcess::processImages);
    f("allLitAt", &LoadingProcess::allLitAt);
    f("empty", &LoadingProcess::empty);
    f("fill", &LoadingProcess::fill);
    f("OnLoadFinish", &LoadingProcess::OnLoadFinish);
}
REGISTER(LoadingProcess);

void StartGameProcess::SetTargetProcess(float target, float newSpeed) {
    targetProcess = target;
    speed = newSpeed;
}

float StartGameProcess::AddTargetProcess(float addProcess, float newSpeed) {
    SetTargetProcess(std::min(targetProcess + addProcess, 1.f), newSpeed);
    return targetProcess;
}

void StartGameProcess::OnCreated() {
    defaultSize_ = GetRect().SizeDelta();
    GetRect().SetSizeDelta({0, defaultSize_.y});
}

void StartGameProcess::OnFrame() {
    if (realProcess_ < targetProcess) SetRealProcess(std::min(targetProcess, realProcess_ + Time::UnscaledDelta() * speed));
}

// Compares exactly, so that the bar is completed even if the last step is very small.
void StartGameProcess::SetRealProcess(float process) {
    if (std::exchange(realProcess_, Clamp01(process)) == Clamp01(process)) return;
    GetRect().SetSizeDelta({realProcess_ * defaultSize_.x, defaultSize_.y});
    if (realProcess_ >= 1) OnLoadFinish.Raise();
}

void StartGameProcess::Describe(Fields<StartGameProcess>& f) {
    f("targetProcess", &StartGameProcess::targetProcess);
    f("speed", &StartGameProcess::speed);
    f("OnLoadFinish", &StartGameProcess::OnLoadFinish);
}
REGISTER(StartGameProcess);

}  // namespace tallivar
