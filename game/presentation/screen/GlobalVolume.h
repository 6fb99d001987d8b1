#pragma once

#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/presentation/screen/ScreenPasses.h"

namespace tallivar {

// Enables one of the screen effects on its object for a limited time:
//
//     GlobalVolume::OpenVolume<MotionBlur>(0.1f, {.intensity = 0.6f});
class GlobalVolume : public SceneSingleton<GlobalVolume> {
public:
    // Enables a screen effect for `duration` seconds of scaled time. A second call replaces the time and the settings. Does nothing if the
    // scene has no such effect.
    template <std::derived_from<ScreenPass> Pass>
    static void OpenVolume(float duration, const typename Pass::Settings& settings) {
        GlobalVolume* volume = CurrentInstance();
        Pass* pass = volume ? volume->Get<Pass>() : nullptr;
        if (!pass) return;
        pass->settings = settings;
        volume->Open(*pass, duration);
    }

    void OnFrame() override;

private:
    struct Opened {
        Ref<ScreenPass> pass;
        double endTime;
    };

    void Open(ScreenPass& pass, float duration);

    std::vector<Opened> opened_;
};

}  // namespace tallivar
