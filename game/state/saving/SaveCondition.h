#pragma once

#include <string_view>

namespace tallivar {

// How much of a save's text can be read, from worst to best.
enum class SaveCondition {
    Empty,       // there is nothing, which is no damage
    Unreadable,  // not even its root, or that has no "DataSet"
    Damaged,     // its root, but not every leaf, entry or letter
    Whole,
};

SaveCondition ConditionOfSave(std::string_view rootText);

// An empty text counts as whole on these two levels
bool IsWholeLeaf(std::string_view leafText);
bool IsWholeEntry(std::string_view entryText);

}  // namespace tallivar
