/*
 * Fills two kinds of choice widgets that can be used again for another offer. The reward card
 * takes its click callback in `Refresh` and replaces the previous one, while the series form
 * leaves the click handlers to its user and only removes them in `ClearInfo`. Selecting a card
 * changes its scale, and the earlier scale is kept until it is deselected.
 */
#include "game/spare/ui/battle/inventory/ChoiceForms.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/SceneObjects.h"
#include "game/spare/battle/buffs/enhancements/EnhanceSeriesTemplate.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/components/words/LocalizationLabel.h"

namespace tallivar {

void ComBossRewardChoice::Describe(Fields<ComBossRewardChoice>& f) {
    f("comEnhanceDes", &ComBossRewardChoice::comEnhanceDes);
    f("txtEquiped", &ComBossRewardChoice::txtEquiped);
    f("button", &ComBossRewardChoice::button);
    f("selectScale", &ComBossRewardChoice::selectScale);
}
REGISTER(ComBossRewardChoice);

void ComBossRewardChoice::Refresh(std::shared_ptr<BaseEnhanceTemplate> offer, std::function<void(ComBossRewardChoice&)> onClick) {
    enhance = std::move(offer);
    comEnhanceDes->Refresh(enhance);
    // The owned level is read from the description, so the description has to be refreshed with
    // the new offer first.
    txtEquiped->SetActive(comEnhanceDes->OwnedLevel() > 0);
    // Without this, a card that is refreshed twice would call both callbacks on one click. An
    // empty `onClick` leaves the card without a handler of its own.
    button->clicked.RemoveAllOf(this);
    if (onClick) button->clicked.Add(this, [this, onClick] { onClick(*this); });
}

void ComBossRewardChoice::OnSelect() {
    // Saved only on the first of several selections, since a second one would otherwise save the
    // enlarged scale. A card at 0.9 goes to `selectScale` and returns to 0.9, however often it was
    // selected.
    if (!scaleBefore_) scaleBefore_ = GetObject().LocalScale();
    GetObject().SetLocalScale(selectScale);
}

void ComBossRewardChoice::DeSelect() {
    // The saved scale is cleared as it is restored, so a second call does nothing.
    if (scaleBefore_) GetObject().SetLocalScale(*std::exchange(scaleBefore_, std::nullopt));
}

void SeriesChoiceForm::Describe(Fields<SeriesChoiceForm>& f) {
    f("image_Icon", &SeriesChoiceForm::image_Icon);
    f("local_Name", &SeriesChoiceForm::local_Name);
    f("local_VoiceOver", &SeriesChoiceForm::local_VoiceOver);
    f("local_Buy_Content", &SeriesChoiceForm::local_Buy_Content);
    f("button_Choose", &SeriesChoiceForm::button_Choose);
    f("button_Choose_Content", &SeriesChoiceForm::button_Choose_Content);
}
REGISTER(SeriesChoiceForm);

void SeriesChoiceForm::SetSeriesInfo(const EnhanceSeriesTemplate& series, bool isBuy, int buyCost) {
    ReplaceSprite(*image_Icon, series.seriesIcon);
    local_Name->SetKey(series.seriesNameID);
    local_VoiceOver->SetKey(series.seriesVoiceOverID);
    SetButtonText(isBuy, buyCost);
}

void SeriesChoiceForm::SetButtonText(bool isBuy, int buyCost) {
    // The price has to be set before the label is updated, as the text is built from it. This also
    // happens for a free choice, where the label is then hidden.
    local_Buy_Content->extraStrs = {std::to_string(buyCost)};
    local_Buy_Content->UpdateLocalize();
    local_Buy_Content->GetObject().SetActive(isBuy);
    button_Choose_Content->SetActive(!isBuy);
}

void SeriesChoiceForm::ClearInfo() {
    image_Icon->SetSprite(nullptr);
    // Removes the handlers of all subscribers, as this form adds none itself.
    button_Choose->clicked.RemoveAll();
}

}  // namespace tallivar
