// What the effects of buffs and of enhancements share to change attributes.
#pragma once

#include <variant>
#include <vector>

#include "engine/core/Ref.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/character/status/ExtraAttrType.h"
#include "game/common/Numerics.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

class CharacterStatus;
class CharacterTotalController;

// One authored change of an attribute.
struct AttributeModifyData {
    CharacterStatusType statusType{};
    bool isMulti = false;
    float value = 0;
    bool dontMultiByLevel = false;

    static void Describe(Fields<AttributeModifyData>& f);

    ModifierKind Kind() const { return isMulti ? ModifierKind::Multi : ModifierKind::Add; }
    // Taken so many times: a sum, or for a multiplier a power.
    float Times(int count) const;
};

// An adding, multiplying or finally multiplying modifier, whose kind is data.
class ValuedModifier {
public:
    ValuedModifier(ModifierKind kind, float value);

    FloatModifier& Get();
    const FloatModifier& Get() const { return const_cast<ValuedModifier*>(this)->Get(); }
    // The numerics that hold it must be recalculated afterwards.
    void SetValue(float value);
    // Enabled, and neither adding 0 nor multiplying by 1.
    bool IsEffective() const;

private:
    std::variant<FloatModifierAdd, FloatModifierMulti, FloatModifierFinalMulti> modifier_;
};

// The modifiers that one effect has put on a character's attributes. They are valued in place: taking one off meanwhile would cut the
// health for good, if it is on the maximum.
class AttributeModifiers {
public:
    // Values the modifier at that index, and makes it if it is the next one. The attribute is recalculated inside the call.
    void Set(size_t index, CharacterStatus& status, CharacterStatusType type, ModifierKind kind, float value);
    void Clear();

    // These two count effective modifiers only
    bool Affects(CharacterStatusType type) const;
    void Collect(CharacterStatusType type, std::vector<const FloatModifier*>& result) const;

private:
    struct Entry {
        CharacterStatusType type;
        ValuedModifier modifier;
    };

    Ref<CharacterStatus> status_;
    std::vector<Entry> entries_;
};

// Changes of extra attributes, authored as three parallel lists.
class ExtraAttributeChanges {
public:
    static void Describe(Fields<ExtraAttributeChanges>& f);

    std::vector<ExtraAttrType> listAddAttributeType;
    std::vector<ModifierType> listModifierType;
    std::vector<float> listAddAttributeValue;

protected:
    // Replaces the changes in force by the authored ones, taken so many times.
    void ApplyChanges(const CharacterTotalController& total, int count);
    void WithdrawChanges() { activeHandles_.clear(); }

private:
    std::vector<ExtraHandle> activeHandles_;
};

// So many whole steps fit into the value; none if the step is 0.
float WholeSteps(float value, float step);

}  // namespace tallivar
