#pragma once

#include <string>

#include "engine/core/Object.h"
#include "engine/core/fields/Fields.h"
#include "game/common/Marks.h"

namespace tallivar {

// A sound that a projectile plays when it is fired.
struct ReleaseAudioParam {
    std::string audioName;
    bool isLoop = false;

    static void Describe(Fields<ReleaseAudioParam>& f) {
        f("audioName", &ReleaseAudioParam::audioName).Mark(AudioId);
        f("isLoop", &ReleaseAudioParam::isLoop);
    }
};

}  // namespace tallivar
