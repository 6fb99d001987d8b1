// Enhancement effects that change the owner's attributes, health and experience.

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/shared/AttributeModifiers.h"
#include "game/battle/buffs/shared/ModifyOperation.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"

namespace tallivar {

// Changes attributes of the owner while active. Each entry of the list uses its index as its slot
// in `modifiers_`, so a new level sets the same slots again with new values. The list must
// therefore keep its order while the effect is active.
class EnhanceTemplateEffect_ModifyAttribute : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_ModifyAttribute>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("modifyDataList", &EnhanceTemplateEffect_ModifyAttribute::modifyDataList);
    }

private:
    void OnEffect() override {
        for (size_t i = 0; const AttributeModifyData& data : modifyDataList) {
            // At level 3 the entry is multiplied by 3, or by 1 if it doesn't depend on the level.
            modifiers_.Set(i++, *Owner().status, data.statusType, data.Kind(), data.Times(data.dontMultiByLevel ? 1 : Level()));
        }
    }
    void OnLevelUP() override { OnEffect(); }
    void OnDisableEffect() override { modifiers_.Clear(); }

    std::vector<AttributeModifyData> modifyDataList;
    AttributeModifiers modifiers_;
};
REGISTER(EnhanceTemplateEffect_ModifyAttribute);

class EnhanceTemplateEffect_ModifyExtraAttribute : public EnhanceTemplateEffectBase, public ExtraAttributeChanges {
public:
    static void Describe(Fields<EnhanceTemplateEffect_ModifyExtraAttribute>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f.Base<ExtraAttributeChanges>();
        f("dontMultiByLevel", &EnhanceTemplateEffect_ModifyExtraAttribute::dontMultiByLevel);
    }

private:
    // Passes the whole current level rather than the step since the last one. OnLevelUP calls this
    // again, without withdrawing the earlier changes first.
    void OnEffect() override { ApplyChanges(Owner(), dontMultiByLevel ? 1 : Level()); }
    void OnLevelUP() override { OnEffect(); }
    void OnDisableEffect() override { WithdrawChanges(); }

    bool dontMultiByLevel = false;
};
REGISTER(EnhanceTemplateEffect_ModifyExtraAttribute);

// For each `mainValue` of one attribute above the threshold, adds `transValue` to another one.
class EnhanceTemplateEffect_ModifyMainAttributeTransformValue : public EnhanceTemplateEffectBase {
public:
    using Self = EnhanceTemplateEffect_ModifyMainAttributeTransformValue;
    static void Describe(Fields<Self>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("type", &Self::type);
        f("mainValue", &Self::mainValue);
        f("transType", &Self::transType);
        f("transValue", &Self::transValue);
        f("transformLimit", &Self::transformLimit);
        f("thresholdValue", &Self::thresholdValue);
    }

private:
    void OnEffect() override {
        // The bonus has to follow the source attribute, which can change at any time while the
        // effect is active. If the status has no such attribute there is nothing to follow, and
        // the bonus is computed just once, below.
        if (FloatNumeric* source = Owner().status->GetStatusByType(type)) following_ = source->onValueChanged.Add([this] { Revalue(); });
        Revalue();
    }
    void OnDisableEffect() override {
        // Stops following before the modifier is removed. Otherwise, if the removal changed the
        // source attribute, Revalue would add the bonus again.
        following_.End();
        modifiers_.Clear();
    }
    void Revalue() {
        CharacterStatus& status = *Owner().status;
        // Only complete steps count, and a value below the threshold gives 0 instead of a negative
        // bonus. With a threshold of 10, a `mainValue` of 5 and a `transValue` of 2, an attribute
        // of 37 is 27 above the threshold: 5 steps, so a bonus of 10. The level has no influence.
        const float bonus = WholeSteps(std::max(status.FinalValue(type) - thresholdValue, 0.f), mainValue) * transValue;
        // Slot 0 is used each time, so the new bonus takes the place of the last one. A limit of 8
        // would reduce the 10 above to 8.
        modifiers_.Set(0, status, transType, ModifierKind::Add, transformLimit == 0 ? bonus : std::min(bonus, transformLimit));
    }

