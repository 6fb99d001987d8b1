#pragma once

namespace tallivar {

class CharacterTotalController;

// GiveBackHurtBodies makes a character vulnerable again after a skill, a dodge or a state has called TakeHurtBodies. It does nothing for a
// dead or a dodging character, because a state that ends may call it only after the death or the dodge has begun.
void GiveBackHurtBodies(CharacterTotalController& total);
void TakeHurtBodies(CharacterTotalController& total);

// Returns whether the character can be hit: at least one of its hurt bodies is enabled and not invincible.
bool HasDamageableBody(const CharacterTotalController& total);

}  // namespace tallivar
