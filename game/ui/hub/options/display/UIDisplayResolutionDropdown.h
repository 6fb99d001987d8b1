#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/ui/hub/options/display/DisplayResolution.h"

namespace tallivar {

class Dropdown;

// Fills a drop-down with the screen's resolutions, and shows the current one. The player's choice is applied and saved.
class UIDisplayResolutionDropdown final : public Component {
public:
    // The drop-down to fill, by default the one on the same object.
    Ref<Dropdown> dropdown;
    bool includeOtherSupportedResolutions = true;
    // Whether the saved resolution is applied when the drop-down is enabled.
    bool applySavedOrBestResolutionOnEnable = true;

    void RebuildOptions();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<UIDisplayResolutionDropdown>& f);

private:
    void OnPicked(int index);

    std::vector<ResolutionOption> resolutionOptions_;
};

}  // namespace tallivar
