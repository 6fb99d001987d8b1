#pragma once

// Parts of a text. All results point into the given text.
//   searching   ContainsString, ContainsStringLength
//   cutting     SubstringByLength, GetRemoveLastIndexOf, GetRemoveLastPreIndexOf, GetRemoveLastPreLastIndexOf
//   paths       GetFileLastPath, GetFileName

#include <span>
#include <string_view>

namespace tallivar {

// Return the first entry in the list of candidates that occurs anywhere in the text, or an empty result. The second function takes each
// character of `letters` as a candidate
std::string_view ContainsString(std::string_view text, std::span<const std::string_view> candidates);
std::string_view ContainsString(std::string_view text, std::string_view letters);
// Returns whether `data` occurs in the text, but only looks at the first place where the text has the first character of `data`.
bool ContainsStringLength(std::string_view text, std::string_view data);

// Returns the first `letters` characters of the text. A character of several bytes is never split.
std::string_view SubstringByLength(std::string_view text, int letters);
// Return the text before the last mark, after the first mark, and after the last mark. If there is no mark, they return the whole text.
std::string_view GetRemoveLastIndexOf(std::string_view text, char mark);
std::string_view GetRemoveLastPreIndexOf(std::string_view text, std::string_view mark);
std::string_view GetRemoveLastPreLastIndexOf(std::string_view text, std::string_view mark);

// Return the parts of a path before and after its last slash or backslash. The first function throws std::invalid_argument if there is
// none.
std::string_view GetFileLastPath(std::string_view path);
std::string_view GetFileName(std::string_view path);

}  // namespace tallivar
