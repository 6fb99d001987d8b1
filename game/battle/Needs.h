// What play (battle, world, meta, services) asks of the screens. Each function is defined beside its screen.
#pragma once

namespace tallivar {

class Walker;

// The loading bar, from 0 to 1. Both count only while the loading view is the current one.
void ResetLoadingBar();
void SetLoadingBar(float target);

// Tells the player that something went wrong while a scene was loading.
void ShowRoadFailure();

// The square's view. Another hero counts only while that view is the current one.
void ShowSquareView(Walker* hero);
void SetSquareViewHero(Walker* hero);

}  // namespace tallivar
