/*
 * Keeps the charges, price and cooldown of a special attack, and answers from the held prop
 * instead whenever `HeldProp` returns one. `CanCast` only checks and explains a refusal.
 * `ReleaseStart` then pays through `UseSkill` and raises the release event, and `ReleaseEnd` notes
 * the time of the cast. So there are two clocks: `charges_` decides whether the attack is ready,
 * while `preCastTime_` only feeds `CastCDPercent`. `Init` has to come first, since it sets the
 * owner and starts the charges.
 */
#include "game/battle/skills/specials/HAtkSkillBase.h"

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/descriptions/AffixCollectionVariableProvider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/common/Marks.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/settings/Prototypes.h"

namespace tallivar {

void HAtkSkillBase::Describe(Fields<HAtkSkillBase>& f) {
    f("id", &HAtkSkillBase::id);
    f("icon", &HAtkSkillBase::icon);
    f("characterPrefabName", &HAtkSkillBase::characterPrefabName);
    f("buffID", &HAtkSkillBase::buffID).Mark(PrototypeIn, "buffs");
    f("addEffects", &HAtkSkillBase::addEffects);
    f("stringFormatDatas", &HAtkSkillBase::stringFormatDatas);
    f("CDTime", &HAtkSkillBase::CDTime);
    f("maxCharges", &HAtkSkillBase::maxCharges);
    f("startWithCD", &HAtkSkillBase::startWithCD);
    f("useCostEnergy", &HAtkSkillBase::useCostEnergy);
}
REGISTER(HAtkSkillBase);

const AgentSkillVO* HAtkSkillBase::Define() const { return AgentSkillCfg::Instance().GetData(id); }

void HAtkSkillBase::Init(CharacterTotalController& owner) {
    total_ = owner;
    preCastTime_ = 0;
    for (const auto& effect : addEffects) {
        // Each effect is inactive while it receives its owner, so its activation happens with the
        // owner already known.
        effect->SetActive(false);
        effect->Init(nullptr, &owner);
        effect->SetActive(true);
    }
    charges_.Start(ChargeRule(), startWithCD, 0);
}

std::vector<std::string> HAtkSkillBase::GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect) {
    if (stringFormatDatas.empty()) return {};
    AffixCollectionVariableProvider variables;
    // The variables in the description get their values from the rules of the effects, so they are
    // gathered again for each call.
    for (const auto& effect : addEffects) variables.AddRulesOf(*effect);
    return description_.Evaluate(stringFormatDatas, variables, localize, playEffect);
}

AssetRef<Sprite> HAtkSkillBase::Icon() const { return HeldProp() ? HeldProp()->icon : icon; }

// ---- Cooldown and costs

float HAtkSkillBase::MaxCDTime() const { return HeldProp() ? HeldProp()->cdTime : CDTime; }
int HAtkSkillBase::GetMaxCharges() const { return HeldProp() ? HeldProp()->maxCharges : maxCharges; }
int HAtkSkillBase::GetUseCostEnergy() const { return HeldProp() ? HeldProp()->useCostEnergy : useCostEnergy; }
bool HAtkSkillBase::IsSkillCD() { return HeldProp() ? HeldProp()->IsCD() : charges_.IsCoolingDown(ChargeRule()); }
float HAtkSkillBase::GetCDPercent() { return HeldProp() ? HeldProp()->CDPercent() : charges_.RemainingShare(ChargeRule()); }
// The bounds are reversed so that the share falls as time passes: with a cooldown of 10 seconds, 4
// seconds after the cast give 0.6. Before the first cast the time is counted from 0, the value set
// in `Init`.
float HAtkSkillBase::CastCDPercent() const { return InverseLerp(MaxCDTime(), 0, Charges::Now() - preCastTime_); }

int HAtkSkillBase::GetCurrentCharges() {
    if (HeldProp()) return HeldProp()->CurrentCharges();
    // Brings the count up to date with the time that has passed before it is read.
    charges_.Refill(ChargeRule());
    return charges_.Current();
}

bool HAtkSkillBase::CanCast() {
    if (CanAffordUseSkill() && !IsSkillCD()) return true;
    // If tokens are missing and the cooldown is running too, the message about the tokens is
    // shown.
    RefusePress(Ref(this), CanAffordUseSkill() ? MessageType::CommonInCD : MessageType::CostEnergyNotEnough);
    return false;
}

// ---- Using the special attack

void HAtkSkillBase::ReleaseStart() {
    // The event follows even if `UseSkill` couldn't pay, so `CanCast` should have been asked
    // before.
    UseSkill();
    RaiseReleased();
}

void HAtkSkillBase::UseSkill() {
    if (HeldProp()) return HeldProp()->UseProp();
    // The order matters: the charge is checked before the tokens are taken, so a press without a
    // charge costs nothing, and the charge is spent only after the payment has succeeded.
    if (charges_.CanSpend(ChargeRule()) && TryPayTokens(useCostEnergy)) charges_.Spend(ChargeRule());
}

void HAtkSkillBase::RaiseReleased() const { RaiseAffixEvent(AffixesEffectTriggerType::OnTotalReleaseSpecialSkill, total_); }

SkillAbility* HAtkSkillBase::FindAbility(std::string_view name) const {
    return total_ && total_->skillManager ? total_->skillManager->FindSkillAbilty(name) : nullptr;
}

void HAtkSkillBase::ReleaseAbility(std::string_view name) const {
    // An ability is only found if the owner and its skill manager exist, so neither needs another
    // check here.
    if (SkillAbility* ability = FindAbility(name)) total_->skillManager->ReleaseSkill(ability);
}

}  // namespace tallivar
