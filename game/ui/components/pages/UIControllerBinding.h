#pragma once

#include <string>
#include <vector>

#include "game/ui/components/pages/PageBinding.h"

namespace tallivar {

enum class BindingMode { SetActive, CanvasGroupAlpha, InteractableOnly };
ENUM_NAMES(BindingMode, SetActive, CanvasGroupAlpha, InteractableOnly);

// Shows, fades or unlocks an object on some pages. It goes on listening while it is off, so it can bring its own object back.
class UIControllerBinding final : public PageBinding {
public:
    // It matches on the pages that are included and not excluded.
    std::vector<std::string> includePages, excludePages;
    BindingMode mode = BindingMode::SetActive;
    Ref<SceneObject> target;  // its own, if none is named

    // For the target's Group, which fading adds if need be, and its control
    float matchAlpha = 1, unmatchAlpha = 0;
    bool setBlocksRaycasts = true, setInteractable = true;
    bool interactableWhenMatch = true, interactableWhenUnmatch = false;

    void OnCreated() override { Listen(); }
    void OnDisabled() override {}
    static void Describe(Fields<UIControllerBinding>& f);

private:
    void ShowPage(std::string_view pageName, Arrival arrival) override;
    void Fade(SceneObject& object, bool match) const;
    void Unlock(SceneObject& object, bool interactable) const;
};

}  // namespace tallivar
