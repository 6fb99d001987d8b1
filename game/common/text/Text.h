#pragma once

// Plain text, as tables and names bring it:
//   lenient numbers   ToInt32, ToFloat (and TryToInt32, TryToFloat, which tell 0 from nonsense)
//   strict words      ToBool, ToEnum
//   cutting           Trimmed, SplitText, GetNamePart
//   comparing         EqualsIgnoringCase
//   replacing         ReplaceAll, RemoveRichTags
//   vectors           FloatGet, Vector2Parse, Vector2IntParse, Vector3Parse, Vector3IntParse, Vector4Parse
//   colours           ToHex, HexToColor
//   numbers, times    FillZero, ConvertSeconds, FormatTime_MMSS_TimeSpan

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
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
// Takes out pairs of tags around a single word, and every other copy of those tags. Tags around blanks or without a partner stay.
std::string RemoveRichTags(std::string text);

// The first number in the text, without exponent and beginning with a digit; 0 if there is none.
float FloatGet(std::string_view text);
// One such number between each two commas: "(3,5)". Too few parts give zero, further ones are ignored. Whole numbers are truncated.
Vec2 Vector2Parse(std::string_view text);
Vec3 Vector3Parse(std::string_view text);
Vec4 Vector4Parse(std::string_view text);
inline Vec2Int Vector2IntParse(std::string_view text) { return Vector2Parse(text); }
inline Vec3Int Vector3IntParse(std::string_view text) { return Vector3Parse(text); }

// "FF8000FF". Reading throws std::invalid_argument unless the text begins with eight such digits.
std::string ToHex(Colour colour);
Colour HexToColor(std::string_view text);

// Zeroes go before everything, also before a minus.
std::string FillZero(int number, int places);
// "59:59", then "01:00:00"; the second goes on with "60:00".
std::string ConvertSeconds(int seconds);
std::string FormatTime_MMSS_TimeSpan(float seconds);

template <class E>
E ToEnum(std::string_view text) {
    if (text.empty()) return E{};
    if (const std::optional<E> named = MemberNamed<E>(Trimmed(text))) return *named;
    if (const std::optional<int> number = TryToInt32(text)) return static_cast<E>(*number);
    throw std::invalid_argument("\"" + std::string(text) + "\" is no member of " + std::string(NameOf<E>()));
}

}  // namespace tallivar
