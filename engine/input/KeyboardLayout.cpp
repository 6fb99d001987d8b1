#include "engine/input/KeyboardLayout.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace tallivar {
namespace {

// The game's fonts have no such letters. Keyboards for these scripts also bear those of a US keyboard.
bool IsBeyondCyrillic(char32_t letter) { return letter >= 0x530 && u_isalpha(static_cast<UChar32>(letter)); }

// Keys bear capitals. But the capitals of µ and of the Turkish ı look like those of other keys.
char32_t Printed(char32_t typed) {
    const auto capital = static_cast<char32_t>(u_toupper(static_cast<UChar32>(typed)));
    return capital / 256 == typed / 256 ? capital : typed;
}

std::string ToText(char32_t letter) {
    char bytes[U8_MAX_LENGTH];
    int length = 0;
    U8_APPEND_UNSAFE(bytes, length, letter);
    return {bytes, static_cast<size_t>(length)};
}

}  // namespace

KeyboardLayout::KeyboardLayout() { Set(american); }

void KeyboardLayout::Set(std::u32string_view typed) {
    if (std::ranges::any_of(typed, IsBeyondCyrillic)) typed = american;
    const auto before = letters_;
    for (size_t i = 0; i < typingKeys.size(); ++i) {
        char32_t letter = typed[i];
        if (letter == unknown && typed.find(american[i]) == typed.npos) letter = american[i];
        letters_[static_cast<size_t>(typingKeys[i])] = letter == unknown ? "" : ToText(Printed(letter));
    }
    if (letters_ != before) onChanged.Raise();
}

}  // namespace tallivar
