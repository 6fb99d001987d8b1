/*
 * Holds a character's attributes as numerics, which start from a row of the attribute table or
 * from another character's values. `Init` fills the numerics, sets their limits and then links
 * some of them to the motor, the projectiles and the object's scale, so that later changes reach
 * these by themselves. The order matters, because filling the numerics removes earlier listeners
 * and modifiers. The combat functions at the end compute their results from the current final
 * values on each call.
 */
#include "game/battle/character/status/CharacterStatus.h"

#include <algorithm>
#include <limits>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/common/Logger.h"
#include "game/common/RandomValues.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/state/settings/UserData.h"

namespace tallivar {
namespace {

using StatusKind = CharacterStatusType;

// The column of the table from which an attribute gets its base value.
struct AttributeColumn {
    StatusKind kind;
    float (*read)(const AuttributeVO&);
    // Whether a copy made with a rate gets only that share of the value. The other attributes,
    // such as rates and speeds, are copied in full.
    bool isScaledForClones = false;
};

// Gives columns of different number types the same function signature, so that they fit into one
// table.
template <auto column>
float Column(const AuttributeVO& row) {
    return static_cast<float>(row.*column);
}

// Drives the base values, the limits and the copying to clones. An attribute that isn't listed
// here gets none of these.
constexpr AttributeColumn attributeColumns[] = {
    {StatusKind::strength, Column<&AuttributeVO::strength>, true},
    {StatusKind::agility, Column<&AuttributeVO::agility>, true},
    {StatusKind::intellect, Column<&AuttributeVO::intellect>, true},
    {StatusKind::maxHP, Column<&AuttributeVO::maxHP>, true},
    {StatusKind::attackValue, Column<&AuttributeVO::attackValue>, true},
    {StatusKind::specialAttackValue, Column<&AuttributeVO::specialAttackValue>, true},
    {StatusKind::hitValue, Column<&AuttributeVO::hitValue>},
    {StatusKind::baseHit, Column<&AuttributeVO::baseHit>},
    {StatusKind::defenseValue, Column<&AuttributeVO::defenseValue>, true},
    {StatusKind::baseRecovery, Column<&AuttributeVO::baseRecovery>},
    {StatusKind::recoveryValue, Column<&AuttributeVO::recoveryValue>},
    {StatusKind::critRate, Column<&AuttributeVO::critRate>},
    {StatusKind::critAddition, Column<&AuttributeVO::critAddition>},
    {StatusKind::speedValue, Column<&AuttributeVO::speedValue>},
    {StatusKind::speedAddValue, Column<&AuttributeVO::speedAddValue>},
    {StatusKind::attackSpeed, Column<&AuttributeVO::attackSpeedValue>},
    {StatusKind::attackSpeedAddition, Column<&AuttributeVO::attackSpeedAdditonValue>},
    {StatusKind::dodgeRate, Column<&AuttributeVO::dodgeRate>},
    {StatusKind::luckValue, Column<&AuttributeVO::luckValue>},
    {StatusKind::HPRecoverValue, Column<&AuttributeVO::hpRecoverValue>},
    {StatusKind::haste, Column<&AuttributeVO::haste>},
    {StatusKind::scale, Column<&AuttributeVO::scale>},
    {StatusKind::bounce, Column<&AuttributeVO::bounce>},
    {StatusKind::through, Column<&AuttributeVO::through>},
    {StatusKind::split, Column<&AuttributeVO::split>},
    {StatusKind::trace, Column<&AuttributeVO::trace>},
    {StatusKind::bulletDamageUp, Column<&AuttributeVO::bulletDamageUp>},
    {StatusKind::sputtering, Column<&AuttributeVO::sputtering>},
    {StatusKind::bulletSpeedUp, Column<&AuttributeVO::bulletSpeedUp>},
};

void Limit(FloatNumeric& numeric, float min, float max = std::numeric_limits<float>::max()) {
    // The bounds are captured by value, because the limiter is used long after this call.
    numeric.SetLimiter([min, max](float value) { return Clamp(value, min, max); });
}

// The rating that gives half of the maximum effect.
constexpr float halfEffectRating = 50;

// A rating of 0 gives 1, 50 gives 1.5 and 150 gives 1.75. However high the rating, the factor
// stays below 2.
float RatingFactor(float rating) { return 1 + rating / (rating + halfEffectRating); }

}  // namespace

CharacterStatus::CharacterStatus() {
    // These numerics aren't part of `numerics_`, so their limits survive `StripNumerics` and need
    // to be set only once.
    for (FloatNumeric* rate :
         {&GainBuffAttributeModifyRate, &GainHPRecoverRate, &StrengthLevelUpGrowRate, &AgilityLevelUpGrowRate, &IntellectLevelUpGrowRate}) {
        Limit(*rate, 0);
    }
    Limit(GainCreateItemRate, -100, 100);
    Limit(GainDodgeRate, -100, 100);
}

void CharacterStatus::Describe(Fields<CharacterStatus>& f) {
    f("statusID", &CharacterStatus::statusID);
    f("attackList", &CharacterStatus::attackList);
    f("autoAttackList", &CharacterStatus::autoAttackList);
    f("characterSize", &CharacterStatus::characterSize);
}
REGISTER(CharacterStatus);
REGISTER(FollowerStatus);

const AuttributeVO* CharacterStatus::Define() const { return AuttributeCfg::Instance().GetData(statusID); }

bool CharacterStatus::IsBoss() const {
    const AuttributeVO* row = Define();
    return row && row->isBoss;
}

const FloatNumeric* CharacterStatus::GetStatusByType(CharacterStatusType type) const {
    const auto index = static_cast<size_t>(type);
    const bool hasNumeric =
        hasNumerics_ && index < numerics_.size() && type != StatusKind::maxHPGrow && type != StatusKind::attackValueGrow;
    return hasNumeric ? &numerics_[index] : nullptr;
}

FloatNumeric* CharacterStatus::GetStatusByType(CharacterStatusType type) {
    // The cast is legal because this overload is called on an object that isn't const.
    return const_cast<FloatNumeric*>(std::as_const(*this).GetStatusByType(type));
}

float CharacterStatus::FinalValue(CharacterStatusType type) const {
    const FloatNumeric* numeric = GetStatusByType(type);
    // A missing numeric counts as 0, so the combat functions also work before the initialisation.
    return numeric ? numeric->FinalValue() : 0;
}

void CharacterStatus::AddTestBoost(CharacterStatusType type, float amount) {
    FloatNumeric* numeric = GetStatusByType(type);
    if (!numeric) return;
    // The modifier is stored in `testBoosts_`, so that it outlasts this call.
    numeric->AddModifier(testBoosts_.emplace_back(amount));
    numeric->Calculation();
}

// ---- Initialisation

void CharacterStatus::Init() {
    reverseNegativeTransform_ = false;
    Lv = 1;
    exp = 0;
    // Comes before the listeners below are added. It removes those of an earlier `Init`, which
    // would otherwise be called twice.
    InitStatusDictionary();
    // The limits are set before the maximum health is read below. A recalculation isn't requested
    // here.
    ApplyAttributeLimitRangeSetting(false);
    if (!hasNumerics_) {
        // Failed to initialise the attributes of the unit with the id {0}
        if (Logger* logger = Logger::Instance()) logger->LogError(Format("单位属性ID为：{0}初始化报错了", statusID));
        return;
    }

    hp_ = MaxHP();
    Numeric(StatusKind::maxHP).onValueChanged.Add(this, &CharacterStatus::ClampHP);
    Follow(StatusKind::speedValue, &CharacterStatus::ApplySpeed);
    // `Follow` reacts only to changes, so the starting value has to be applied by hand.
    ApplySpeed();
    Follow(StatusKind::attackSpeed, &CharacterStatus::ApplyAttackSpeed);
    Follow(StatusKind::attackSpeedAddition, &CharacterStatus::ApplyAttackSpeed);

    // In a repeated `Init`, the object's scale still contains the last applied factor. An object
    // of size 1 that was scaled by 1.5 now has 1.5, and 1.5 / 1.5 restores the original 1. `total`
    // has to be set before `Init`.
    if (appliedScale_ != 0) originScale_ = total->GetObject().LocalScale() / appliedScale_;
    ApplyScale();
    Follow(StatusKind::scale, &CharacterStatus::ApplyScale);

    if (total->HasTag(EntityTag::Enemy)) {
        HPShowRegister();
        // `exchange` returns the old flag and sets it, so a repeated `Init` doesn't subscribe a
        // second time.
        if (!std::exchange(followsHPShowSetting_, true)) Visitor::UserData()->AddHPShowTypeEvent(this, &CharacterStatus::HPShowRegister);
    }

    regenerationTime_ = 0;
    RestartRegeneration();
    Follow(StatusKind::HPRecoverValue, &CharacterStatus::RestartRegeneration);

    // This is the base value. The extra attribute `EnhanceSlotCount` adds its modifiers on top.
    EnhanceSlotValue.SetBaseValue(TallivarGameConfigSetting::instance()->ModuleMaxCount);
    EnhanceSlotValue.Calculation();
    WatchMainAttributes();
}

void CharacterStatus::InitStatusDictionary() {
    const AuttributeVO* row = Define();
    StripNumerics();
    if (!row) return;
    hasNumerics_ = true;
    Lv = 1;
    for (const AttributeColumn& column : attributeColumns) Numeric(column.kind).SetBaseValue(column.read(*row));
    for (MainAttribute& main : mainAttributes_) main.needsTransform = true;
}

void CharacterStatus::InitStatusDictionary(const CharacterStatus& source, float rate) {
    StripNumerics();
    hasNumerics_ = source.hasNumerics_;
    if (!hasNumerics_) {
        // Failed to initialise the inherited attributes
        if (Logger* logger = Logger::Instance()) logger->LogError("继承百分比属性初始化报错了");
        return;
    }
    for (const AttributeColumn& column : attributeColumns) {
        // Takes the final values of the source, so its modifiers become part of the base value
        // here. With a rate of 0.5, an attack of 80 becomes 40, while a crit rate of 20 stays 20.
        // Later changes of the source have no effect.
        Numeric(column.kind).SetBaseValue(source.FinalValue(column.kind) * (column.isScaledForClones ? rate : 1));
    }
    ApplyAttributeLimitRangeSetting(false);
    // Set after the limits, which can lower the maximum health.
    SetHP(MaxHP());
    WatchMainAttributes();
}

void CharacterStatus::StripNumerics() {
    for (FloatNumeric& numeric : numerics_) {
        // The listeners go first, so that clearing the modifiers can't call them. The base values
        // and the limiters stay.
        numeric.onValueChanged.RemoveAll();
        numeric.OnModifierChanged.RemoveAll();
        numeric.ClearModifier();
    }
}

void CharacterStatus::SetAttributeLimitRangeEnabled(bool enabled) {
    useAttributeLimitRange_ = enabled;
    // The numerics may already be in use, so their values are recalculated. Before the
    // initialisation only the flag is stored, and `Init` applies it.
    ApplyAttributeLimitRangeSetting(true);
}

void CharacterStatus::ApplyAttributeLimitRangeSetting(bool refreshValues) {
    if (!hasNumerics_) return;
    for (const AttributeColumn& column : attributeColumns) {
        FloatNumeric& numeric = Numeric(column.kind);
        // Null if the limits are turned off or the table has no row for this attribute. Either
        // way, an earlier limiter is removed.
        const AttributeLimitRangeVO* range = useAttributeLimitRange_ ? AttributeLimitRangeCfg::Instance().GetData(column.kind) : nullptr;
        range ? Limit(numeric, range->min, range->max) : numeric.SetLimiter(nullptr);
        if (refreshValues) numeric.Calculation();
    }
}

// ---- Attributes that control other components

void CharacterStatus::Follow(CharacterStatusType type, void (CharacterStatus::*handler)()) {
    // One change can raise both events, so a handler has to bear repeated calls. `ApplySpeed` and
    // `ApplyScale` do, because they set a value instead of adding to it.
    Numeric(type).OnModifierChanged.Add(this, handler);
    Numeric(type).onValueChanged.Add(this, handler);
}

void CharacterStatus::ApplySpeed() {
    if (!total || !total->motor) return;
    // Sets only the base value, so that modifiers on the motor's own numeric are kept.
    total->motor->maxMoveSpeedBase.SetBaseValue(FinalValue(StatusKind::speedValue));
    total->motor->maxMoveSpeedBase.Calculation();
}

void CharacterStatus::ApplyAttackSpeed() {
    if (total && total->castProjectileManager) total->castProjectileManager->RefreshMainComponentCD();
}

void CharacterStatus::ApplyScale() {
    appliedScale_ = FinalValue(StatusKind::scale);
    // Starts from the original scale and not from the current one, so repeated calls don't
    // multiply.
    if (total) total->GetObject().SetLocalScale(originScale_ * appliedScale_);
}

// ---- Values for combat

float CharacterStatus::ATK(float rate) const { return FinalValue(StatusKind::attackValue) * rate; }
float CharacterStatus::SpecialATK(float rate) const { return FinalValue(StatusKind::specialAttackValue) * rate; }
float CharacterStatus::CRIT() const { return FinalValue(StatusKind::critAddition); }
// The extra dodge rate is added as points: 10 and 5 give 15.
float CharacterStatus::DODGE() const { return FinalValue(StatusKind::dodgeRate) + GainDodgeRate.FinalValue(); }

float CharacterStatus::HIT(float rate) const {
    return FinalValue(StatusKind::baseHit) * RatingFactor(FinalValue(StatusKind::hitValue)) * rate;
}

float CharacterStatus::DEF(float rate) const {
    // A defense of 50 gives 50 / 100 = 0.5, and 150 gives 0.25. `rate` weakens the defense: 50 at
    // a rate of 0.5 gives 50 / 75, about 0.67. A negative defense counts as 0 and gives 1.
    return halfEffectRating / (std::max(FinalValue(StatusKind::defenseValue), 0.f) * rate + halfEffectRating);
}

float CharacterStatus::RECOVERYTR() const {
    return FinalValue(StatusKind::baseRecovery) * RatingFactor(FinalValue(StatusKind::recoveryValue));
}

bool CharacterStatus::CritRateAmend(float& critValueRate) const {
    // The rate is in percent. At 20, a roll of 12.5 is critical and one of 60 isn't.
    const bool isCritical = Range(0.f, 100.f) < FinalValue(StatusKind::critRate);
    // Overwritten in both cases, so the caller gets 0 without a critical hit, whatever it passed
    // in.
    critValueRate = isCritical ? CRIT() : 0;
    return isCritical;
}

}  // namespace tallivar
