/*
 * Supplies the tutorial's room from the plan in the global settings, whatever the current session
 * holds, and passes the prologue on to the tutorial's script.
 */
#include "game/world/rooms/TutorialsMapInitter.h"

#include "engine/core/fields/Fields.h"
#include "game/config/settings/GlobalDefine.h"

namespace tallivar {

Task<> TutorialsMapInitter::Prologue() { return PlayTutorialPrologue(); }

int TutorialsMapInitter::RoomPlanId() const { return GlobalDefine::Instance()->TutorialsPlanID; }

REGISTER(TutorialsMapInitter);

}  // namespace tallivar
