#pragma once

// Provides the screen resolutions for the options, and stores the chosen one.

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

struct ResolutionOption {
    int Width = 0, Height = 0;

    std::string Label() const;  // "1920x1080"
    bool operator==(const ResolutionOption&) const = default;
};

// The resolutions that a screen reports, and its current one.
struct ScreenResolutions {
    std::vector<Vec2Int> reported;
    Vec2Int current;
    // Whether only the reported resolutions are possible. Otherwise every size that fits is.
    bool isExclusive = false;

    static ScreenResolutions Now();
};

// Returns the common resolutions first, and then the others that the screen reports. Both are sorted from large to small.
std::vector<ResolutionOption> BuildResolutionOptions(const ScreenResolutions& screen, bool includeOtherSupported);

// Returns the current resolution, or the first option if it isn't among them.
ResolutionOption GetCurrentOption(std::span<const ResolutionOption> options, Vec2Int current);
// Returns the resolution that the player has picked, or the current option if it isn't among them.
ResolutionOption GetSavedOrBestOption(std::span<const ResolutionOption> options, Vec2Int current);

// Sets a resolution and keeps the display mode, which the command line may have changed.
void ApplyResolution(ResolutionOption option);
// Sets the resolution that the player has picked, or the display's own until then, and the display mode from the settings.
void ApplySavedOrBestResolution();
// Called before the window is visible. Does nothing if the size was set on the command line, or if the game has no window.
void ApplySavedOrBestResolutionAtStartup();

// Saves the player's pick in the preferences under these keys. Nothing else may be saved there, because another display has another size.
void SavePickedResolution(ResolutionOption option);
inline constexpr std::string_view SavedWidthKey = "Game.DisplayResolution.Width", SavedHeightKey = "Game.DisplayResolution.Height",
                                  SavedIsPickedKey = "Game.DisplayResolution.IsPicked";

}  // namespace tallivar
