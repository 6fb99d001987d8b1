#pragma once

#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

enum class IgnoreTimeType { DontChanged, ForceIgnoreTimeScale, ForceDontIgnoreTimeScale };
ENUM_NAMES(IgnoreTimeType, DontChanged, ForceIgnoreTimeScale, ForceDontIgnoreTimeScale);

// A hand on the clock of all tweeners at once, to watch them slowly.
class KeshTweenSetting : public AssetSingleton<KeshTweenSetting> {
public:
    // While this is set the rest has no effect.
    bool justEnableOnEditor = true;
    float timeScale = 1;
    IgnoreTimeType ignoreTimeType = IgnoreTimeType::DontChanged;

    static void Describe(Fields<KeshTweenSetting>& f) {
        f("justEnableOnEditor", &KeshTweenSetting::justEnableOnEditor);
        f("timeScale", &KeshTweenSetting::timeScale);
        f("ignoreTimeType", &KeshTweenSetting::ignoreTimeType);
    }
};

}  // namespace tallivar
