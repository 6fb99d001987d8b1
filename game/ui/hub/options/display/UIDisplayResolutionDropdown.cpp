#include "game/ui/hub/options/display/UIDisplayResolutionDropdown.h"

#include <algorithm>

#include "engine/core/Screen.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Dropdown.h"

namespace tallivar {

void UIDisplayResolutionDropdown::Describe(Fields<UIDisplayResolutionDropdown>& f) {
    f("dropdown", &UIDisplayResolutionDropdown::dropdown);
    f("includeOtherSupportedResolutions", &UIDisplayResolutionDropdown::includeOtherSupportedResolutions);
    f("applySavedOrBestResolutionOnEnable", &UIDisplayResolutionDropdown::applySavedOrBestResolutionOnEnable);
}
REGISTER(UIDisplayResolutionDropdown);

void UIDisplayResolutionDropdown::OnEnabled() {
    if (!dropdown) dropdown = Get<Dropdown>();
    if (dropdown) dropdown->changed.Add(this, &UIDisplayResolutionDropdown::OnPicked);
    The<Screen>().onResized.Add(this, &UIDisplayResolutionDropdown::RebuildOptions);
    RebuildOptions();
    if (applySavedOrBestResolutionOnEnable && dropdown && !resolutionOptions_.empty()) {
        ApplyResolution(GetSavedOrBestOption(resolutionOptions_, The<Screen>().Size()));
    }
}

void UIDisplayResolutionDropdown::OnDisabled() {
    if (dropdown) dropdown->changed.Remove(this, &UIDisplayResolutionDropdown::OnPicked);
    The<Screen>().onResized.Remove(this, &UIDisplayResolutionDropdown::RebuildOptions);
}

void UIDisplayResolutionDropdown::RebuildOptions() {
    const ScreenResolutions screen = ScreenResolutions::Now();
    resolutionOptions_ = BuildResolutionOptions(screen, includeOtherSupportedResolutions);
    if (resolutionOptions_.empty() || !dropdown) return;

    std::vector<std::string> labels;
    for (const ResolutionOption& option : resolutionOptions_) labels.push_back(option.Label());
    dropdown->SetOptions(std::move(labels));

    const ResolutionOption shown = GetCurrentOption(resolutionOptions_, screen.current);
    dropdown->SetQuietly(std::ranges::find(resolutionOptions_, shown) - resolutionOptions_.begin());
}

void UIDisplayResolutionDropdown::OnPicked(int index) {
    if (index < 0 || index >= std::ssize(resolutionOptions_)) return;
    const ResolutionOption picked = resolutionOptions_[index];
    SavePickedResolution(picked);
    ApplyResolution(picked);
}

}  // namespace tallivar
