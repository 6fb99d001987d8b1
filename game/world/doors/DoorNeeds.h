#pragma once

namespace tallivar {

// What levels with doors ask of the screens: the overlay that says that something is loading.
void ShowLoadingOverlay(bool shown);

}  // namespace tallivar