    CharacterStatusType type{}, transType{};
    float mainValue = 0, transValue = 0, thresholdValue = 0;
    float transformLimit = 0;  // 0 for no limit
    AttributeModifiers modifiers_;
    Subscription following_;
};
REGISTER(EnhanceTemplateEffect_ModifyMainAttributeTransformValue);

// Gives something on activation and again at each level, and never takes it back.
class GiftEnhanceEffect : public EnhanceTemplateEffectBase {
    // Final, so that derived effects only have to write OnEffect, which gives the full amount
    // again at each level.
    void OnLevelUP() final { OnEffect(); }
    void OnDisableEffect() final {}
};

class EnhanceTemplateEffect_RecoverCurrentHP : public GiftEnhanceEffect {
public:
    enum class RecoverType { Value, Percent };
    static void Describe(Fields<EnhanceTemplateEffect_RecoverCurrentHP>& f);

private:
    void OnEffect() override {
        CharacterStatus& status = *Owner().status;
        // The percentage is a fraction of the maximum health at this moment: 0.1 with a maximum of
        // 500 gives 50. The level doesn't multiply either amount, since each level brings another
        // call.
        status.AddHP(recoverType == RecoverType::Percent ? status.MaxHP() * recoverHPPercent : recoverHPValue);
    }

    RecoverType recoverType = RecoverType::Value;
    float recoverHPValue = 10, recoverHPPercent = 0.1f;
};
ENUM_NAMES(EnhanceTemplateEffect_RecoverCurrentHP::RecoverType, Value, Percent);

void EnhanceTemplateEffect_RecoverCurrentHP::Describe(Fields<EnhanceTemplateEffect_RecoverCurrentHP>& f) {
    // Names the common base directly, as GiftEnhanceEffect has no fields of its own.
    f.Base<EnhanceTemplateEffectBase>();
    f("recoverType", &EnhanceTemplateEffect_RecoverCurrentHP::recoverType);
    f("recoverHPValue", &EnhanceTemplateEffect_RecoverCurrentHP::recoverHPValue);
    f("recoverHPPercent", &EnhanceTemplateEffect_RecoverCurrentHP::recoverHPPercent);
}
REGISTER(EnhanceTemplateEffect_RecoverCurrentHP);

class EnhanceTemplateEffect_AddExp : public GiftEnhanceEffect {
public:
    static void Describe(Fields<EnhanceTemplateEffect_AddExp>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("IsRate", &EnhanceTemplateEffect_AddExp::IsRate);
        f("addExp", &EnhanceTemplateEffect_AddExp::addExp);
        f("addExpRate", &EnhanceTemplateEffect_AddExp::addExpRate);
        f("useGlobalParameter", &EnhanceTemplateEffect_AddExp::useGlobalParameter);
        f("globalParameterName", &EnhanceTemplateEffect_AddExp::globalParameterName);
    }

private:
    void OnEffect() override {
        CharacterStatus& status = *Owner().status;
        // As a rate, the amount is a multiple of what the status reports as needed for a level up:
        // a rate of 2 with 100 needed gives 200. The need is read once, before any experience is
        // added.
        const float own = IsRate ? status.LevelUpNeedExp() * static_cast<float>(addExpRate) : static_cast<float>(addExp);
        // The global variable is added on top in both modes, as plain experience. It isn't
        // multiplied by the rate.
        status.AddExp(own + static_cast<float>(useGlobalParameter ? WholeNumberIn(GlobalVariable(globalParameterName)) : 0));
    }

    bool IsRate = false, useGlobalParameter = false;
    int addExp = 0;
    int addExpRate = 0;  // number of complete levels
    std::string globalParameterName;
};
REGISTER(EnhanceTemplateEffect_AddExp);

}  // namespace tallivar
