#pragma once

#include <string_view>

#include "game/Framework/boot/Visitor.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

// The sound of water in the menu and on the square. It has its own track, so changes of music or of a room's ambience don't affect it.
class HarbourWater {
public:
    static void KeepSounding(std::string_view audioId) {
        AudioSystem* audio = Visitor::Audio();
        if (audio && !audioId.empty() && !audio->Music().GetTrack(trackName).IsPlaying()) audio->Music().Play(audioId, true, trackName);
    }

    static void Stop() {
        if (AudioSystem* audio = Visitor::Audio()) audio->Music().ClearTrack(trackName);
    }

private:
    static constexpr std::string_view trackName = "HarbourWater";
};

}  // namespace tallivar
