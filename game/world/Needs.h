// Functions that the square needs from its screens. Those for a run are in battle/Needs.h. Each function is defined beside its screen.
#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Show the square's screen for the hero that the player controls, and change that hero while the screen is shown
void ShowSquareView(CharacterTotalController* hero);
void SetSquareViewHero(CharacterTotalController* hero);

void OpenLevelChoiceWindow();
void OpenTalentChoiceWindow();

// Hides the talk boxes and choices near this place.
void HideTalkBoxesNear(Vec3 place, float radius);

}  // namespace tallivar
