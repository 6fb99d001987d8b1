#pragma once

// Plain text, as tables and names bring it:
//   lenient numbers   ToInt32, ToFloat (and TryToInt32, TryToFloat, which tell 0 from nonsense)
//   strict words      ToBool, ToEnum
//   cutting           Trimmed, SplitText, GetNamePart
//   comparing         EqualsIgnoringCase
//   replacing         ReplaceAll

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/TypeName.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Blanks around the number and a sign are allowed. A float may have an exponent and commas between its thousands, and its
// decimal mark is a point on every device.
std::optional<int> TryToInt32(std::string_view text);
std::optional<float> TryToFloat(std::string_view text);

// The same, with 0 for whatever is no number.
int ToInt32(std::string_view text);
float ToFloat(std::string_view text);

// "true" or "false" in any letter case; an empty text is false. Throws std::invalid_argument for anything else.
bool ToBool(std::string_view text);
std::optional<bool> TryToBool(std::string_view text);

// A member's exact name, or a number; an empty text is the zero value. Throws std::invalid_argument for anything else.
template <class E>
E ToEnum(std::string_view text);

std::string_view Trimmed(std::string_view text);

// Empty pieces are kept, so there is always one piece more than there are separators. The pieces point into `text`.
std::vector<std::string_view> SplitText(std::string_view text, char separator);

// Part 1 of "Enemy_Boss_01" is "Boss". Empty if there is no such part.
std::string GetNamePart(std::string_view name, int index);

// Knows the letters A to Z only.
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// What has been put in is not searched again.
void ReplaceAll(std::string& text, std::string_view what, std::string_view with);

template <class E>
E ToEnum(std::string_view text) {
    if (text.empty()) return E{};
    if (const std::optional<E> named = MemberNamed<E>(Trimmed(text))) return *named;
    if (const std::optional<int> number = TryToInt32(text)) return static_cast<E>(*number);
    throw std::invalid_argument("\"" + std::string(text) + "\" is no member of " + std::string(NameOf<E>()));
}

}  // namespace tallivar
