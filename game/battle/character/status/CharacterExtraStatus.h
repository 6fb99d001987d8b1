#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/character/status/ExtraAttrType.h"
#include "game/common/Numerics.h"

namespace tallivar {

// A change of an extra attribute. It lasts until the handle is disposed, overwritten or destroyed. A copy of the handle has no effect.
class [[nodiscard]] ExtraHandle {
public:
    void Dispose() { *this = {}; }

private:
    friend class CharacterExtraStatus;
    FloatModifierAdd modifier_;
    IntModifierAdd wholeModifier_;
};

// Attributes that aren't in the attribute table, such as dodge charges, pickup radius and revives. Changes are added up for each type. Late
// in the frame the sums are applied, as two modifiers of the numeric that the type affects.
class CharacterExtraStatus final : public ManagerBase {
public:
    CharacterExtraStatus();
    ~CharacterExtraStatus() override;

    // Changes an extra attribute until the returned handle is disposed. Several rates are added up, not multiplied. The version for
    // integers stores the change, but has no effect
    ExtraHandle Modify(ExtraAttrType type, ModifierType modifierType, float value);
    ExtraHandle Modify(ExtraAttrType type, ModifierType modifierType, int value);

    // Returns the sum of the flat changes or of the rates.
    FloatNumeric* GetFloat(ExtraAttrType type, ModifierType modifierType, bool createIfMissing = true);
    // Returns the sum of the flat changes, multiplied by 1 + the sum of the rates.
    float GetFinalInt(ExtraAttrType type) const;
    // Returns the final value of the affected numeric. For integer types, and if there is no such numeric, returns `GetFinalInt` instead.
    float GetFinalFloat(ExtraAttrType type) const;

    void MarkDirty(ExtraAttrType type);
    void ApplyAll();

    void OnCreated() override { WantHook(Hook::Late, !dirtyTypes_.empty()); }
    void OnLate() override;

private:
    struct Extra;

    Extra& ExtraOf(ExtraAttrType type);
    void Apply(ExtraAttrType type);

    // The sums for each type. They are created with the first change of that type, because most creatures never have one.
    std::array<std::unique_ptr<Extra>, extraAttrTypeCount> extras_;
    std::vector<ExtraAttrType> dirtyTypes_, dirtyBuffer_;
};

}  // namespace tallivar
