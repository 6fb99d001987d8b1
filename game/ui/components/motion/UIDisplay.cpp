/*
 * Shows, hides, flashes and shakes widgets of the HUD. `ShowUI` and `HideUI` pass a real change of
 * `isShow` to the hooks, which lead to `ClipDisplay::Display` for the group and the clip.
 * `TwinklableUI` and `ShakableUI` stand apart from this and ignore `isShow`.
 */
#include "game/ui/components/motion/UIDisplay.h"

#include "engine/core/fields/Fields.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/drawing/Group.h"
#include "game/common/SceneObjects.h"
#include "game/presentation/clips/AnimationController.h"

namespace tallivar {

void UIDisplayBase::Describe(Fields<UIDisplayBase>& f) {
    f("isShow", &UIDisplayBase::isShow);
    f.Operation("ShowUI", &UIDisplayBase::ShowUI);
    f.Operation("HideUI", &UIDisplayBase::HideUI);
}

void UIDisplayBase::ShowUI() {
    // The new state is stored before the hook runs, and a repeated call ends here. As `isShow`
    // starts as true, `ShowUI` does nothing on a new widget until it has been hidden.
    if (!std::exchange(isShow, true)) OnShowUI();
}

void UIDisplayBase::HideUI() {
    if (std::exchange(isShow, false)) OnHideUI();
}

void ClipDisplay::Describe(Fields<ClipDisplay>& f) {
    f.Base<UIDisplayBase>();
    f("animationController", &ClipDisplay::animationController);
}

void ClipDisplay::Display(bool shown) {
    DisplayGroup(Get<Group>(), shown);
    // Without a clip player, the change of the group is all that happens.
    if (animationController) animationController->Play(shown ? 1 : 0);
}

void UIDisplay::Describe(Fields<UIDisplay>& f) {
    f.Base<ClipDisplay>();
    f("otherUIType", &UIDisplay::otherUIType);
}
REGISTER(UIDisplay);

void JointInputUI::Describe(Fields<JointInputUI>& f) {
    f.Base<ClipDisplay>();
    f("jointType", &JointInputUI::jointType);
}
REGISTER(JointInputUI);

void TwinklableUI::Describe(Fields<TwinklableUI>& f) {
    f("uiType", &TwinklableUI::uiType);
    f("canvasGroup", &TwinklableUI::canvasGroup);
    f.Operation("SetAlpha", &TwinklableUI::SetAlpha);
}
REGISTER(TwinklableUI);

void TwinklableUI::SetAlpha(float alpha) {
    if (canvasGroup) canvasGroup->SetAlpha(alpha);
}

void ShakableUI::Describe(Fields<ShakableUI>& f) {
    f("uiType", &ShakableUI::uiType);
    f.Operation("Shake", &ShakableUI::Shake);
}
REGISTER(ShakableUI);

// Ends a running shake first, which restores the position. Otherwise a series of hits would move the widget away from its place.
void ShakableUI::Shake(float duration) {
    constexpr Vec3 strength{10, 10, 0};
    constexpr float swingsASecond = 10;
    shake_.Kill(true);
    // The namespace is needed, because inside the class the plain name `Shake` finds this method
    // and hides the free function.
    shake_ = tallivar::Shake(GetObject(), Jolted::Position, strength, duration, swingsASecond);
}

}  // namespace tallivar
