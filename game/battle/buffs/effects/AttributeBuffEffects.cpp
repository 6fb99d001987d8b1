// Buff effects that change attributes. Each class has its own formula.

#include <cmath>

#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/shared/AttributeModifiers.h"
#include "game/battle/buffs/shared/ModifyOperation.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"

namespace tallivar {

// Adds modifiers to the character's attributes, and updates their values when the number of layers or one observed numeric changes.
class AttributeBuffEffect : public BuffEffectBase {
public:
    // The order matters. The manager and the buff are stored first because OnFollowedChanged needs
    // them, and the first values are set before the subscription, so setting them can't call back
    // into this effect.
    void OnAdd(BuffManager& manager, BuffEntity& buff) override {
        status_ = manager.Total().status;
        // Without a status, nothing is subscribed or modified. The other hooks test `status_`
        // again, so they then do nothing for the rest of the buff's life.
        if (!status_) return;
        manager_ = manager;
        buff_ = buff;
        Revalue(buff.CurrentBufflayer());
        if (FloatNumeric* followed = Followed()) followed->onValueChanged.Add(this, &AttributeBuffEffect::OnFollowedChanged);
    }
    void OnLayerChanged(BuffManager&, BuffEntity& buff) override {
        if (status_) Revalue(buff.CurrentBufflayer());
    }
    void OnRemove(BuffManager&, BuffEntity&) override {
        // Followed() may dereference `status_`, so the status is tested first. The subscription
        // ends before the modifiers are cleared, because clearing them can change the followed
        // numeric, and that would call Revalue and set them again.
        if (FloatNumeric* followed = status_ ? Followed() : nullptr) followed->onValueChanged.RemoveAllOf(this);
        // From here on, OnFollowedChanged does nothing, even if a notification still arrives.
        buff_ = nullptr;
        modifiers_.Clear();
    }
    bool IsAffectingStatus(CharacterStatusType type) const override { return modifiers_.Affects(type); }
    void CollectStatusModifiers(CharacterStatusType type, std::vector<const FloatModifier*>& result) const override {
        modifiers_.Collect(type, result);
    }

protected:
    // Calls `Set` for each modifier, in order.
    virtual void Revalue(int layer) = 0;
    // The numeric whose changes call for new values, or null if only the layers matter. It is
    // called only while there is a status. It must give the same numeric in OnAdd and OnRemove, or
    // the subscription would be left behind.
    virtual FloatNumeric* Followed() const = 0;

    // `index` is the position of the entry in the effect's own list. Subclasses pass the same
    // index for the same entry at each Revalue, so keep the order of those lists stable while the
    // buff lasts.
    void Set(size_t index, CharacterStatusType type, ModifierKind kind, float value) { modifiers_.Set(index, *status_, type, kind, value); }
    CharacterStatus& Status() const { return *status_; }

private:
    // Takes the layers from the stored buff, since the notification brings no arguments, and runs
    // within RunAsHook because this call doesn't come from one of the buff's own hooks.
    void OnFollowedChanged() {
        if (buff_) buff_->RunAsHook(*manager_, [&] { Revalue(buff_->CurrentBufflayer()); });
    }

    Ref<BuffManager> manager_;
    Ref<BuffEntity> buff_;
    Ref<CharacterStatus> status_;
    AttributeModifiers modifiers_;
};

// An attribute effect that is scaled by the character's gain rate for buffs.
class GainedAttributeBuffEffect : public AttributeBuffEffect {
public:
    static void Describe(Fields<GainedAttributeBuffEffect>& f) {
        f("cantModifyRateByOutsideAttr", &GainedAttributeBuffEffect::cantModifyRateByOutsideAttr);
    }

protected:
    // Follows the gain rate only if Gain() uses it. Otherwise a change of the rate couldn't alter
    // the result.
    FloatNumeric* Followed() const override { return cantModifyRateByOutsideAttr ? nullptr : &Status().GainBuffAttributeModifyRate; }
    float Gain() const { return cantModifyRateByOutsideAttr ? 1 : Status().GainBuffAttributeModifyRate.FinalValue(); }

