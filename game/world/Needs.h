// What the square asks of its screens; a run has battle/Needs.h. Each function is defined beside its screen.
#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class CharacterTotalController;

// Makes the square's view the current one. Another hero counts only while it is.
void ShowSquareView(CharacterTotalController* hero);
void SetSquareViewHero(CharacterTotalController* hero);

void OpenLevelChoiceWindow();
void OpenTalentChoiceWindow();

// The lines and choices that hang over anybody so near.
void HideTalkBoxesNear(Vec3 place, float radius);

}  // namespace tallivar
