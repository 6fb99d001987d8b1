#pragma once

#include <vector>

#include "game/Framework/boot/SceneSingleton.h"
#include "game/presentation/screen/ScreenPasses.h"

namespace tallivar {

// Switches the screen passes beside it on for a time:
//
//     GlobalVolume::OpenVolume<MotionBlur>(0.1f, {.intensity = 0.6f});
class GlobalVolume : public SceneSingleton<GlobalVolume> {
public:
    // For seconds of scaled time; a second call replaces the time and the settings. Nothing happens in a scene without such a pass.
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
