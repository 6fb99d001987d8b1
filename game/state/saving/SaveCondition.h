#pragma once

#include <string_view>

namespace tallivar {

// How much of a save's text can be read, from worst to best.
enum class SaveCondition {
    Empty,       // there is no text, which doesn't count as damage
    Unreadable,  // no valid root, or a root without "DataSet"
    Damaged,     // a valid root, but an invalid leaf, entry or byte
    Whole,
};

SaveCondition ConditionOfSave(std::string_view rootText);

// Return whether a text of the save can be read completely. For a module's leaf and for an entry in it, an empty text counts as complete.
bool IsWholeLeaf(std::string_view leafText);
bool IsWholeEntry(std::string_view entryText);

}  // namespace tallivar
