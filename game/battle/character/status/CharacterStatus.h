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

// The values of a heal. The listeners of `onAddHPAmend` can change them before it is applied.
struct HPRecoverInfo {
    float baseValue = 0;
    float recoverRate = 1;
    float FinalValue() const { return baseValue * recoverRate; }
};

// A character's attributes, health and level. Other code changes an attribute only by adding and removing modifiers.
//
// Pointers to attributes stay valid. `Init` removes the modifiers and listeners of all attributes and sets new base values, but doesn't
// change rates that aren't attributes, such as `ExpExtraAddRate`.
class CharacterStatus : public ManagerBase {
public:
    static constexpr int kindCount = static_cast<int>(CharacterStatusType::bulletSpeedUp) + 1;
    static constexpr std::array MainAttributeTypes{CharacterStatusType::strength, CharacterStatusType::agility,
                                                   CharacterStatusType::intellect};

    CharacterStatus();
    static void Describe(Fields<CharacterStatus>& f);

    // The character's id, and whom it attacks
    int statusID = 0;              // id of the character in the attribute table
    EntityTagList attackList;      // tags of the entities that the character's attacks can hit
    EntityTagList autoAttackList;  // tags of the entities at which the character aims automatically
    CharacterSize characterSize = CharacterSize::Small;
    bool isHide = false;  // if true, the character can't be found or hit
    const AuttributeVO* Define() const;
    bool IsBoss() const;

    // Attributes, each a number with modifiers. The two types for growth have no such number, and a character that isn't in the attribute
    // table has none at all. GetStatusByType returns null for these, and FinalValue returns 0
    FloatNumeric* GetStatusByType(CharacterStatusType type);
    const FloatNumeric* GetStatusByType(CharacterStatusType type) const;
    float FinalValue(CharacterStatusType type) const;
    // Limits the attributes to the ranges of the limit table. Only used for the player's character
    bool UseAttributeLimitRange() const { return useAttributeLimitRange_; }
    void SetAttributeLimitRangeEnabled(bool enabled);

    // Rates that other parts of the game read, such as this factor for the experience that the character gains
    FloatNumeric ExpExtraAddRate{1};
    FloatNumeric EffectHitAddRate;  // percentage points that are added to the chance of each hit to add a buff
    FloatNumeric GainBuffAttributeModifyRate{1};
    FloatNumeric GainHPRecoverRate;
    FloatNumeric GainCreateItemRate;  // percentage points that are added to the chance of enemies to drop something
    FloatNumeric GainDodgeRate;
    FloatNumeric StrengthLevelUpGrowRate{1}, AgilityLevelUpGrowRate{1}, IntellectLevelUpGrowRate{1};
    FloatNumeric PhysicsAttackGrowValue, EnergyAttackGrowValue;
    IntNumeric EnhanceSlotValue{6};
    IntNumeric multiDamageNum, damageCanRebound;
    int EnhanceSlotCount() const { return EnhanceSlotValue.FinalValue(); }
    bool CanRebound() const { return damageCanRebound.FinalValue() > 0; }

    // Values for the calculation of hits. ATK is the damage of an attack with the damage factor `rate`
    virtual float ATK(float rate) const;
    virtual float SpecialATK(float rate) const;
    virtual float HIT(float rate) const;  // force of a hit with the factor `rate`; strong hits make the target flinch
    virtual float DEF(float rate) const;  // fraction of the damage that the defence lets through; `rate` is a factor for the defence
    virtual float AS(float rate) const { return rate; }
    virtual float CRIT() const;
    virtual float RECOVERYTR() const;
    float DODGE() const;  // chance to dodge a hit, in percent
    static float DELAYT(float diffValue) { return diffValue; }
    // Decides at random whether a hit is critical. If so, `critValueRate` becomes the value by which the damage factor increases, otherwise
    // 0.
    virtual bool CritRateAmend(float& critValueRate) const;

    // Health. Values above the maximum are reduced to it, which raises `onHPChange` once more. There is no lower limit
    float HP() const { return hp_; }
    void SetHP(float value);
    float MaxHP() const { return FinalValue(CharacterStatusType::maxHP); }
    float ChangeHP() const { return changeHP_; }
    virtual float HPRATE() const;
    bool IsDead() const { return hp_ <= 0; }
    Event<CharacterStatus&> onHPChange;

    // Healing. AddHP returns whether the health has changed. It does nothing for dead characters and at full health
    bool AddHP(float add);
    float HPRecoveryRate() const { return 1 + GainHPRecoverRate.FinalValue(); }
    PriorityActionEvent<HPRecoverInfo&> onAddHPAmend;

    // Change the maximum health. An increase also heals by the same amount. To change a modifier that was already added, pass its new value
    void AddMaxHP(FloatModifierAdd& modifier, std::optional<float> targetChangeValue = {});
    void AddMaxHP(FloatModifierMulti& modifier, std::optional<float> targetChangeRate = {});
    void ReduceMaxHP(FloatModifier& modifier);

    // Shows an enemy's health bar after a hit, unless the player has turned health bars off.
    void ShowHPAction(const BeHurtInfo& info);

    // The character's level, and its experience
    int Lv = 1;
    float exp = 0;  // experience since the last level
    float LevelUpNeedExp() const;
    float EXPRate() const;
    void AddExp(float addExp);
    void LevelUp();
    Event<> onLevelUp;

    // If true, negative values of strength, agility and intellect count as positive ones for the attributes that depend on them
    bool ReverseNegativeMainAttributeTransform() const { return reverseNegativeTransform_; }
    void SetReverseNegativeMainAttributeTransform(bool value);

    // For developers: adds a flat amount until the next `Init`.
    void AddTestBoost(CharacterStatusType type, float amount);

    using ManagerBase::Init;
    void Init() override;
    virtual void InitStatusDictionary();
    // Initialises the attributes of a clone. Their base values are the final values of `source`. Attack, health, defence and main
    // attributes are multiplied by `rate`.
    virtual void InitStatusDictionary(const CharacterStatus& source, float rate);
    // Regenerates the character's health over time.
    void UpdateAction(float deltaTime) override;
    // Applies changes of the main attributes to the attributes that depend on them.
    void HandleLateUpdate() override;

private:
    // The effects of strength, agility or intellect on other attributes, and the attribute's changes since the last update.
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
