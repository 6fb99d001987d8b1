/*
 * Searches the voices in the scenes for one that plays the named sound.
 */
#include "tests/screens/hands/Sounds.h"

#include <algorithm>

#include "engine/audio/Voice.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {

bool IsHeard(std::string_view sound) {
    // The sound is asked for its name only if the voice is playing.
    return std::ranges::any_of(Scenes::FindAll<Voice>(),
                               [&](const Voice* voice) { return voice->IsPlaying() && voice->GetSound()->Name() == sound; });
}

}  // namespace tallivar
