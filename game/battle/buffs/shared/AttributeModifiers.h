// Attribute changes that the effects of buffs and enhancements have in common.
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

// A change of an attribute as authored.
struct AttributeModifyData {
    CharacterStatusType statusType{};
    bool isMulti = false;
    float value = 0;
    bool dontMultiByLevel = false;

    static void Describe(Fields<AttributeModifyData>& f);

    ModifierKind Kind() const { return isMulti ? ModifierKind::Multi : ModifierKind::Add; }
    // The value if it is applied `count` times: multiplied by that, or for a multiplier raised to that power.
    float Times(int count) const;
};

// A modifier that adds, multiplies or finally multiplies, depending on its `kind`.
class ValuedModifier {
public:
    ValuedModifier(ModifierKind kind, float value);

    FloatModifier& Get();
    const FloatModifier& Get() const { return const_cast<ValuedModifier*>(this)->Get(); }
    // Afterwards the numerics that contain this modifier must be recalculated.
    void SetValue(float value);
    // Whether it is enabled and changes anything: adding 0 or multiplying by 1 doesn't count.
    bool IsEffective() const;

private:
    std::variant<FloatModifierAdd, FloatModifierMulti, FloatModifierFinalMulti> modifier_;
};

// The modifiers that an effect has added to a character's attributes. Their values are changed in place, because removing one for a moment
// would lower the maximum health and permanently cut off the current health.
class AttributeModifiers {
public:
    // Sets the value of the modifier at this index, or adds it if it is the next one. The attribute is recalculated at once.
    void Set(size_t index, CharacterStatus& status, CharacterStatusType type, ModifierKind kind, float value);
    void Clear();

    // Both consider only modifiers that change something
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
    // Replaces the current changes by the authored ones, applied `count` times.
    void ApplyChanges(const CharacterTotalController& total, int count);
    void WithdrawChanges() { activeHandles_.clear(); }

private:
    std::vector<ExtraHandle> activeHandles_;
};

// The number of complete steps that fit into the value. Returns 0 if the step is 0.
float WholeSteps(float value, float step);

}  // namespace tallivar
