#pragma once

// Helpers for text from tables and names:
//   lenient numbers   ToInt32, ToFloat (and TryToInt32, TryToFloat, which distinguish 0 from invalid text)
//   strict words      ToBool, ToEnum
//   splitting         Trimmed, SplitText, GetNamePart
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

// Accept spaces around the number and a sign. A float may have an exponent and commas between its thousands. The decimal separator is a
// point on every device.
std::optional<int> TryToInt32(std::string_view text);
std::optional<float> TryToFloat(std::string_view text);

// Convert a text to a number, or to 0 if it isn't one.
int ToInt32(std::string_view text);
float ToFloat(std::string_view text);

// Accepts "true" and "false" in upper or lower case. An empty text is false. Throws std::invalid_argument for anything else.
bool ToBool(std::string_view text);
std::optional<bool> TryToBool(std::string_view text);

// Accepts a member's exact name or a number. An empty text gives the value 0. Throws std::invalid_argument for anything else.
template <class E>
E ToEnum(std::string_view text);

std::string_view Trimmed(std::string_view text);

// Keeps empty parts, so there is always one part more than there are separators. The parts point into `text`.
std::vector<std::string_view> SplitText(std::string_view text, char separator);

// Returns a part of a name: part 1 of "Enemy_Boss_01" is "Boss". Empty if there is no such part.
std::string GetNamePart(std::string_view name, int index);

// Compares two texts. Only for the letters A to Z, upper and lower case count as equal.
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// Replaces every occurrence of `what` with `with`. The inserted text isn't searched again.
void ReplaceAll(std::string& text, std::string_view what, std::string_view with);
// Removes pairs of tags around a single word, and all other copies of these tags. Tags around text with spaces and tags without a partner
// remain.
std::string RemoveRichTags(std::string text);

// Returns the first number in the text, or 0. It must begin with a digit, and exponents aren't read.
float FloatGet(std::string_view text);
// Reads one number from each part between commas: "(3,5)". Too few parts give zero, surplus ones are ignored. Integer vectors are
// truncated.
Vec2 Vector2Parse(std::string_view text);
Vec3 Vector3Parse(std::string_view text);
Vec4 Vector4Parse(std::string_view text);
inline Vec2Int Vector2IntParse(std::string_view text) { return Vector2Parse(text); }
inline Vec3Int Vector3IntParse(std::string_view text) { return Vector3Parse(text); }

// Convert between a colour and "FF8000FF". Reading throws std::invalid_argument if the text doesn't begin with eight hexadecimal digits.
std::string ToHex(Colour colour);
Colour HexToColor(std::string_view text);

// Returns the number with zeros in front, so that it has at least `places` characters. The zeros come before a minus sign, too.
std::string FillZero(int number, int places);
// Return a time as minutes and seconds. After "59:59" the first function continues with "01:00:00", the second with "60:00".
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
