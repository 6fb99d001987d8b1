/*
 * Implements the inventory buttons and the one marker that they share. A click runs the button's
 * own onClick and then moves the marker to the button, with that button's sprite, offset and
 * rotation. The marker remembers its target, so a button can tell whether it is the marked one
 * before it hides it. The derived buttons add the icon, the level and the lit line of a slot.
 */
#include "game/ui/battle/inventory/SelectButtons.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/SceneObjects.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

REGISTER(SelectIcon);

void SelectIcon::Focus(SceneObject& target, Vec3 offset, Quat rotation) {
    target_ = target;
    Need<Picture>().SetEnabled(true);
    GetObject().SetRotation(rotation);
    // Takes the position once and doesn't follow the target, so the layout must be final before
    // this call.
    GetObject().SetPosition(target.Position() + offset);
}

void SelectIcon::ChangeIcon(AssetRef<Sprite> sprite) { ReplaceSprite(Need<Picture>(), std::move(sprite)); }

void SelectIcon::Hide() {
    // Clearing the target makes TargetTransform return null, which is how DisSelect sees that no
    // button is marked.
    target_ = nullptr;
    Need<Picture>().SetEnabled(false);
}

void SelectButtonBase::Describe(Fields<SelectButtonBase>& f) {
    f("selectSprite", &SelectButtonBase::selectSprite);
    f("selectOffset", &SelectButtonBase::selectOffset);
    f("selectRotation", &SelectButtonBase::selectRotation);
}

Button& SelectButtonBase::But() const { return Need<Button>(); }

void SelectButtonBase::OnCreated() { But().clicked.Add(this, &SelectButtonBase::ClickButton); }

void SelectButtonBase::ClickButton() {
    if (onClick) onClick();
    Select();
}

void SelectButtonBase::Select() {
    SelectIcon* marker = SelectIcon::CurrentInstance();
    // In a scene without a marker, the click still runs onClick and only the marking is left out.
    if (!marker) return;
    if (selectSprite) marker->ChangeIcon(selectSprite);
    marker->Focus(GetObject(), selectOffset, selectRotation);
}

void SelectButtonBase::DisSelect() const {
    // Compares the target first, so that a button doesn't hide a marker that has already moved to
    // another one.
    if (SelectIcon* marker = SelectIcon::CurrentInstance(); marker && marker->TargetTransform() == &GetObject()) marker->Hide();
}

void ExtraEnhanceButton::Describe(Fields<ExtraEnhanceButton>& f) {
    f.Base<SelectButtonBase>();
    f("Icon", &ExtraEnhanceButton::Icon);
    f("txtNum", &ExtraEnhanceButton::txtNum);
}
REGISTER(ExtraEnhanceButton);

void ExtraEnhanceButton::InitIcon(AssetRef<Sprite> sprite) {
    // Reads the sprite before it is moved. Without one the whole icon object is switched off.
    Icon->GetObject().SetActive(static_cast<bool>(sprite));
    Icon->SetSprite(std::move(sprite));
}

void ExtraEnhanceButton::InitLv(int lv) {
    // Levels 0 and 1 hide the number, and from level 2 on it is shown.
    txtNum->GetObject().SetActive(lv > 1);
    SetText(txtNum, "{0}", lv);
}

void SeriesEnhanceButton::Describe(Fields<SeriesEnhanceButton>& f) {
    f.Base<ExtraEnhanceButton>();
    f("enhanceSlotType", &SeriesEnhanceButton::enhanceSlotType);
    f("targetLineImage", &SeriesEnhanceButton::targetLineImage);
    f("enableSprite", &SeriesEnhanceButton::enableSprite);
    f("disableSprite", &SeriesEnhanceButton::disableSprite);
}
REGISTER(SeriesEnhanceButton);

void SeriesEnhanceButton::EnableEnhance(AssetRef<Sprite> sprite, int lv) {
    InitIcon(std::move(sprite));
    InitLv(lv);
    if (targetLineImage) targetLineImage->SetSprite(enableSprite);
}

void SeriesEnhanceButton::DisableEnhance() {
    InitIcon(nullptr);
    InitLv(0);
    // The line picture is optional, so a slot without one just loses its icon and level.
    if (targetLineImage) targetLineImage->SetSprite(disableSprite);
}

}  // namespace tallivar
