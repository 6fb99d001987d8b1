// What the start-up and the scene flow ask of folders that are still to come. Each function has a stand-in in NotYet.cpp, and goes with it.
#pragma once

#include "engine/core/time/Routine.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/Visitor.h"

namespace tallivar {

// Platform and account. The game is entered only if the platform reports success
Task<bool> InitializePlatform();
void StartPlayTimeCompliance();
SocialManager* SocialService();
AccountModules* AccountService();

}  // namespace tallivar
