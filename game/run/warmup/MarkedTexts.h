#pragma once

#include <set>
#include <string>
#include <string_view>

#include "engine/core/fields/FieldType.h"

namespace tallivar {

class SceneObject;
struct MarkKind;

// Ids that differ only in letter case are one.
struct LessIgnoringCase {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const;
};
using IdSet = std::set<std::string, LessIgnoringCase>;

// Adds the texts of all fields that carry the mark (common/Marks.h), leaving out blank ones: those of a described value and all that
// it owns, or those of all components at and below an object, active or not, and of the states of their machines.
void CollectMarkedTexts(ValueView value, const MarkKind& mark, IdSet& ids);
void CollectMarkedTexts(const SceneObject& root, const MarkKind& mark, IdSet& ids);

}  // namespace tallivar
