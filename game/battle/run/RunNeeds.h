#pragma once

// What the run asks of parts of play that are still to come. Their stand-ins are in app/NotYetRun.cpp, and never answer inside the
// call. Whoever brings the real thing deletes both and joins the callers.

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// Drinks
void ApplyDrinkBuff(CharacterTotalController& hero);
void AddDrinkPlayTime(float seconds);

}  // namespace tallivar
