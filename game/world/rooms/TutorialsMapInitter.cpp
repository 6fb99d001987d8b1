#include "game/world/rooms/TutorialsMapInitter.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

Task<> TutorialsMapInitter::Prologue() { return PlayTutorialPrologue(); }

REGISTER(TutorialsMapInitter);

}  // namespace tallivar
