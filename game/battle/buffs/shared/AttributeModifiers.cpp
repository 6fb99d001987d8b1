/*
 * Turns configured values into modifiers on a character's attributes and takes them away again.
 * AttributeModifiers owns the modifiers of ordinary attributes: Set creates or changes one by its
 * index and recalculates, and Clear removes them together. ExtraAttributeChanges instead holds
 * handles, and rebuilds all its changes whenever the count changes.
 */
#include "game/battle/buffs/shared/AttributeModifiers.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void AttributeModifyData::Describe(Fields<AttributeModifyData>& f) {
    f("statusType", &AttributeModifyData::statusType);
    f("isMulti", &AttributeModifyData::isMulti);
    f("value", &AttributeModifyData::value);
    f("dontMultiByLevel", &AttributeModifyData::dontMultiByLevel);
}

// An added value of 5 gives 15 for a count of 3, and a factor of 1.1 gives 1.21 for a count of 2.
// A count of 0 gives 0 or 1, which changes nothing. `dontMultiByLevel` isn't looked at here, so
// callers have to choose the count accordingly.
float AttributeModifyData::Times(int count) const {
    return isMulti ? std::pow(value, static_cast<float>(count)) : value * static_cast<float>(count);
}

// The variant starts with its first alternative, FloatModifierAdd, so only the other two kinds
// need to be created. This has to happen before SetValue, which writes to the alternative that is
// present.
ValuedModifier::ValuedModifier(ModifierKind kind, float value) {
    if (kind == ModifierKind::Multi) modifier_.emplace<FloatModifierMulti>();
    if (kind == ModifierKind::FinalMulti) modifier_.emplace<FloatModifierFinalMulti>();
    SetValue(value);
}

FloatModifier& ValuedModifier::Get() {
    return std::visit([](FloatModifier& modifier) -> FloatModifier& { return modifier; }, modifier_);
}

void ValuedModifier::SetValue(float value) {
    if (auto* add = std::get_if<FloatModifierAdd>(&modifier_)) add->addValue = value;
    if (auto* multi = std::get_if<FloatModifierMulti>(&modifier_)) multi->rate = value;
    if (auto* finalMulti = std::get_if<FloatModifierFinalMulti>(&modifier_)) finalMulti->rate = value;
}

// The comparison has a tolerance, so a tiny remainder from float arithmetic doesn't count as a
// change.
bool ValuedModifier::IsEffective() const {
    if (!Get().enable) return false;
    if (auto* add = std::get_if<FloatModifierAdd>(&modifier_)) return !Approximately(add->addValue, 0);
    if (auto* multi = std::get_if<FloatModifierMulti>(&modifier_)) return !Approximately(multi->rate, 1);
    return !Approximately(std::get<FloatModifierFinalMulti>(modifier_).rate, 1);
}

// Indexes must be used without gaps: with two entries, 0 and 1 change an existing one, 2 adds one,
// and 3 makes `at` throw. An existing entry keeps its type and kind, so callers must pass the same
// ones for the same index.
void AttributeModifiers::Set(size_t index, CharacterStatus& status, CharacterStatusType type, ModifierKind kind, float value) {
    status_ = status;
    if (index == entries_.size()) entries_.push_back({type, ValuedModifier(kind, value)});
    ValuedModifier& modifier = entries_.at(index).modifier;
    modifier.SetValue(value);
    if (FloatNumeric* numeric = status.GetStatusByType(type)) {
        numeric->AddModifier(modifier.Get());
        numeric->AddRefreshDirty();
        numeric->Calculation();
    }
}

// Removes all modifiers before any attribute is recalculated, so that listeners don't see an effect that is only partly removed.
void AttributeModifiers::Clear() {
    // Listeners that ask Affects or Collect during the recalculation already find no entries. If
    // the character's status no longer exists, the entries are just dropped.
    std::vector<Entry> entries = std::exchange(entries_, {});
    CharacterStatus* status = status_.Get();
    if (!status) return;
    for (Entry& entry : entries) {
        if (FloatNumeric* numeric = status->GetStatusByType(entry.type)) numeric->RemoveModifier(entry.modifier.Get());
    }
    for (const Entry& entry : entries) {
        if (const FloatNumeric* numeric = status->GetStatusByType(entry.type)) numeric->Calculation();
    }
}

bool AttributeModifiers::Affects(CharacterStatusType type) const {
    return std::ranges::any_of(entries_, [&](const Entry& entry) { return entry.type == type && entry.modifier.IsEffective(); });
}

// The pointers lead into `entries_`, so they must not be kept beyond the next Set that adds an
// entry, or beyond Clear.
void AttributeModifiers::Collect(CharacterStatusType type, std::vector<const FloatModifier*>& result) const {
    for (const Entry& entry : entries_) {
        if (entry.type == type && entry.modifier.IsEffective()) result.push_back(&entry.modifier.Get());
    }
}

void ExtraAttributeChanges::Describe(Fields<ExtraAttributeChanges>& f) {
    f("listAddAttributeType", &ExtraAttributeChanges::listAddAttributeType);
    f("listModifierType", &ExtraAttributeChanges::listModifierType).Mark(cell::AsLongAs, "listAddAttributeType");
    f("listAddAttributeValue", &ExtraAttributeChanges::listAddAttributeValue).Mark(cell::AsLongAs, "listAddAttributeType");
}

// Replaces the earlier changes instead of adding to them: an amount of 5 gives 15 for a count of
// 3, and a later call with 4 gives 20 in total. Rates are scaled in the same linear way, not
// raised to a power. The earlier changes are withdrawn even if the character has no extra status.
void ExtraAttributeChanges::ApplyChanges(const CharacterTotalController& total, int count) {
    WithdrawChanges();
    if (!total.extraStatus) return;
    for (size_t i = 0; i < listAddAttributeType.size(); ++i) {
        const float value = listAddAttributeValue.at(i) * static_cast<float>(count);
        // The change lasts as long as its handle is kept, which is why WithdrawChanges only has to
        // clear the list.
        activeHandles_.push_back(total.extraStatus->Modify(listAddAttributeType[i], listModifierType.at(i), value));
    }
}

// Rounds down, also below zero: a value of 7 with a step of 3 gives 2, and -1 with the same step
// gives -1.
float WholeSteps(float value, float step) { return step == 0 ? 0 : std::floor(value / step); }

}  // namespace tallivar
