#pragma once

// The resolutions that the player may choose from, and the one he has chosen.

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

// What a screen says of itself.
struct ScreenResolutions {
    std::vector<Vec2Int> reported;
    Vec2Int current;
    // Then it can show only what it reports; otherwise anything that fits.
    bool isExclusive = false;

    static ScreenResolutions Now();
};

// The usual sizes first, then the screen's other ones; both from large to small.
std::vector<ResolutionOption> BuildResolutionOptions(const ScreenResolutions& screen, bool includeOtherSupported);

// The saved one if it is among them, else the current one if that is, else the first.
ResolutionOption GetSavedOrBestOption(std::span<const ResolutionOption> options, Vec2Int current);

// In the stored display mode. The choice stands in the preferences under these keys.
void ApplyAndSaveResolution(ResolutionOption option);
inline constexpr std::string_view SavedWidthKey = "Game.DisplayResolution.Width", SavedHeightKey = "Game.DisplayResolution.Height";

// Runs before the window is seen. It leaves alone a size from the command line, and a game without a window.
void ApplySavedOrBestResolutionAtStartup();

}  // namespace tallivar
