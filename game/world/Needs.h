// Functions that the square needs from its screens. Those for a run are in battle/Needs.h. Each function is defined beside its screen.
#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Opens the square's view for a hero. `SetSquareViewHero` only has an effect while that view is the current one.
void ShowSquareView(CharacterTotalController* hero);
void SetSquareViewHero(CharacterTotalController* hero);

void OpenLevelChoiceWindow();
void OpenTalentChoiceWindow();

// Hides the talk boxes and choices near this place.
void HideTalkBoxesNear(Vec3 place, float radius);

}  // namespace tallivar
