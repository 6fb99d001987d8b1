#pragma once

#include <array>
#include <optional>
#include <vector>

#include "game/battle/character/EntityTag.h"
#include "game/battle/character/ManagerBase.h"
#include "game/common/Callbacks.h"
#include "game/common/Numerics.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

struct AuttributeVO;
struct BeHurtInfo;

enum class CharacterSize { Small, Medium, Big };
ENUM_NAMES(CharacterSize, Small, Medium, Big);

// A heal that is about to happen. The listeners of `onAddHPAmend` may change it.
struct HPRecoverInfo {
    float baseValue = 0;
    float recoverRate = 1;
    float FinalValue() const { return baseValue * recoverRate; }
};

// A character's attributes, health and level. Others change an attribute only by adding and removing modifiers.
//
// The numerics never move, so a pointer to one may be kept. Another `Init` takes off their modifiers and listeners and writes new bases;
// the rates below keep theirs.
class CharacterStatus : public ManagerBase {
public:
    static constexpr int kindCount = static_cast<int>(CharacterStatusType::bulletSpeedUp) + 1;
    static constexpr std::array MainAttributeTypes{CharacterStatusType::strength, CharacterStatusType::agility,
                                                   CharacterStatusType::intellect};

    CharacterStatus();
    static void Describe(Fields<CharacterStatus>& f);

    // Who it is
    int statusID = 0;              // its row in the attribute table
    EntityTagList attackList;      // whom its attacks may hit
    EntityTagList autoAttackList;  // whom it aims at
    CharacterSize characterSize = CharacterSize::Small;
    bool isHide = false;  // searches and contacts pass over it
    const AuttributeVO* Define() const;
    bool IsBoss() const;

    // Attributes. The two growth kinds have no numeric, and a character without a row has none at all: null, and the value 0
    FloatNumeric* GetStatusByType(CharacterStatusType type);
    const FloatNumeric* GetStatusByType(CharacterStatusType type) const;
    float FinalValue(CharacterStatusType type) const;
    // Clamps the attributes by the limit table. On for the player's character only
    bool UseAttributeLimitRange() const { return useAttributeLimitRange_; }
    void SetAttributeLimitRangeEnabled(bool enabled);

    // Rates that other systems scale by
    FloatNumeric ExpExtraAddRate{1};
    FloatNumeric EffectHitAddRate;  // percentage points on the chance of its buffs
    FloatNumeric GainBuffAttributeModifyRate{1};
    FloatNumeric GainHPRecoverRate;
    FloatNumeric GainCreateItemRate;  // percentage points on the chance of drops
    FloatNumeric GainDodgeRate;
    FloatNumeric StrengthLevelUpGrowRate{1}, AgilityLevelUpGrowRate{1}, IntellectLevelUpGrowRate{1};
    FloatNumeric PhysicsAttackGrowValue, EnergyAttackGrowValue;
    IntNumeric EnhanceSlotValue{6};
    IntNumeric multiDamageNum, damageCanRebound;
    int EnhanceSlotCount() const { return EnhanceSlotValue.FinalValue(); }
    bool CanRebound() const { return damageCanRebound.FinalValue() > 0; }

    // Combat read-outs
    virtual float ATK(float rate) const;
    virtual float SpecialATK(float rate) const;
    virtual float HIT(float rate) const;  // stagger power
    virtual float DEF(float rate) const;  // the share of damage that gets through
    virtual float AS(float rate) const { return rate; }
    virtual float CRIT() const;
    virtual float RECOVERYTR() const;
    float DODGE() const;  // in percent
    static float DELAYT(float diffValue) { return diffValue; }
    // Rolls for a critical hit. `critValueRate` becomes what it adds to the damage rate, or 0.
    virtual bool CritRateAmend(float& critValueRate) const;

