#pragma once

namespace tallivar {

class BattleSession;

// Makes the hero leave the room. Disables input, skills, reward windows and damage, and pulls everything that lies in the room to the exit.
// Posts "ON_TELEPORT_OUT_END" at the end.
void TeleportHeroOut(BattleSession& session);
// Makes the hero appear in the next room.
void TeleportHeroIn();
// Enables the hero's input, the reward windows, and damage to the hero again, which `TeleportHeroOut` has disabled.
void ReleaseHeroAfterTeleport(BattleSession& session);

}  // namespace tallivar
