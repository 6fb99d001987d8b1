/*
 * Plays the sound with the id in `clickAudioId`, on a click or through the "Play" operation.
 */
#include "game/ui/components/motion/PlayAudioOnClick.h"

#include "engine/core/fields/Fields.h"
#include "game/common/Marks.h"
#include "game/common/text/Text.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

void PlayAudioOnClick::Describe(Fields<PlayAudioOnClick>& f) {
    f("clickAudioId", &PlayAudioOnClick::clickAudioId).Mark(AudioId);
    f.Operation("Play", &PlayAudioOnClick::Play);
}
REGISTER(PlayAudioOnClick);

void PlayAudioOnClick::Play() {
    // An id of nothing but spaces counts as none.
    if (!Trimmed(clickAudioId).empty()) PlaySound(clickAudioId);
}

}  // namespace tallivar
