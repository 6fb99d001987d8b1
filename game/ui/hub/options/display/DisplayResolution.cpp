#include "game/ui/hub/options/display/DisplayResolution.h"

#include <algorithm>
#include <tuple>

#include "engine/core/BeforeFirstScene.h"
#include "engine/core/Screen.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/text/Format.h"
#include "game/state/settings/LocalSettings.h"

namespace tallivar {
namespace {

constexpr ResolutionOption preferredResolutions[] = {{3840, 2160}, {2560, 1440}, {1920, 1080}, {1600, 900}, {1366, 768}, {1280, 800}};

const BeforeFirstScene sizingTheWindow(ApplySavedOrBestResolutionAtStartup);

bool Contains(std::span<const ResolutionOption> options, ResolutionOption option) {
    return std::ranges::find(options, option) != options.end();
}

std::vector<ResolutionOption> SupportedFromLargeToSmall(const ScreenResolutions& screen) {
    std::vector<ResolutionOption> supported;
    const auto add = [&](Vec2Int size) {
        if (size.x > 0 && size.y > 0 && !Contains(supported, {size.x, size.y})) supported.push_back({size.x, size.y});
    };
    std::ranges::for_each(screen.reported, add);
    add(screen.current);
    std::ranges::sort(supported, std::greater(), [](ResolutionOption o) { return std::tuple(o.Width * o.Height, o.Width); });
    return supported;
}

// Earlier versions also saved the size of the first display, which nobody had picked. A full screen would be blurred by it on another
// display, but a window isn't.
bool CountsAsPicked() { return The<Preferences>().Has(SavedIsPickedKey) || !LocalSettings::GetDisplayFullScreenPreference(); }

}  // namespace

std::string ResolutionOption::Label() const { return Format("{0}x{1}", Width, Height); }

ScreenResolutions ScreenResolutions::Now() {
    const Screen& screen = The<Screen>();
    return {screen.Resolutions(), screen.Resolution(), screen.Mode() == WindowMode::ExclusiveFullScreen};
}

std::vector<ResolutionOption> BuildResolutionOptions(const ScreenResolutions& screen, bool includeOtherSupported) {
    std::vector<ResolutionOption> options, others = SupportedFromLargeToSmall(screen);
    if (others.empty()) return options;

    const ResolutionOption largest = others.front();
    for (const ResolutionOption preferred : preferredResolutions) {
        const bool isSupported = std::erase(others, preferred) > 0;
        const bool fits = preferred.Width <= largest.Width && preferred.Height <= largest.Height;
        if (isSupported || (fits && !screen.isExclusive)) options.push_back(preferred);
    }
    if (includeOtherSupported) options.insert(options.end(), others.begin(), others.end());
    return options;
}

ResolutionOption GetCurrentOption(std::span<const ResolutionOption> options, Vec2Int current) {
    const ResolutionOption shown{current.x, current.y};
    return options.empty() || Contains(options, shown) ? shown : options.front();
}

ResolutionOption GetSavedOrBestOption(std::span<const ResolutionOption> options, Vec2Int current) {
    const ResolutionOption saved{The<Preferences>().Int(SavedWidthKey), The<Preferences>().Int(SavedHeightKey)};
    return CountsAsPicked() && Contains(options, saved) ? saved : GetCurrentOption(options, current);
}

void ApplyResolution(ResolutionOption option) { The<Screen>().SetResolution({option.Width, option.Height}, The<Screen>().Mode()); }

void ApplySavedOrBestResolution() {
    ScreenResolutions screen = ScreenResolutions::Now();
    screen.current = The<Screen>().DisplaySize();
    const std::vector<ResolutionOption> options = BuildResolutionOptions(screen, true);
    if (options.empty()) return;
    const ResolutionOption option = GetSavedOrBestOption(options, screen.current);
    LocalSettings::ApplyDisplayMode(LocalSettings::GetDisplayModePreference(), option.Width, option.Height);
}

void ApplySavedOrBestResolutionAtStartup() {
    if (!The<Screen>().SizeIsPrescribed()) ApplySavedOrBestResolution();
}

void SavePickedResolution(ResolutionOption option) {
    Preferences& preferences = The<Preferences>();
    preferences.Set(SavedWidthKey, option.Width);
    preferences.Set(SavedHeightKey, option.Height);
    preferences.Set(SavedIsPickedKey, 1);
    preferences.Save();
}

}  // namespace tallivar
