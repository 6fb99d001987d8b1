#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/input/Controls.h"

namespace tallivar {

// The letters on the player's keyboard: The<KeyboardLayout>(). A Key is a position, and its name only fits a US keyboard: in France, Key::Q
// has an A on it.
class KeyboardLayout {
public:
    KeyboardLayout();

    // Returns the letter, digit or sign on a key: "A", "É", ";". Empty for keys without one.
    std::string_view LetterOn(Key key) const { return letters_[static_cast<size_t>(key)]; }
    // Raised when the player has switched to another layout.
    Event<> onChanged;

    // clang-format off
    // The keys that type something, row by row.
    static constexpr std::array typingKeys = {
        Key::Backquote, Key::Key1, Key::Key2, Key::Key3, Key::Key4, Key::Key5, Key::Key6, Key::Key7, Key::Key8, Key::Key9, Key::Key0, Key::Minus, Key::Equals,
        Key::Q, Key::W, Key::E, Key::R, Key::T, Key::Y, Key::U, Key::I, Key::O, Key::P, Key::LeftBracket, Key::RightBracket, Key::Backslash,
        Key::A, Key::S, Key::D, Key::F, Key::G, Key::H, Key::J, Key::K, Key::L, Key::Semicolon, Key::Quote,
        Key::IntlBackslash, Key::Z, Key::X, Key::C, Key::V, Key::B, Key::N, Key::M, Key::Comma, Key::Period, Key::Slash};
    static constexpr std::u32string_view american = U"`1234567890-=qwertyuiop[]\\asdfghjkl;'<zxcvbnm,./";
    // clang-format on

    // Sets what these keys type without Shift, in the same order. Called by the window and by scripts. The system doesn't know the keys for
    // accents, which type nothing alone. They are named as on a US keyboard, unless another key already has that letter.
    void Set(std::u32string_view typed);
    static constexpr char32_t unknown = U' ';

private:
    std::array<std::string, controlCount<Key>> letters_;
};

}  // namespace tallivar
