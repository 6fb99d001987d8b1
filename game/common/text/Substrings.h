#pragma once

// Pieces of a text. All of them point into the text that was given.
//   searching   ContainsString, ContainsStringLength
//   cutting     SubstringByLength, GetRemoveLastIndexOf, GetRemoveLastPreIndexOf, GetRemoveLastPreLastIndexOf
//   paths       GetFileLastPath, GetFileName

#include <span>
#include <string_view>

namespace tallivar {

// The first of the candidates that occurs in the text, or nothing. The second form tries single letters.
std::string_view ContainsString(std::string_view text, std::span<const std::string_view> candidates);
std::string_view ContainsString(std::string_view text, std::string_view letters);
// Whether `data` stands where its first letter first occurs.
bool ContainsStringLength(std::string_view text, std::string_view data);

// The first letters, none of them cut in half.
std::string_view SubstringByLength(std::string_view text, int letters);
// What stands before the last mark, behind the first, and behind the last. Without the mark, the whole text.
std::string_view GetRemoveLastIndexOf(std::string_view text, char mark);
std::string_view GetRemoveLastPreIndexOf(std::string_view text, std::string_view mark);
std::string_view GetRemoveLastPreLastIndexOf(std::string_view text, std::string_view mark);

// What stands before and behind the last slash of either kind. The first throws std::invalid_argument if there is none.
std::string_view GetFileLastPath(std::string_view path);
std::string_view GetFileName(std::string_view path);

}  // namespace tallivar
