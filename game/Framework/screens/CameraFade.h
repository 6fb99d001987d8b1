#pragma once

#include <functional>

#include "engine/tween/Tween.h"
#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

// A black curtain in front of everything: `Visitor::CameraFade()`.
class CameraFade : public KeshComponent {
public:
    // Fade the curtain out or in. Each fade starts fully dark or fully clear, and replaces a running one, whose callback isn't called any
    // more
    void DarkToLight(float seconds, std::function<void()> complete = {}) { Play(false, seconds, std::move(complete)); }
    void LightToDark(float seconds, std::function<void()> complete = {}) { Play(true, seconds, std::move(complete)); }
    // Stops the fade where it is, without calling its callback.
    void StopEffect() { fade_.Kill(); }
    void ShowTarget(bool show) { SetActive(show); }

    bool IsBusy() const { return !fade_.Done(); }
    // True from the start of `LightToDark` to the start of `DarkToLight`, so also while the screen stays black between the two.
    bool IsShow() const { return isShow_; }

private:
    void OnInitialize() override { SetActive(false); }
    void Play(bool toDark, float seconds, std::function<void()> complete);
    void OnFaded();

    Tween fade_;
    std::function<void()> complete_;
    bool isShow_ = false;
};

}  // namespace tallivar
