#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/character/status/ExtraAttrType.h"
#include "game/common/Numerics.h"

namespace tallivar {

// A change of an attribute by `CharacterExtraStatus`. It lasts until the handle is disposed, overwritten or destroyed. A copy of the handle
// has no effect.
class [[nodiscard]] ExtraHandle {
public:
    void Dispose() { *this = {}; }

private:
    friend class CharacterExtraStatus;
    FloatModifierAdd modifier_;
    IntModifierAdd wholeModifier_;
};

// Attributes that aren't in the attribute table, such as dodge charges, pickup radius and revives. For each type, the flat changes are
// added up, and so are the rates. Late in the frame both sums are applied to the number that the type stands for, such as the pickup
// radius.
class CharacterExtraStatus final : public ManagerBase {
public:
    CharacterExtraStatus();
    ~CharacterExtraStatus() override;

    // Changes an attribute that isn't in the attribute table, until the returned handle is disposed. Several rates are added up, not
    // multiplied. The version for integers stores the change, but has no effect
    ExtraHandle Modify(ExtraAttrType type, ModifierType modifierType, float value);
    ExtraHandle Modify(ExtraAttrType type, ModifierType modifierType, int value);

    // Returns the sum of the flat changes or that of the rates, where 0.5 means 50 % more.
    FloatNumeric* GetFloat(ExtraAttrType type, ModifierType modifierType, bool createIfMissing = true);
    // Returns the sum of the flat changes, multiplied by 1 + the sum of the rates.
    float GetFinalInt(ExtraAttrType type) const;
    // Returns the number that the type stands for, such as the pickup radius, including all changes. For integer types, or if there is no
    // such number, returns `GetFinalInt` instead.
    float GetFinalFloat(ExtraAttrType type) const;

    void MarkDirty(ExtraAttrType type);
    void ApplyAll();

    void OnCreated() override { WantHook(Hook::Late, !dirtyTypes_.empty()); }
    void OnLate() override;

private:
    struct Extra;

    Extra& ExtraOf(ExtraAttrType type);
    void Apply(ExtraAttrType type);

    // The sums of the changes for each type of attribute. They are created with the first change of that type, because most creatures never
    // have one.
    std::array<std::unique_ptr<Extra>, extraAttrTypeCount> extras_;
    std::vector<ExtraAttrType> dirtyTypes_, dirtyBuffer_;
};

}  // namespace tallivar
