/*
 * Describes Skip as an operation under that name, and registers the component.
 */
#include "engine/timeline/PlayableDirectorSkip.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void PlayableDirectorSkip::Describe(Fields<PlayableDirectorSkip>& f) { f.Operation("Skip", &PlayableDirectorSkip::Skip); }
REGISTER(PlayableDirectorSkip);

}  // namespace tallivar
