/*
 * Shows one enhancement in a slot. Refresh stores it with its level and updates the icons, plate,
 * level and extra text; OnUpdate then repeats only the extra text. Computing that text can post
 * ENHANCESLOT_PLAY_FX, to which enabled slots listen, so PlayFX starts the effect in those that
 * show the same enhanceTemplateID. The effects are tracked as loans, and OnDisabled ends those
 * that still exist.
 */
#include "game/ui/battle/cards/ComEnhanceSlot.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/Skin.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/rules/events/SlotEffectEvents.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/ui/battle/cards/CardLines.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/battle/cards/LiveLines.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"

namespace tallivar {

void ComEnhanceSlot::Describe(Fields<ComEnhanceSlot>& f) {
    f.Base<UIComponent>();
    f("iconArray", &ComEnhanceSlot::iconArray);
    f("plate", &ComEnhanceSlot::plate);
    f("selectedIcon", &ComEnhanceSlot::selectedIcon);
    f("marks", &ComEnhanceSlot::marks);
    f("txtLv", &ComEnhanceSlot::txtLv);
    f("txtExtra", &ComEnhanceSlot::txtExtra);
    f("fxParent", &ComEnhanceSlot::fxParent);
    f("ctrlLv", &ComEnhanceSlot::ctrlLv);
    f("ctrlType", &ComEnhanceSlot::ctrlType);
    f("ctrlHasExtraTip", &ComEnhanceSlot::ctrlHasExtraTip);
    f("animController", &ComEnhanceSlot::animController);
}
REGISTER(ComEnhanceSlot);

void ComEnhanceSlot::Initialize(std::function<void(UIEventClickContext&)> onClick) {
    onUIBeClick.RemoveAll();
    if (onClick) onUIBeClick.Add(this, std::move(onClick));
}

void ComEnhanceSlot::Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance, bool isSelected) {
    // The animation needs the same object as before, now with a higher level. Going from level 2
    // to 3 plays it, but a different enhancement at level 3 doesn't. The comparison must come
    // before binding_ and level_ are overwritten below.
    const int level = enhance ? enhance->CurrentEnhanceLevel() : 0;
    const bool hasLevelledUp = enhance && enhance == binding_ && level > level_;
    if (hasLevelledUp && animController && GetObject().IsActive()) animController->Play(0);
    binding_ = std::move(enhance);
    level_ = level;

    SetSelectedState(isSelected);
    // An empty slot takes the type page of a module.
    SetTypeState(binding_ ? binding_->Define()->slotType : EnhanceSlotType::module);
    for (const Ref<Picture>& icon : iconArray) {
        icon->SetSprite(binding_ ? binding_->EnhanceIcon() : nullptr);
        icon->SetColour(binding_ ? Colour::white : Colour::clear);
    }
    if (plate) plate->SetColour(binding_ ? QualityColour(binding_->Quality()) : Skin::Get().ColourNamed("hole"));
    ShowLevel();
    UpdateExtraTip();
}

void ComEnhanceSlot::ShowLevel() {
    if (marks) ShowLevelMarks(*marks, binding_.get(), level_, false);
    // The maximum level has the last page, whatever its number. With 6 pages, level 2 selects page
    // 2, but a maximum level of 3 selects page 5. An empty slot has level 0 and so selects page 0.
    if (ctrlLv) ctrlLv->SetSelectedIndex(binding_ && binding_->MaxLv() ? ctrlLv->PageCount() - 1 : level_);
    if (!txtLv) return;
    // Marks replace the number only for modules. Other enhancements keep the number, even in a
    // slot that has marks.
    const bool hasMarks = marks && binding_ && binding_->IsModule();
    txtLv->GetObject().SetActive(binding_ && !hasMarks);
    RefreshByCustomData(txtLv, level_);
}

void ComEnhanceSlot::SetSelectedState(bool isSelected) {
    if (selectedIcon) selectedIcon->GetObject().SetActive(isSelected);
}

void ComEnhanceSlot::SetTypeState(EnhanceSlotType slotType) {
    if (ctrlType) ctrlType->SetSelectedIndex(static_cast<int>(slotType));
}

// Updates the text only ten times per second, because this allocates memory.
void ComEnhanceSlot::OnUpdate() {
    constexpr double interval = 0.1;
    // Unscaled time doesn't depend on the game's time scale. Calls from Refresh don't move this
    // deadline.
    if (Time::UnscaledNow() < nextExtraTip_) return;
    nextExtraTip_ = Time::UnscaledNow() + interval;
    UpdateExtraTip();
}

void ComEnhanceSlot::UpdateExtraTip() {
    auto* enhance = dynamic_cast<AddEffectEnhanceTemplate*>(binding_.get());
    // These cheap tests come first, so that the texts are only formatted for an enhancement that
    // has a text with format strings and a slot that has a label for it.
    bool hasTip = txtExtra && enhance && !enhance->stringFormatDatas.empty() && !enhance->stringFormatDatas[0].FormatStrings.empty();
    if (hasTip) {
        const std::vector<std::string> lines = LiveLinesOf(*enhance, ENHANCESLOT_PLAY_FX, enhance);
        // Only a missing first text hides the tip here. An empty result still counts as a tip,
        // with an empty label.
        hasTip = lines.empty() || lines[0] != missingText;
        if (hasTip) SetText(txtExtra, lines.empty() ? "" : lines[0]);
    }
    if (ctrlHasExtraTip) ctrlHasExtraTip->SetSelectedIndex(hasTip);
}

void ComEnhanceSlot::PlayFX(const Ref<BaseEnhanceTemplate>& enhance, const std::string& effectId) {
    // Each enabled slot receives the event, so the ID decides which ones react. Two slots with the
    // same ID both play the effect.
    if (!binding_ || !enhance || binding_->enhanceTemplateID != enhance->enhanceTemplateID) return;
    FXBase* effect = FXManager::CreateAssetFX(effectId, this);
    if (!effect) return Log::Error("没有名称为{0}的特效", effectId);  // there is no effect with this name

    // Drops the loans of effects that no longer exist. Otherwise the list would grow with each
    // effect while the slot stays enabled.
    std::erase_if(playingFxList_, [](const Loan<FXBase>& playing) { return !playing; });
    playingFxList_.emplace_back(effect);
    effect->GetObject().SetParent(fxParent ? fxParent.Get() : &GetObject());
    // The parent must be set first, because the effect is released at its parent's position.
    effect->Release(effect->GetObject().Parent()->Position());
}

void ComEnhanceSlot::OnEnabled() {
    UIComponent::OnEnabled();
    // A window that closed has broken off the motion of a new level.
    if (animController) animController->RestoreStart(0);
    Visitor::EventCenter()->AddListener(ENHANCESLOT_PLAY_FX, this, &ComEnhanceSlot::PlayFX);
}

void ComEnhanceSlot::OnDisabled() {
    UIComponent::OnDisabled();
    Visitor::EventCenter()->RemoveListener(ENHANCESLOT_PLAY_FX, this, &ComEnhanceSlot::PlayFX);
    // The member is emptied before the loop, so a call back into this slot can't change the list
    // during the iteration.
    for (const Loan<FXBase>& effect : std::exchange(playingFxList_, {})) {
        if (effect) effect->ReleaseOver();
    }
}

}  // namespace tallivar
