#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/battle/character/status/ExtraAttrType.h"
#include "game/common/Numerics.h"

namespace tallivar {

// One change of an extra attribute. It lasts until the handle is disposed, overwritten or destroyed. A copy holds no change.
class [[nodiscard]] ExtraHandle {
public:
    void Dispose() { *this = {}; }

private:
    friend class CharacterExtraStatus;
    FloatModifierAdd modifier_;
    IntModifierAdd wholeModifier_;
};

// The attributes that live elsewhere than in the attribute table: dodge charges, pickup radius, revives. It sums the changes of each
// type, and late in the frame writes the sums as two modifiers onto the numeric where that type takes effect.
class CharacterExtraStatus final : public ManagerBase {
public:
    CharacterExtraStatus();
    ~CharacterExtraStatus() override;

    // Rates add up. The whole-number form is only recorded, and reaches no target
    ExtraHandle Modify(ExtraAttrType type, ModifierType modifierType, float value);
    ExtraHandle Modify(ExtraAttrType type, ModifierType modifierType, int value);

    // The sum of one kind of change.
    FloatNumeric* GetFloat(ExtraAttrType type, ModifierType modifierType, bool createIfMissing = true);
    // The flat sum times one plus the rate sum.
    float GetFinalInt(ExtraAttrType type) const;
    // The final value of the numeric where the type takes effect; `GetFinalInt` for the whole-number types and without such a numeric.
    float GetFinalFloat(ExtraAttrType type) const;

    void MarkDirty(ExtraAttrType type);
    void ApplyAll();

    void OnCreated() override { WantHook(Hook::Late, !dirtyTypes_.empty()); }
    void OnLate() override;

private:
    struct Extra;

    Extra& ExtraOf(ExtraAttrType type);
    void Apply(ExtraAttrType type);

    // Made at the first change of their type: most creatures never have one.
    std::array<std::unique_ptr<Extra>, extraAttrTypeCount> extras_;
    std::vector<ExtraAttrType> dirtyTypes_, dirtyBuffer_;
};

}  // namespace tallivar
