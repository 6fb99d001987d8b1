/*
 * Switches screen effects on for a limited time and, checking once a frame, off again when their
 * end time has come.
 */
#include "game/presentation/screen/GlobalVolume.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {

REGISTER(GlobalVolume);

void GlobalVolume::Open(ScreenPass& pass, float duration) {
    // An older entry for the same pass would otherwise end it at the earlier time.
    std::erase_if(opened_, [&](const Opened& opened) { return opened.pass == &pass; });
    opened_.push_back({pass, Time::Now() + duration});
    pass.SetEnabled(true);
}

void GlobalVolume::OnFrame() {
    std::erase_if(opened_, [](const Opened& opened) {
        if (opened.endTime > Time::Now() + Time::tolerance) return false;
        if (opened.pass) opened.pass->SetEnabled(false);
        return true;
    });
}

}  // namespace tallivar
