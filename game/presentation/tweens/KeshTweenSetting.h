#pragma once

#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

enum class IgnoreTimeType { DontChanged, ForceIgnoreTimeScale, ForceDontIgnoreTimeScale };
ENUM_NAMES(IgnoreTimeType, DontChanged, ForceIgnoreTimeScale, ForceDontIgnoreTimeScale);

// A common speed for all tweeners, so that authors can watch them in slow motion.
class KeshTweenSetting : public AssetSingleton<KeshTweenSetting> {
public:
    // Whether `timeScale` and `ignoreTimeType` are ignored.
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
