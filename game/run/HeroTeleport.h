#pragma once

namespace tallivar {

class BattleSession;

// The hero leaves the room: no input, no skill, no reward window and no harm from here on, and what lies in the room streams to the
// exit. It ends with "ON_TELEPORT_OUT_END".
void TeleportHeroOut(BattleSession& session);
// The hero appears in the next room.
void TeleportHeroIn();
// Undoes what leaving has switched off.
void ReleaseHeroAfterTeleport(BattleSession& session);

}  // namespace tallivar
