#pragma once

#include <string_view>

namespace tallivar {

// How much of a save's text can be read, from worst to best.
enum class SaveCondition {
    Empty,       // no text, which isn't damage
    Unreadable,  // no valid root, or a root without "DataSet"
    Damaged,     // a valid root, but not every leaf, entry or character
    Whole,
};

SaveCondition ConditionOfSave(std::string_view rootText);

// An empty text counts as whole for a leaf and an entry
bool IsWholeLeaf(std::string_view leafText);
bool IsWholeEntry(std::string_view entryText);

}  // namespace tallivar
