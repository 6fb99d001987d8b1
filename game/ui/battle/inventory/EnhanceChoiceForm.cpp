/*
 * Fills a card for one enhancement with its icon, texts, tier colours and button. The short
 * `SetEnhanceInfo` clears the card and sets the basics, and the long one calls it before it adds
 * the change of level, the button's label and the tier. Clearing also removes the button's
 * callback, so `SetOnChoose` has to be called after either of them.
 */
#include "game/ui/battle/inventory/EnhanceChoiceForm.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/battle/cards/CardTexts.h"

namespace tallivar {

// False if nothing is owned, so such an offer is labelled as an addition.
bool ReplacesOtherSeries(const BaseEnhanceTemplate& offer, const BaseEnhanceTemplate* owned) {
    return owned && owned->Define()->seriesType != offer.Define()->seriesType;
}

void EnhanceChoiceLightForm::Describe(Fields<EnhanceChoiceLightForm>& f) {
    f("allLightImage", &EnhanceChoiceLightForm::allLightImage);
    f("lightIndexes", &EnhanceChoiceLightForm::lightIndexes);
}
REGISTER(EnhanceChoiceLightForm);

// Switches all lights off first, so a tier outside the list leaves them dark. Each tier lists the
// pictures it uses: with {{0}, {0, 1}}, tier 1 lights pictures 0 and 1. An index without a picture
// throws.
void EnhanceChoiceLightForm::SetLight(int tier, Colour colour) {
    for (const Ref<Picture>& light : allLightImage) light->SetEnabled(false);
    if (tier < 0 || tier >= std::ssize(lightIndexes)) return;
    for (const int index : lightIndexes[tier]) {
        allLightImage.at(index)->SetEnabled(true);
        allLightImage.at(index)->SetColour(colour);
    }
}

void EnhanceChoiceForm::Describe(Fields<EnhanceChoiceForm>& f) {
    f("image_Icon", &EnhanceChoiceForm::image_Icon);
    f("txt_Name", &EnhanceChoiceForm::txt_Name);
    f("txt_Quality", &EnhanceChoiceForm::txt_Quality);
    f("txt_Level", &EnhanceChoiceForm::txt_Level);
    f("txt_Describe", &EnhanceChoiceForm::txt_Describe);
    f("txt_Choose", &EnhanceChoiceForm::txt_Choose);
    f("button_Choose", &EnhanceChoiceForm::button_Choose);
    f("enhanceChoiceLightForm", &EnhanceChoiceForm::enhanceChoiceLightForm);
    f("extraInfoList", &EnhanceChoiceForm::extraInfoList);
    f("tierColors", &EnhanceChoiceForm::tierColors);
    f("tierTextIds", &EnhanceChoiceForm::tierTextIds);
    f("buttonTextIds", &EnhanceChoiceForm::buttonTextIds);
}
REGISTER(EnhanceChoiceForm);

// `enhance` must not be null, because its row is read at once.
void EnhanceChoiceForm::SetEnhanceInfo(Enhancement enhance) {
    ClearInfo();
    enhance_ = std::move(enhance);
    const EnhanceTemplateVO& row = *enhance_->Define();
    image_Icon->SetSprite(enhance_->EnhanceIcon());
    SetText(txt_Name, ToLocalizeStr(row.nameID));
    // Enhancements without levels keep the blank text from `ClearInfo`.
    if (row.hasEnhanceLevel) SetText(txt_Level, ToLocalizeStr("121_17", enhance_->CurrentEnhanceLevel()));
    SetText(txt_Describe, DescribeEnhancement(*enhance_));
}

void EnhanceChoiceForm::SetEnhanceInfo(Enhancement enhance, const BaseEnhanceTemplate* ori, EnhanceChoiceType choiceType) {
    SetEnhanceInfo(std::move(enhance));
    if (ori && enhance_->Define()->hasEnhanceLevel) {
        // Replaces the single level set above with a step up from the owned one: an owned level of
        // 2 shows 2 and 3.
        SetText(txt_Level, ToLocalizeStr("121_29", ori->CurrentEnhanceLevel(), ori->CurrentEnhanceLevel() + 1));
    }
    const bool sells = choiceType == EnhanceChoiceType::Sell;
    // Set in both cases, because a card that was used for selling may show an offer next.
    txt_Quality->GetObject().SetActive(!sells);
    // Selling takes precedence over the comparison of series. An owned enhancement of the same
    // series gives `Add`, as does none at all.
    SetChooseLabel(sells ? ChooseLabel::Sell : ReplacesOtherSeries(*enhance_, ori) ? ChooseLabel::Replace : ChooseLabel::Add);
    // This window uses the level as the tier.
    ShowTier(enhance_->CurrentEnhanceLevel());
}

// A tier outside `tierColors` changes nothing, so the quality stays blank after `ClearInfo` and
// the name keeps its colour. `tierTextIds` needs an entry for each colour, or `at` throws.
void EnhanceChoiceForm::ShowTier(int tier) {
    if (tier < 0 || tier >= std::ssize(tierColors)) return;
    SetText(txt_Quality, ToLocalizeStr(tierTextIds.at(tier)));
    txt_Name->SetColour(tierColors[tier]);
    txt_Quality->SetColour(tierColors[tier]);
    enhanceChoiceLightForm->SetLight(tier, tierColors[tier]);
}

void EnhanceChoiceForm::SetChooseLabel(ChooseLabel label) {
    // The label's value is the index of its text, so `buttonTextIds` must follow the order of the
    // enum. The cost is passed for every label, and `enhance_` must be set by then.
    SetText(txt_Choose, ToLocalizeStr(buttonTextIds.at(static_cast<size_t>(label)), enhance_->CurrentSellCost()));
}

void EnhanceChoiceForm::SetOnChoose(std::function<void()> onChoose) {
    // Without this, a card that is filled again would run the old callbacks as well as the new
    // one. Passing null only removes them.
    button_Choose->clicked.RemoveAllOf(this);
    if (onChoose) button_Choose->clicked.Add(this, std::move(onChoose));
}

void EnhanceChoiceForm::ClearInfo() {
    HideExtraInfoPopup();
    enhance_ = nullptr;
    image_Icon->SetSprite(nullptr);
    for (const Ref<Label>& label : {txt_Name, txt_Quality, txt_Level}) SetText(label, "");
    SetOnChoose(nullptr);
}

void EnhanceChoiceForm::OnDisabled() {
    // Closes the popup together with the card, as `ClearInfo` runs only when the card is filled
    // again.
    HideExtraInfoPopup();
    UIComponent::OnDisabled();
}

}  // namespace tallivar
