/*
 * Holds what enhancements share: table lookups, a level with its value, and the link to the owner.
 * AddEnhance stores the owner, LevelUp raises the level and refreshes the stored value, and
 * RemoveEnhance takes the buffs away and clears the owner. Prices, quality and limits are read
 * from the table row at each call, so without a row they count as 0 and the level can't rise.
 */
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"

#include <algorithm>

#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/Prototypes.h"
#include "game/state/progress/goods/SpriteManager.h"

namespace tallivar {
namespace {

// A limit of 0 means no limit. With a limit of 3, level 2 can still rise and level 3 can't.
bool HasLevelLeft(const EnhanceTemplateVO& row, int level) {
    return row.hasEnhanceLevel && (row.enhanceLevelLimit == 0 || level < row.enhanceLevelLimit);
}

// Define() isn't checked for null here, because EnhanceManager::Apply refuses enhancements without
// a table row.
bool OwnsSeries(const EnhanceManager& manager, EnhanceSeriesType series) {
    return std::ranges::any_of(manager.EnhanceList(), [&](const auto& owned) { return owned->Define()->seriesType == series; });
}

}  // namespace

void BaseEnhanceTemplate::Describe(Fields<BaseEnhanceTemplate>& f) {
    f("enhanceTemplateID", &BaseEnhanceTemplate::enhanceTemplateID);
    f("mainAffixesEffectID", &BaseEnhanceTemplate::mainAffixesEffectID_).Mark(PrototypeIn, "rules");
    f("canInherit", &BaseEnhanceTemplate::canInherit);
    f("buffIDList", &BaseEnhanceTemplate::buffIDList).Mark(PrototypeIn, "buffs");
}

const EnhanceTemplateVO* BaseEnhanceTemplate::Define() const { return EnhanceTemplateCfg::Instance().GetData(enhanceTemplateID); }
int BaseEnhanceTemplate::Quality() const { return Define() ? Define()->quality : 0; }
int BaseEnhanceTemplate::BuyCost() const { return Define() ? Define()->buyCost : 0; }
int BaseEnhanceTemplate::CurrentSellCost() const { return Define() ? Define()->sellCost : 0; }
bool BaseEnhanceTemplate::IsModule() const { return Define() && Define()->slotType == EnhanceSlotType::module; }
bool BaseEnhanceTemplate::MaxLv() const { return Define() && CurrentEnhanceLevel() >= Define()->enhanceLevelLimit; }
AssetRef<Sprite> BaseEnhanceTemplate::EnhanceIcon() const { return SpriteManager::Instance()->GetSprite(IconPath()); }

CharacterTotalController* BaseEnhanceTemplate::Total() const { return total_ ? total_.Get() : RoleAssetManager::Hero(); }

void BaseEnhanceTemplate::SetLevel(int level) {
    level_.SetBaseValue(level);
    level_.Calculation();
}

float BaseEnhanceTemplate::GetExpectValue(int level) const { return Define() ? Define()->ValueAtLevel(std::max(level, 1)) : 0; }

float BaseEnhanceTemplate::CurrentValue() const {
    // The value is computed at the first read and then kept, so a later SetLevel doesn't change it
    // until ValueRefresh runs.
    if (!currentValue_) currentValue_ = GetExpectValue(CurrentEnhanceLevel());
    return *currentValue_;
}

bool BaseEnhanceTemplate::ValueRefresh() {
    currentValue_ = GetExpectValue(CurrentEnhanceLevel());
    return true;
}

bool BaseEnhanceTemplate::CheckCanEnhance(const CharacterTotalController& character) const {
    const EnhanceTemplateVO* row = Define();
    const EnhanceManager* manager = character.enhanceManager.Get();
    if (!row || !manager) return false;
    const auto isOwned = [&](EnhanceSeriesType series) { return OwnsSeries(*manager, series); };
    // Each required series must be present in EnhanceList(); extra and temporary enhancements
    // don't count.
    if (row->needSeriesEnhance && !std::ranges::all_of(row->needSeriesTypes, isOwned)) return false;
    const BaseEnhanceTemplate* owned = manager->GetEnhance(enhanceTemplateID);
    // The limit is tested against the copy that the character owns, since this object may be a new
    // one still at level 1.
    return !owned || HasLevelLeft(*row, owned->CurrentEnhanceLevel());
}

bool BaseEnhanceTemplate::AddEnhance(CharacterTotalController& character) {
    total_ = character;
    return true;
}

bool BaseEnhanceTemplate::LevelUp(const BaseEnhanceTemplate& joined) {
    if (!Define() || !HasLevelLeft(*Define(), CurrentEnhanceLevel())) return false;
    // Counted under the row from which the joined copy was drawn; GetOwnedRandomStuffCount adds
    // these numbers up.
    ++levelUpExtraFromeRandomStuffData[joined.fromRandomStuffDataID];
    // The step starts from the base value, while the check above uses the final value that
    // CurrentEnhanceLevel returns.
    SetLevel(level_.BaseValue() + 1);
    RaiseAdded(Total());
    return ValueRefresh();
}

bool BaseEnhanceTemplate::RemoveEnhance() {
    for (const int buffID : buffIDList) {
        if (total_ && total_->buffManager) total_->buffManager->RemoveBuff(buffID);
    }
    // The owner is cleared last because the loop needs its buffManager.
    total_ = nullptr;
    return true;
}

void BaseEnhanceTemplate::RaiseAdded(CharacterTotalController* unit) {
    RaiseAffixEvent(AffixesEffectTriggerType::OnAddEnhance, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = unit;
        event.newEnhance = event.currentTriggerEnhance = this;
    });
}

}  // namespace tallivar
