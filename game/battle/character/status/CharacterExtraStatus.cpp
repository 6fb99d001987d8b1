/*
 * Collects changes of extra attributes and passes them on to the numerics that they affect.
 * `Modify` adds a modifier to one of two sums for the type, and the events of the sums mark the
 * type as dirty. `OnLate` then turns the sums into one flat modifier and one factor, and puts them
 * on the numeric that the table `extraTargets` names. Many changes of a type within a frame
 * therefore cost one application.
 */
#include "game/battle/character/status/CharacterExtraStatus.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/AdsorbCoinItemAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"

namespace tallivar {
namespace {

// The numeric that an extra attribute affects. The functions return null if the character or the run doesn't have it.
struct ExtraTarget {
    // At most one of the two functions is set. It decides whether the sums are applied as floats
    // or as whole numbers.
    ExtraAttrType type;
    FloatNumeric* (*find)(CharacterTotalController&) = nullptr;
    IntNumeric* (*findWhole)(CharacterTotalController&) = nullptr;
};

// The return type follows the member, so the same template serves float and integer numerics.
template <auto numeric>
auto OfStatus(CharacterTotalController& total) {
    return total.status ? &(total.status.Get()->*numeric) : nullptr;
}

template <auto numeric>
FloatNumeric* OfDodgeCharges(CharacterTotalController& total) {
    return total.dodgeManager ? &(total.dodgeManager->ValueManager.*numeric) : nullptr;
}

// Ignores the character, because the numeric belongs to the run. Changes from several characters
// meet in the same numeric.
template <auto numeric>
FloatNumeric* OfRun(CharacterTotalController&) {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? &(run->Data.get()->*numeric) : nullptr;
}

FloatNumeric* DodgeDistanceOf(CharacterTotalController& total) {
    auto* dodge = total.skillManager ? dynamic_cast<DodgeSkillAbility*>(total.skillManager->FindSkillAbilty("Dodge")) : nullptr;
    return dodge ? &dodge->dodgeDistance : nullptr;
}

FloatNumeric* AbsorbRadiusOf(CharacterTotalController& total) {
    auto* absorber = total.actionManager ? total.actionManager->FindAction<AdsorbCoinItemAction>() : nullptr;
    return absorber ? &absorber->adsorbRadius : nullptr;
}

IntNumeric* FreeRevivesOfRun(CharacterTotalController&) {
    constexpr auto index = static_cast<size_t>(ReviveType::OutSide);
    const BattleSession* run = VSBattleManager::CurrentSession();
    // The list of revives may be shorter than the index, so its size is checked first.
    return run && index < run->Data->reviveDatas.size() ? &run->Data->reviveDatas[index].currentTimes : nullptr;
}

constexpr ExtraTarget extraTargets[] = {
    {ExtraAttrType::DodgeMaxCharges, OfDodgeCharges<&DodgeValueManager::maxChargeCount>},
    {ExtraAttrType::DodgeChargeSpeed, OfDodgeCharges<&DodgeValueManager::chargeSpeed>},
    {ExtraAttrType::DodgeDistance, DodgeDistanceOf},
    {ExtraAttrType::AdsorbDistance, AbsorbRadiusOf},
    {ExtraAttrType::EXPAddRate, OfStatus<&CharacterStatus::ExpExtraAddRate>},
    {ExtraAttrType::EffectHitRate, OfStatus<&CharacterStatus::EffectHitAddRate>},
    {ExtraAttrType::GainBuffAttributeModifyRate, OfStatus<&CharacterStatus::GainBuffAttributeModifyRate>},
    {ExtraAttrType::GainHPRecoverRate, OfStatus<&CharacterStatus::GainHPRecoverRate>},
    {ExtraAttrType::GainCreateItemRate, OfStatus<&CharacterStatus::GainCreateItemRate>},
    {ExtraAttrType::GainDodgeRate, OfStatus<&CharacterStatus::GainDodgeRate>},
    {ExtraAttrType::EnemySpawnRate, OfRun<&VSBattleDataController::EnemySpawnCountRate>},
    {ExtraAttrType::StrengthLevelUpGrowRate, OfStatus<&CharacterStatus::StrengthLevelUpGrowRate>},
    {ExtraAttrType::AgilityLevelUpGrow, OfStatus<&CharacterStatus::AgilityLevelUpGrowRate>},
    {ExtraAttrType::IntelligenceLevelUpGrow, OfStatus<&CharacterStatus::IntellectLevelUpGrowRate>},
    {ExtraAttrType::PhysicsAttackGrow, OfStatus<&CharacterStatus::PhysicsAttackGrowValue>},
    {ExtraAttrType::EnergyAttackGrow, OfStatus<&CharacterStatus::EnergyAttackGrowValue>},
    {ExtraAttrType::GainCoinRate, OfRun<&VSBattleDataController::GainCoinRate>},
    {ExtraAttrType::ReviveCount, nullptr, FreeRevivesOfRun},
    {ExtraAttrType::EnhanceSlotCount, nullptr, OfStatus<&CharacterStatus::EnhanceSlotValue>},
    {ExtraAttrType::BounceRefreshTime},  // projectiles read it with `GetFinalInt`
};
// `TargetOf` uses the result of its search without a check, so each type needs an entry in the
// table. This compares the number of entries only: an entry that is there twice could mask a
// missing one. The order of the entries doesn't matter.
static_assert(std::size(extraTargets) == extraAttrTypeCount);

const ExtraTarget& TargetOf(ExtraAttrType type) { return *std::ranges::find(extraTargets, type, &ExtraTarget::type); }

// The two modifiers that an extra attribute adds to its numeric.
template <class T>
struct AppliedPair {
    ModifierAdd<T> add;
    ModifierMulti<T> multi{1};

