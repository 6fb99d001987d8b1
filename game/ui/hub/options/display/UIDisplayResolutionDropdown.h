#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/ui/hub/options/display/DisplayResolution.h"

namespace tallivar {

class Dropdown;

// Fills a drop-down with the screen's resolutions each time it is enabled. The one that the player picks is applied and saved.
class UIDisplayResolutionDropdown final : public Component {
public:
    // Without one, the drop-down beside it.
    Ref<Dropdown> dropdown;
    bool includeOtherSupportedResolutions = true;
    // Each filling also sets the screen to what the drop-down then shows.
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