    // Health. Setting caps it at the maximum, which raises `onHPChange` one more time; there is no lower limit
    float HP() const { return hp_; }
    void SetHP(float value);
    float MaxHP() const { return FinalValue(CharacterStatusType::maxHP); }
    float ChangeHP() const { return changeHP_; }
    virtual float HPRATE() const;
    bool IsDead() const { return hp_ <= 0; }
    Event<CharacterStatus&> onHPChange;

    // Healing. Refused for the dead and at full health
    bool AddHP(float add);
    float HPRecoveryRate() const { return 1 + GainHPRecoverRate.FinalValue(); }
    PriorityActionEvent<HPRecoverInfo&> onAddHPAmend;

    // Changing the maximum so that health follows: a gain heals. A modifier that is on already needs its new value
    void AddMaxHP(FloatModifierAdd& modifier, std::optional<float> targetChangeValue = {});
    void AddMaxHP(FloatModifierMulti& modifier, std::optional<float> targetChangeRate = {});
    void ReduceMaxHP(FloatModifier& modifier);

    // Shows an enemy's health bar for a hit, unless the player has turned bars off.
    void ShowHPAction(const BeHurtInfo& info);

    // Levels
    int Lv = 1;
    float exp = 0;  // within the present level
    float LevelUpNeedExp() const;
    float EXPRate() const;
    void AddExp(float addExp);
    void LevelUp();
    Event<> onLevelUp;

    // Makes negative strength, agility and intellect count as positive when they feed other attributes
    bool ReverseNegativeMainAttributeTransform() const { return reverseNegativeTransform_; }
    void SetReverseNegativeMainAttributeTransform(bool value);

    // For developers: a flat amount that stays until the next `Init`.
    void AddTestBoost(CharacterStatusType type, float amount);

    using ManagerBase::Init;
    void Init() override;
    virtual void InitStatusDictionary();
    // For a clone: the source's final values become the bases, those of attack, health, defence and the main attributes times the rate.
    virtual void InitStatusDictionary(const CharacterStatus& source, float rate);
    // Regeneration.
    void UpdateAction(float deltaTime) override;
    // Lets changed main attributes feed the others.
    void HandleLateUpdate() override;

private:
    // What one of strength, agility and intellect gives to other attributes, and how it has changed.
    struct MainAttribute {
        static constexpr int targetCount = 7;
        std::array<FloatModifierAdd, targetCount> modifiers;
        float lastValue = 0, pendingIncrease = 0;
        bool needsTransform = false;
    };

    FloatNumeric& Numeric(CharacterStatusType type) { return numerics_[static_cast<size_t>(type)]; }
    void StripNumerics();
    void ApplyAttributeLimitRangeSetting(bool refreshValues);
    void Follow(CharacterStatusType type, void (CharacterStatus::*handler)());
    void ApplySpeed();
    void ApplyAttackSpeed();
    void ApplyScale();

    void ClampHP();
    void SetMaxHPModifier(FloatModifier& modifier, float& value, std::optional<float> target);
    void ChangeMaxHP(float diff);
    void RestartRegeneration();
    void HPShowRegister();
    void UpdateHPShow();

    void ReportExp(float addExp);
    void ShowLevelUp();
    void Grow();
    void WatchMainAttributes();
    void NoteMainAttribute(size_t index);
    void TransformMainAttribute(size_t index);
    void Feed(CharacterStatusType target, FloatModifierAdd& modifier, float value);
    void AnnounceIncrease(size_t index);

    std::array<FloatNumeric, kindCount> numerics_;
    std::array<MainAttribute, MainAttributeTypes.size()> mainAttributes_;
    std::vector<FloatModifierAdd> testBoosts_;
    Vec3 originScale_{1};
    float appliedScale_ = 1;
    float hp_ = 10, changeHP_ = 0;
    float regenerationTime_ = 0, regenerationInterval_ = 0;
    float unreportedExp_ = 0;
    bool hasNumerics_ = false, useAttributeLimitRange_ = false, reverseNegativeTransform_ = false;
    bool hasTriggeredDeadHPShow_ = false, followsHPShowSetting_ = false;
};

class FollowerStatus final : public CharacterStatus {};

}  // namespace tallivar