    // Sets the modifiers from the sums, which are truncated to whole numbers for integer numerics.
    void Set(float addSum, float rateSum) {
        constexpr float lowestRate = 0.01f;
        add.addValue = static_cast<T>(addSum);
        // A rate sum of 0.5 gives the factor 1.5 for floats, but 1 for integers, where 0.5 is cut
        // to 0. The lower bound keeps the factor positive: -1.5 would give -0.5 and becomes 0.01.
        multi.rate = std::max(static_cast<float>(static_cast<T>(rateSum)) + 1, lowestRate);
    }

    void ApplyTo(NumericBase<T>* target) {
        if (!target) return;
        target->AddModifier(add);
        target->AddModifier(multi);
        // Recalculates once, after both modifiers are in place.
        target->Calculation();
    }
};

}  // namespace

struct CharacterExtraStatus::Extra {
    // Any type other than `Add` selects the sum of the rates.
    FloatNumeric& Sum(ModifierType type) { return type == ModifierType::Add ? addSum : rateSum; }

    FloatNumeric addSum, rateSum;
    IntNumeric wholeAddSum, wholeRateSum;
    // The modifiers live as long as the extra, and the same pair is used again for each
    // application.
    AppliedPair<float> applied;
    AppliedPair<int> appliedWhole;
};

CharacterExtraStatus::CharacterExtraStatus() = default;
// Defined here, where `Extra` is complete. The `unique_ptr`s in the header can't destroy an
// incomplete type.
CharacterExtraStatus::~CharacterExtraStatus() = default;
REGISTER(CharacterExtraStatus);

CharacterExtraStatus::Extra& CharacterExtraStatus::ExtraOf(ExtraAttrType type) {
    std::unique_ptr<Extra>& extra = extras_.at(static_cast<size_t>(type));
    if (!extra) {
        extra = std::make_unique<Extra>();
        for (FloatNumeric* sum : {&extra->addSum, &extra->rateSum}) {
            // The listeners are attached before the first modifier arrives, so that the first
            // change is marked as well. One change may raise both events, which does no harm
            // because `MarkDirty` keeps a type once.
            sum->OnModifierChanged.Add(this, [this, type] { MarkDirty(type); });
            sum->onValueChanged.Add(this, [this, type] { MarkDirty(type); });
        }
    }
    return *extra;
}

ExtraHandle CharacterExtraStatus::Modify(ExtraAttrType type, ModifierType modifierType, float value) {
    ExtraHandle handle;
    handle.modifier_.addValue = value;
    ExtraOf(type).Sum(modifierType).AddModifier(handle.modifier_);
    return handle;
}

ExtraHandle CharacterExtraStatus::Modify(ExtraAttrType type, ModifierType modifierType, int value) {
    ExtraHandle handle;
    handle.wholeModifier_.addValue = value;
    Extra& extra = ExtraOf(type);
    (modifierType == ModifierType::Add ? extra.wholeAddSum : extra.wholeRateSum).AddModifier(handle.wholeModifier_);
    return handle;
}

FloatNumeric* CharacterExtraStatus::GetFloat(ExtraAttrType type, ModifierType modifierType, bool createIfMissing) {
    // Null is returned only if the type has had no change so far and `createIfMissing` is false.
    // Changes made directly to the returned numeric are noticed too, through its events.
    return createIfMissing || extras_.at(static_cast<size_t>(type)) ? &ExtraOf(type).Sum(modifierType) : nullptr;
}

float CharacterExtraStatus::GetFinalInt(ExtraAttrType type) const {
    const Extra* extra = extras_.at(static_cast<size_t>(type)).get();
    // A flat sum of 10 and a rate sum of 0.5 give 15. These are the plain sums, without the
    // truncation and the lower bound that `AppliedPair` uses.
    return extra ? extra->addSum.FinalValue() * (extra->rateSum.FinalValue() + 1) : 0;
}

float CharacterExtraStatus::GetFinalFloat(ExtraAttrType type) const {
    const float own = GetFinalInt(type);
    const auto find = TargetOf(type).find;
    const FloatNumeric* target = find && total ? find(*total) : nullptr;
    // The target contains changes only once they are applied, so a change from the current frame
    // may not show before `OnLate` has run.
    return target ? target->FinalValue() : own;
}

void CharacterExtraStatus::MarkDirty(ExtraAttrType type) {
    if (std::ranges::count(dirtyTypes_, type) == 0) dirtyTypes_.push_back(type);
    WantHook(Hook::Late, true);
}

// Types that are marked during this call are applied in the next frame.
void CharacterExtraStatus::OnLate() {
    // The hook and the dirty types are kept, so the changes are applied once there is a character.
    if (!total) return;
    dirtyBuffer_.clear();
    // Applying a type can raise events that mark further types. They go into the other vector, so
    // the loop below isn't disturbed.
    dirtyBuffer_.swap(dirtyTypes_);
    for (const ExtraAttrType type : dirtyBuffer_) Apply(type);
    WantHook(Hook::Late, !dirtyTypes_.empty());
}

void CharacterExtraStatus::ApplyAll() {
    // Types without an extra are skipped in `Apply`. The dirty types aren't cleared, so they are
    // applied again late in the frame.
    for (const ExtraTarget& target : extraTargets) Apply(target.type);
}

// Searches for the numeric each time, because it may be newer than the character, like the revives of a run or a skill that was learnt
// later.
void CharacterExtraStatus::Apply(ExtraAttrType type) {
    Extra* extra = extras_.at(static_cast<size_t>(type)).get();
    if (!extra || !total) return;
    const float add = extra->addSum.FinalValue(), rate = extra->rateSum.FinalValue();
    const ExtraTarget& target = TargetOf(type);
    if (target.findWhole) {
        extra->appliedWhole.Set(add, rate);
        extra->appliedWhole.ApplyTo(target.findWhole(*total));
    } else if (target.find) {
        extra->applied.Set(add, rate);
        extra->applied.ApplyTo(target.find(*total));
    }
    if (type != ExtraAttrType::DodgeDistance) return;
    // `DodgeDistanceOf` finds one skill by its name, but the character's object may hold several
    // dodge abilities. They get the same pair of modifiers, which was set above.
    for (DodgeSkillAbility* dodge : total->GetObject().AllInChildren<DodgeSkillAbility>()) extra->applied.ApplyTo(&dodge->dodgeDistance);
}

}  // namespace tallivar
