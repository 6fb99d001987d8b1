#pragma once

#include <functional>

#include "engine/tween/Tween.h"
#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

// The curtain before everything: `Visitor::CameraFade()`. It is hidden, fading, or closed.
class CameraFade : public KeshComponent {
public:
    // Each begins at its own end, and takes the place of a fade under way, whose completion never comes
    void DarkToLight(float seconds, std::function<void()> complete = {}) { Play(false, seconds, std::move(complete)); }
    void LightToDark(float seconds, std::function<void()> complete = {}) { Play(true, seconds, std::move(complete)); }
    // Leaves the curtain where it is, without completion.
    void StopEffect() { fade_.Kill(); }
    void ShowTarget(bool show) { SetActive(show); }

    bool IsBusy() const { return !fade_.Done(); }
    // It stays closed when the fade is over.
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
