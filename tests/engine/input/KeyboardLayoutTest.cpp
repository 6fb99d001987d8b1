/*
 * Feeds a KeyboardLayout the characters of several keyboards and checks the label it gives for a
 * few keys, and how often it announces a change.
 */
#include "engine/input/KeyboardLayout.h"

#include <gtest/gtest.h>

namespace tallivar {
namespace {

TEST(KeyboardLayout, TellsWhatIsOnAKey) {
    const struct {
        std::u32string_view typed;
        std::string q, minus, leftBracket, quote, besideShift, space;
    } cases[] = {
        {KeyboardLayout::american, "Q", "-", "[", "'", "<", ""},
        {U"²1234567890)=azertyuiop $*qsdfghjklmµ<wxcvbn,;:!", "A", ")", "[", "µ", "<", ""},
        {U"º1234567890'¡qwertyuiop +çasdfghjklñ <zxcvbnm,.-", "Q", "'", "[", "", "<", ""},
        {U"ё1234567890-=йцукенгшщзхъ\\фывапролджэ/ячсмитьбю.", "Й", "-", "Х", "Э", "/", ""},
        {U";1234567890-=/'קראטוןםפ][\\שדגכעיחלךף,<זסבהנמצתץ.", "Q", "-", "[", "'", "<", ""},
    };
    KeyboardLayout keyboard;
    int changes = 0;
    const Subscription counting = keyboard.onChanged.Add([&] { ++changes; });
    // In the second row "a" stands in Q's place and is told as a capital. In the last row Q types
    // "/", so the label stays Q.
    for (const auto& [typed, q, minus, leftBracket, quote, besideShift, space] : cases) {
        keyboard.Set(typed);
        EXPECT_EQ(keyboard.LetterOn(Key::Q), q);
        EXPECT_EQ(keyboard.LetterOn(Key::Minus), minus);
        EXPECT_EQ(keyboard.LetterOn(Key::LeftBracket), leftBracket);
        EXPECT_EQ(keyboard.LetterOn(Key::Quote), quote);
        EXPECT_EQ(keyboard.LetterOn(Key::IntlBackslash), besideShift);
        EXPECT_EQ(keyboard.LetterOn(Key::Space), space);
    }
    // There are five rows but four changes, as the first sets the American layout that the
    // keyboard already has.
    EXPECT_EQ(changes, 4);
}

}  // namespace
}  // namespace tallivar
