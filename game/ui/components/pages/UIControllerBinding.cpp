/*
 * Compares the selected page with the two lists and applies the result to the target object.
 * ShowPage makes the decision, and the mode then chooses between activating the object, fading it
 * and only setting whether it is interactable. Fading ends in Unlock too, so both of these modes
 * share the same code for the Group and the control.
 */
#include "game/ui/components/pages/UIControllerBinding.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Group.h"

namespace tallivar {

void UIControllerBinding::Describe(Fields<UIControllerBinding>& f) {
    f.Base<PageBinding>();
    f("includePages", &UIControllerBinding::includePages);
    f("excludePages", &UIControllerBinding::excludePages);
    f("mode", &UIControllerBinding::mode);
    f("target", &UIControllerBinding::target);
    f("matchAlpha", &UIControllerBinding::matchAlpha);
    f("unmatchAlpha", &UIControllerBinding::unmatchAlpha);
    f("setBlocksRaycasts", &UIControllerBinding::setBlocksRaycasts);
    f("setInteractable", &UIControllerBinding::setInteractable);
    f("interactableWhenMatch", &UIControllerBinding::interactableWhenMatch);
    f("interactableWhenUnmatch", &UIControllerBinding::interactableWhenUnmatch);
}
REGISTER(UIControllerBinding);

void UIControllerBinding::ShowPage(std::string_view pageName, Arrival arrival) {
    const auto isAmong = [&](const std::vector<std::string>& pages) { return std::ranges::find(pages, pageName) != pages.end(); };
    // Exclusion wins: if "a" and "b" are included and "b" is excluded, only "a" matches. The empty
    // name of a controller without pages doesn't match, even if a list contains an empty entry.
    const bool match = !pageName.empty() && isAmong(includePages) && !isAmong(excludePages);
    SceneObject& object = target ? *target : GetObject();
    switch (mode) {
        case BindingMode::SetActive: return object.SetActive(match);
        case BindingMode::CanvasGroupAlpha: return Fade(object, match);
        case BindingMode::InteractableOnly: return Unlock(object, match ? interactableWhenMatch : interactableWhenUnmatch);
    }
}

void UIControllerBinding::Fade(SceneObject& object, bool match) const {
    Group& group = object.GetOrAdd<Group>();
    group.SetAlpha(match ? matchAlpha : unmatchAlpha);
    if (setBlocksRaycasts) group.SetBlocks(match);
    // Fading passes on the match itself, so `interactableWhenMatch` and `interactableWhenUnmatch`
    // have no effect in this mode.
    Unlock(object, match);
}

void UIControllerBinding::Unlock(SceneObject& object, bool interactable) const {
    // A missing Group isn't added here. `setInteractable` only concerns the Group; the control
    // below is set regardless of it.
    if (Group* group = object.Get<Group>(); group && setInteractable) group->SetInteractable(interactable);
    if (Selectable* control = object.Get<Selectable>()) control->SetInteractable(interactable);
}

}  // namespace tallivar
