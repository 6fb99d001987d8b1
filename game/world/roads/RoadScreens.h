// What the roads ask of the screens. Each function is defined where its screen is.
#pragma once

#include "game/state/Neighbours.h"

namespace tallivar {

// The loading bar, from 0 to 1. Both count only while the loading view is the current one.
void ResetLoadingBar();
inline void SetLoadingBar(float target) { SetLoadingBarTarget(target, 1); }

// Tells the player that something went wrong on the way.
void ShowRoadFailure();

}  // namespace tallivar
