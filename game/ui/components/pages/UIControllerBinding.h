#pragma once

#include <string>
#include <vector>

#include "game/ui/components/pages/PageBinding.h"

namespace tallivar {

enum class BindingMode { SetActive, CanvasGroupAlpha, InteractableOnly };
ENUM_NAMES(BindingMode, SetActive, CanvasGroupAlpha, InteractableOnly);

// Shows, fades or locks an object depending on the selected page of a UIController. It also listens while disabled, so it can activate its
// own object again.
class UIControllerBinding final : public PageBinding {
public:
    // A page matches if it is among `includePages` and not among `excludePages`. If no pages are included, none matches.
    std::vector<std::string> includePages, excludePages;
    BindingMode mode = BindingMode::SetActive;
    Ref<SceneObject> target;  // the object that is shown, faded or locked; by default this one

    // The target's opacity, and whether it can be clicked, for matching pages and for all others. They are set on its Group, which is added
    // for fading if it is missing, and on its control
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
