/*
 * Fills the labels and level marks of a card with data that the caller hands over. The widgets
 * don't remember this data, so the card has to call them again after a change. ComEnhanceSubEffect
 * also asks its group of effects whether it works for the hero, and colours both labels
 * accordingly. The free functions turn levels and qualities into colours from the skin and the
 * game's settings.
 */
#include "game/ui/battle/cards/CardLines.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/Skin.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"

namespace tallivar {

void ComEnhanceEffect::Describe(Fields<ComEnhanceEffect>& f) { f("txtDes", &ComEnhanceEffect::txtDes); }
REGISTER(ComEnhanceEffect);

// Placeholders are resolved first, so tags inside the inserted values are converted too.
void ComEnhanceEffect::Refresh(std::string_view des) { SetRichText(txtDes, ResolveTemplateVariables(des)); }

void ComEnhanceSubEffect::Describe(Fields<ComEnhanceSubEffect>& f) {
    f.Base<ComEnhanceEffect>();
    f("txtUnlockNeed", &ComEnhanceSubEffect::txtUnlockNeed);
    f("lockedColor", &ComEnhanceSubEffect::lockedColor);
    f("unlockedColor", &ComEnhanceSubEffect::unlockedColor);
}
REGISTER(ComEnhanceSubEffect);

void ComEnhanceSubEffect::Refresh(const CharacterTotalController* total, const AddEffectData& group, const BaseEnhanceTemplate& enhance,
                                  std::string_view des) {
    // Without a hero the current value counts as 0.
    const float current = total ? total->status->FinalValue(group.unlockStatusType) : 0;
    SetRichText(txtDes, des);
    // A group that only waits for a level has no attribute to name. Its colour tells whether it works.
    txtUnlockNeed->GetObject().SetActive(group.needUnlock);
    // The label is filled even while it is hidden. The required value is shown without its
    // fraction, 12.5 as 12.
    RefreshByCustomData(txtUnlockNeed, EnumText(group.unlockStatusType), current, FloorToInt(group.unlockStatusValue));

    const Colour colour = group.IsUnlock(total, enhance) ? unlockedColor : lockedColor;
    txtDes->SetColour(colour);
    txtUnlockNeed->SetColour(colour);
}

void ComEnhanceTag::Describe(Fields<ComEnhanceTag>& f) { f("txtTagName", &ComEnhanceTag::txtTagName); }
REGISTER(ComEnhanceTag);

void ComEnhanceTag::Init(std::string_view text) {
    if (!IsBlankOrMissing(text)) SetText(txtTagName, text);
}

void ComRarity::Describe(Fields<ComRarity>& f) { f("txtRarity", &ComRarity::txtRarity); }
REGISTER(ComRarity);

void ComRarity::SetData(std::string_view text) { SetText(txtRarity, text); }

void ShowLevelMarks(UIListComponent& marks, const BaseEnhanceTemplate* enhancement, int ownedLevel, bool showsGain) {
    const int limit = enhancement && enhancement->IsModule() ? enhancement->Define()->enhanceLevelLimit : 0;
    marks.Rebuild(limit, [&](int index, SceneObject& mark) {
        // With a limit of 5 and 2 owned levels, marks 0 and 1 are paper, mark 2 is brass if the
        // gain is shown, and marks 3 and 4 are holes. With all 5 owned, no index equals the owned
        // level, so no mark is brass.
        const char* colour = index < ownedLevel ? "paper" : index == ownedLevel && showsGain ? "brass" : "hole";
        mark.Need<Graphic>().SetColour(Skin::Get().ColourNamed(colour));
    });
}

Colour QualityColour(int quality) {
    const std::map<int, Colour>& colours = TallivarGameConfigSetting::instance()->qualityToColor;
    const auto found = colours.find(quality);
    // A quality without an entry in the settings gets white.
    return found == colours.end() ? Colour::white : found->second;
}

}  // namespace tallivar
