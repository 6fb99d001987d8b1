#pragma once

#include <set>
#include <string>
#include <string_view>

#include "engine/core/fields/FieldType.h"

namespace tallivar {

class SceneObject;
struct MarkKind;

// Compares ids, ignoring case.
struct LessIgnoringCase {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const;
};
using IdSet = std::set<std::string, LessIgnoringCase>;

// Adds the texts of all fields that have this mark (common/Marks.h), except blank ones. The first overload searches a described value and
// everything that it owns. The second one searches all components at and below an object, active or not, and the states of their state
// machines.
void CollectMarkedTexts(ValueView value, const MarkKind& mark, IdSet& ids);
void CollectMarkedTexts(const SceneObject& root, const MarkKind& mark, IdSet& ids);

}  // namespace tallivar
