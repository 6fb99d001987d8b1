#pragma once

namespace tallivar {

class CharacterTotalController;

// Skills, dodges and states switch a character's hurt bodies off for a while, and on again through this. A state is left after the next
// one was entered, so the call may come too late: the dead don't get their bodies back, nor does a character that has begun to dodge.
void GiveBackHurtBodies(CharacterTotalController& total);
void TakeHurtBodies(CharacterTotalController& total);

// Whether any of its hurt bodies is switched on and not invincible.
bool HasDamageableBody(const CharacterTotalController& total);

}  // namespace tallivar