    bool cantModifyRateByOutsideAttr = false;
};

// Adds a fixed amount per layer.
class FlatAttributeBuffEffect : public GainedAttributeBuffEffect {
public:
    static void Describe(Fields<FlatAttributeBuffEffect>& f) {
        f.Base<GainedAttributeBuffEffect>();
        f("addAttributeType", &FlatAttributeBuffEffect::addAttributeType);
    }

protected:
    // The amount for one layer, before the gain rate is applied.
    virtual float BonusAt(size_t index) const = 0;
    void Revalue(int layer) override {
        for (size_t i = 0; i < addAttributeType.size(); ++i) {
            // For example, a bonus of 5 with 3 layers and a gain rate of 1.2 gives 5 * 3 * 1.2 =
            // 18. The whole amount is computed anew each time, so nothing adds up between calls.
            Set(i, addAttributeType[i], ModifierKind::Add, BonusAt(i) * static_cast<float>(layer) * Gain());
        }
    }

    std::vector<CharacterStatusType> addAttributeType;
};

class BuffEffectBase_AddAttribute : public FlatAttributeBuffEffect {
public:
    static void Describe(Fields<BuffEffectBase_AddAttribute>& f) {
        f.Base<FlatAttributeBuffEffect>();
        f("addAttributeValue", &BuffEffectBase_AddAttribute::addAttributeValue).Mark(cell::AsLongAs, "addAttributeType");
    }

protected:
    // The two lists are matched by position. `at` throws if this one is shorter than
    // `addAttributeType`.
    float BonusAt(size_t index) const override { return addAttributeValue.at(index); }

    std::vector<float> addAttributeValue;
};
REGISTER(BuffEffectBase_AddAttribute);

class BuffEffectBase_AddAttributeByAffixesTriggerParameterValue : public FlatAttributeBuffEffect {
public:
    using Self = BuffEffectBase_AddAttributeByAffixesTriggerParameterValue;
    static void Describe(Fields<Self>& f) {
        f.Base<FlatAttributeBuffEffect>();
        f("triggerNames", &Self::triggerNames).Mark(cell::AsLongAs, "addAttributeType");
    }

private:
    // The variable is read at each Revalue, but it isn't followed. A new value has an effect only
    // when the layers or the followed gain rate change next.
    float BonusAt(size_t index) const override { return NumberIn(GlobalVariable(triggerNames.at(index))); }

    std::vector<std::string> triggerNames;
};
REGISTER(BuffEffectBase_AddAttributeByAffixesTriggerParameterValue);

// Multiplies the amount by the number of enemies, which is only counted when the values are updated.
class BuffEffectBase_AddAttributeByEnemyCount : public BuffEffectBase_AddAttribute {
protected:
    static int EnemyCount() {
        const BattleSession* run = VSBattleManager::CurrentSession();
        // Outside a battle session the count is 0, so the bonus is 0 as well.
        return run ? run->Total->count : 0;
    }
    // For example, a value of 2 with 5 enemies gives 10 per layer, so 3 layers at a gain rate of 1
    // give 30.
    float BonusAt(size_t index) const override { return addAttributeValue.at(index) * static_cast<float>(EnemyCount()); }
};
REGISTER(BuffEffectBase_AddAttributeByEnemyCount);

// Updates the values whenever the number of enemies changes, but not when the gain rate does.
class BuffEffectBase_AddAttributeByEnemyCountRealTime : public BuffEffectBase_AddAttributeByEnemyCount {
    bool RequiresUpdate() const override { return true; }
    // Revalue still multiplies by the gain rate, so a new rate is picked up the next time the
    // enemies or the layers change.
    FloatNumeric* Followed() const override { return nullptr; }
    void OnUpdate(BuffManager& manager, BuffEntity& buff, float) override {
        // Goes through OnLayerChanged instead of calling Revalue directly, because that method
        // tests for a status first.
        if (EnemyCount() != counted_) OnLayerChanged(manager, buff);
    }
    void Revalue(int layer) override {
        // The count is stored here and not in OnUpdate, so that a Revalue caused by a change of
        // layers also counts as up to date and the next update doesn't repeat it.
        counted_ = EnemyCount();
        FlatAttributeBuffEffect::Revalue(layer);
    }

    int counted_ = 0;
};
REGISTER(BuffEffectBase_AddAttributeByEnemyCountRealTime);

// Here the gain rate scales the whole multiplier, not only the part above 1.
class BuffEffectBase_ModifyAttribute : public GainedAttributeBuffEffect {
public:
    static void Describe(Fields<BuffEffectBase_ModifyAttribute>& f) {
        f.Base<GainedAttributeBuffEffect>();
        f("modifyDataList", &BuffEffectBase_ModifyAttribute::modifyDataList);
    }

private:
    void Revalue(int layer) override {
        // If Times gives 1.2 and the gain rate is 1.5, the value is 1.8. Scaling only the part
        // above 1 would give 1.3.
        for (size_t i = 0; const AttributeModifyData& data : modifyDataList)
            Set(i++, data.statusType, data.Kind(), data.Times(layer) * Gain());
    }

