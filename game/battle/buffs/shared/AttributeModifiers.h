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

// A change of an attribute, as the file of a buff or an enhancement defines it.
struct AttributeModifyData {
    CharacterStatusType statusType{};
    bool isMulti = false;
    float value = 0;
    bool dontMultiByLevel = false;

    static void Describe(Fields<AttributeModifyData>& f);

    ModifierKind Kind() const { return isMulti ? ModifierKind::Multi : ModifierKind::Add; }
    // Returns the value for `count` layers or levels: `value` × `count` if it is added to the attribute, or `value` to the power of `count`
    // if it multiplies the attribute.
    float Times(int count) const;
};

// A modifier of an attribute. Its `kind` decides whether it adds to the attribute, multiplies it, or multiplies the final result.
class ValuedModifier {
public:
    ValuedModifier(ModifierKind kind, float value);

    FloatModifier& Get();
    const FloatModifier& Get() const { return const_cast<ValuedModifier*>(this)->Get(); }
    // Changes the value of the modifier. The attributes that contain it must be recalculated afterwards.
    void SetValue(float value);
    // Whether the modifier is enabled and changes anything. Adding 0 or multiplying by 1 doesn't count.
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

    // Return whether an attribute is modified, and by which modifiers. Those that change nothing are ignored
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

// Changes of attributes that aren't in the attribute table. Files define them as three parallel lists: the attributes, whether the change
// is flat or a rate, and the amounts.
class ExtraAttributeChanges {
public:
    static void Describe(Fields<ExtraAttributeChanges>& f);

    std::vector<ExtraAttrType> listAddAttributeType;
    std::vector<ModifierType> listModifierType;
    std::vector<float> listAddAttributeValue;

protected:
    // Removes the active changes, and applies those of the three lists, each `count` times.
    void ApplyChanges(const CharacterTotalController& total, int count);
    void WithdrawChanges() { activeHandles_.clear(); }

private:
    std::vector<ExtraHandle> activeHandles_;
};

// Returns how many complete steps fit into the value, or 0 if the step is 0.
float WholeSteps(float value, float step);

}  // namespace tallivar
