/*
 * Switches groups of effects on and off for a character, depending on the level of the enhancement
 * and on the character's attributes. Create clones the prototype and binds the effects to the
 * copy. AddEnhance binds them again, subscribes to the attributes if a group has a condition, and
 * makes the first check. After that, attribute changes arrive in OnStatusChanged and new levels in
 * LevelUp. Both rely on `isAdded_`, without which Refresh turns effects off. RemoveEnhance clears
 * that flag before it takes anything else down.
 */
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"

#include <algorithm>
#include <ranges>

#include "engine/core/fields/DeepCopy.h"
#include "game/battle/buffs/enhancements/descriptions/AffixCollectionVariableProvider.h"
#include "game/battle/buffs/enhancements/effects/RuleEnhanceEffects.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/props/EnhanceTemplateEffect_AddActiveProp.h"

namespace tallivar {
namespace {

// Visits the attributes that have a numeric, and skips the kinds without one. AddEnhance and
// RemoveEnhance both use it, so the subscriptions are removed from the same kinds that received
// them.
void ForEachAttribute(const CharacterTotalController* character, FunctionRef<void(FloatNumeric&)> visit) {
    if (!character || !character->status) return;
    for (int kind = 0; kind < CharacterStatus::kindCount; ++kind) {
        if (FloatNumeric* numeric = character->status->GetStatusByType(static_cast<CharacterStatusType>(kind))) visit(*numeric);
    }
}

}  // namespace

void AddEffectData::Describe(Fields<AddEffectData>& f) {
    f("needUnlock", &AddEffectData::needUnlock);
    f("unlockStatusType", &AddEffectData::unlockStatusType);
    f("unlockStatusValue", &AddEffectData::unlockStatusValue);
    f("needLevelUnlock", &AddEffectData::needLevelUnlock);
    f("unlockLevel", &AddEffectData::unlockLevel);
    f("addEffects", &AddEffectData::addEffects);
    // The loops over `addEffects` dereference the entries without a check, so empty ones have to
    // go right after reading.
    f.AfterReading(&AddEffectData::DropEmptyEntries);
}

// If both conditions are set, both must hold. With `unlockLevel` 3, level 2 is locked whatever the
// attribute is, and level 3 goes on to the attribute check. Reaching the attribute value exactly
// is enough. Without a character, the hero's attributes count.
bool AddEffectData::IsUnlock(const CharacterTotalController* character, const BaseEnhanceTemplate& enhance) const {
    if (needLevelUnlock && enhance.CurrentEnhanceLevel() < unlockLevel) return false;
    if (!needUnlock) return true;
    if (!character) character = RoleAssetManager::Hero();
    return character && character->status && character->status->FinalValue(unlockStatusType) >= unlockStatusValue;
}

void AddEffectData::Active() {
    for (const auto& effect : addEffects) effect->SetActive(true);
}

void AddEffectData::UnActive() {
    for (const auto& effect : addEffects) effect->SetActive(false);
}

void AddEffectEnhanceTemplate::Describe(Fields<AddEffectEnhanceTemplate>& f) {
    f.Base<BaseEnhanceTemplate>();
    f("addEffectDatas", &AddEffectEnhanceTemplate::addEffectDatas);
    f("stringFormatDatas", &AddEffectEnhanceTemplate::stringFormatDatas);
}
REGISTER(AddEffectEnhanceTemplate);

std::shared_ptr<BaseEnhanceTemplate> AddEffectEnhanceTemplate::Create() const {
    const std::shared_ptr<AddEffectEnhanceTemplate> copy = Clone(*this);
    // The effects of the copy must point to the copy. Until they are bound, they have no link to
    // the enhancement they belong to.
    copy->BindEffects();
    return copy;
}

void AddEffectEnhanceTemplate::BindEffects() {
    for (EnhanceTemplateEffectBase* effect : EffectsOf<EnhanceTemplateEffectBase>()) effect->Init(this, Owner());
}

bool AddEffectEnhanceTemplate::AddEnhance(CharacterTotalController& character) {
    BaseEnhanceTemplate::AddEnhance(character);
    // Binds again although Create already did, because the effects are given Owner(), which can be
    // different once the enhancement is on a character.
    BindEffects();
    // Must be set before OnStatusChanged below, or Refresh would switch the effects off instead of
    // on.
    isAdded_ = true;
    if (std::ranges::any_of(addEffectDatas, [](const AddEffectData& group) { return group.needUnlock || group.needLevelUnlock; })) {
        ForEachAttribute(&character,
                         [&](FloatNumeric& numeric) { numeric.onValueChanged.Add(this, &AddEffectEnhanceTemplate::OnStatusChanged); });
    }
    // This first check also activates the groups without conditions, for which no later
    // notification is needed.
    OnStatusChanged();
    return true;
}

// Activates only the effects with a rule on sale, without looking at the unlock conditions. It
// neither sets `isAdded_` nor subscribes to attributes, so later changes of the attributes don't
// reach it.
bool AddEffectEnhanceTemplate::AddEnhanceTemp(CharacterTotalController& character) {
    total_ = character;
    BindEffects();
    for (EnhanceTemplateEffect_AddAffixesEffect* effect : EffectsOf<EnhanceTemplateEffect_AddAffixesEffect>()) {
        if (total_ && effect->HasRuleOnSale()) effect->SetActive(true);
    }
    return true;
}

void AddEffectEnhanceTemplate::OnStatusChanged() {
    // An effect may remove this enhancement and with it the last other reference. The pointer
    // keeps the object alive until the loop has ended.
    const auto keepAlive = weak_from_this().lock();
    for (AddEffectData& group : addEffectDatas) Refresh(group);
}

// The conditions are checked again for each effect, because the previous one may have changed them or removed the whole enhancement.
void AddEffectEnhanceTemplate::Refresh(AddEffectData& group) {
    for (const auto& effect : group.addEffects) effect->SetActive(isAdded_ && group.IsUnlock(Total(), *this));
}

bool AddEffectEnhanceTemplate::LevelUp(const BaseEnhanceTemplate& joined) {
    const auto keepAlive = weak_from_this().lock();
    BaseEnhanceTemplate::LevelUp(joined);
    for (AddEffectData& group : addEffectDatas) {
        // A new level can unlock such a group, so its conditions are checked again. Its effects
        // don't get the LevelUp call below.
        if (group.needLevelUnlock) {
            Refresh(group);
            continue;
        }
        for (const auto& effect : group.addEffects) {
            const auto* attaching = dynamic_cast<const EnhanceTemplateEffect_AddAffixesEffect*>(effect.get());
            // The new level is written into the rules in a loop of its own, so they already have
            // it when the effects level up.
            if (isAdded_ && attaching) attaching->WriteLevelIntoRules();
        }
        for (const auto& effect : group.addEffects) {
            // `isAdded_` is tested for each effect, because the one before may have removed the
            // enhancement.
            if (isAdded_ && !group.needUnlock && !effect->IsLevelUpNeedEffect) effect->LevelUp();
        }
    }
    return ValueRefresh();
}

bool AddEffectEnhanceTemplate::RemoveEnhance() {
    // Cleared first, so that a Refresh caused by the steps below can't turn an effect back on.
    isAdded_ = false;
    // Unsubscribes before the effects are switched off, because undoing them can change attributes
    // and would start new checks in the middle of the removal.
    ForEachAttribute(Owner(), [&](FloatNumeric& numeric) { numeric.onValueChanged.RemoveAllOf(this); });
    // The groups are undone in reverse order, so later ones go before those they may build on.
    for (AddEffectData& group : addEffectDatas | std::views::reverse) group.UnActive();
    return BaseEnhanceTemplate::RemoveEnhance();
}

bool AddEffectEnhanceTemplate::IsActivePropEnhance() const { return !EffectsOf<EnhanceTemplateEffect_AddActiveProp>().empty(); }

int AddEffectEnhanceTemplate::MainAffixesEffectID() const {
    // An id set on the base wins if it isn't 0. Otherwise the first rule of the first effect that
    // attaches any is used, and 0 means there is none.
    if (const int authored = BaseEnhanceTemplate::MainAffixesEffectID()) return authored;
    for (const AddEffectData& group : addEffectDatas) {
        for (const auto& effect : group.addEffects) {
            const auto* attaching = dynamic_cast<const EnhanceTemplateEffect_AddAffixesEffect*>(effect.get());
            if (attaching && !attaching->affixesEffectID.empty()) return attaching->affixesEffectID.front();
        }
    }
    return 0;
}

std::vector<std::string> AddEffectEnhanceTemplate::GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect) {
    if (stringFormatDatas.empty()) return {};
    // The provider is filled anew at each call with the rules of all effects, including those of
    // locked groups.
    AffixCollectionVariableProvider provider;
    for (const EnhanceTemplateEffectBase* effect : EffectsOf<EnhanceTemplateEffectBase>()) provider.AddRulesOf(*effect);
    return description_.Evaluate(stringFormatDatas, provider, localize, playEffect);
}

}  // namespace tallivar
