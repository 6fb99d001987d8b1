#pragma once

#include <functional>

#include "engine/tween/Tween.h"
#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

// A black curtain in front of everything: `Visitor::CameraFade()`.
class CameraFade : public KeshComponent {
public:
    // Each starts at its own beginning and replaces a running fade, whose callback isn't called any more
    void DarkToLight(float seconds, std::function<void()> complete = {}) { Play(false, seconds, std::move(complete)); }
    void LightToDark(float seconds, std::function<void()> complete = {}) { Play(true, seconds, std::move(complete)); }
    // Leaves the curtain in its current state, without calling the callback.
    void StopEffect() { fade_.Kill(); }
    void ShowTarget(bool show) { SetActive(show); }

    bool IsBusy() const { return !fade_.Done(); }
    // Whether the curtain is visible, including after the end of a fade.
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
