#pragma once

namespace tallivar {

class CharacterTotalController;

// Switches a character's hurt bodies back on after a skill, a dodge or a state has switched them off. Does nothing for a dead or a dodging
// character: a state is left after the next one was entered, so the call may come too late.
void GiveBackHurtBodies(CharacterTotalController& total);
void TakeHurtBodies(CharacterTotalController& total);

// True if at least one hurt body of the character is switched on and not invincible.
bool HasDamageableBody(const CharacterTotalController& total);

}  // namespace tallivar