    std::vector<AttributeModifyData> modifyDataList;
};
REGISTER(BuffEffectBase_ModifyAttribute);

// A multiplier for one attribute. The default rate of 1 changes nothing, and with
// `dontMultiByLayer` the rate counts once, however many layers there are.
struct FinalAttributeModifyData {
    CharacterStatusType statusType{};
    float rate = 1;
    bool dontMultiByLayer = false;

    static void Describe(Fields<FinalAttributeModifyData>& f) {
        f("statusType", &FinalAttributeModifyData::statusType);
        f("rate", &FinalAttributeModifyData::rate);
        f("dontMultiByLayer", &FinalAttributeModifyData::dontMultiByLayer);
    }
};

class BuffEffectBase_ModifyFinalAttribute : public GainedAttributeBuffEffect {
public:
    static void Describe(Fields<BuffEffectBase_ModifyFinalAttribute>& f) {
        f.Base<GainedAttributeBuffEffect>();
        f("modifyDataList", &BuffEffectBase_ModifyFinalAttribute::modifyDataList);
    }

private:
    void Revalue(int layer) override {
        for (size_t i = 0; const FinalAttributeModifyData& data : modifyDataList) {
            // Layers compound instead of adding up: a rate of 1.1 with 2 layers gives 1.21, not
            // 1.2.
            const float rate = std::pow(data.rate, static_cast<float>(data.dontMultiByLayer ? 1 : layer));
            // Here the gain rate scales only the distance from 1. A rate of 1.21 with a gain of
            // 1.5 gives 0.21 * 1.5 + 1 = 1.315. A reduction can go below zero, as with a rate of
            // 0.5 and a gain of 3, which gives -0.5, so the result is held at 0 to keep the
            // attribute's sign.
            Set(i++, data.statusType, ModifierKind::FinalMulti, std::max(0.f, (rate - 1) * Gain() + 1));
        }
    }

    std::vector<FinalAttributeModifyData> modifyDataList;
};
REGISTER(BuffEffectBase_ModifyFinalAttribute);

// For each `mainValue` of one attribute, adds `transValue` to another one per layer.
class BuffEffectBase_ModifyMainAttributeTransformValue : public AttributeBuffEffect {
public:
    using Self = BuffEffectBase_ModifyMainAttributeTransformValue;
    static void Describe(Fields<Self>& f) {
        f("type", &Self::type);
        f("mainValue", &Self::mainValue);
        f("transType", &Self::transType);
        f("transValue", &Self::transValue);
    }

private:
    // Follows the source attribute itself, so the bonus changes along with it. If the status has
    // no numeric for this type, only a change of layers updates the bonus.
    FloatNumeric* Followed() const override { return Status().GetStatusByType(type); }
    void Revalue(int layer) override {
        // The gain rate plays no part here. If WholeSteps gives 3, `transValue` is 2 and there are
        // 4 layers, the bonus is 3 * 2 * 4 = 24.
        Set(0, transType, ModifierKind::Add, WholeSteps(Status().FinalValue(type), mainValue) * transValue * static_cast<float>(layer));
    }

    CharacterStatusType type{}, transType{};
    float mainValue = 0, transValue = 0;
};
REGISTER(BuffEffectBase_ModifyMainAttributeTransformValue);

// ApplyChanges gets the total number of layers, not the difference, and is called again at each
// change without WithdrawChanges in between. It has to replace its earlier result for this to
// work.
class BuffEffectBase_AddExtraAttribute : public BuffEffectBase, public ExtraAttributeChanges {
    void OnAdd(BuffManager& manager, BuffEntity& buff) override { ApplyChanges(manager.Total(), buff.CurrentBufflayer()); }
    void OnLayerChanged(BuffManager& manager, BuffEntity& buff) override { OnAdd(manager, buff); }
    void OnRemove(BuffManager&, BuffEntity&) override { WithdrawChanges(); }
};
REGISTER(BuffEffectBase_AddExtraAttribute);

}  // namespace tallivar
