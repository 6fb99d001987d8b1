/*
 * Translates between SDL's input and the engine's. Events arrive in ReportToDevices, which turns
 * their codes and positions into keys, buttons and screen pixels and hands them to Devices. The
 * lookups in the other direction serve code that creates events, and ReadKeyboardLayout uses one
 * to ask SDL for the letter on each typing key. Both directions share the same tables, so they
 * can't drift apart, but the order of the entries matters where a key or scancode occurs twice.
 */
#include "engine/input/SdlEvents.h"

#include <SDL.h>

#include "engine/core/The.h"
#include "engine/input/Devices.h"
#include "engine/input/KeyboardLayout.h"

namespace tallivar {
namespace {

// Keys that have the same order in SDL and here.
struct KeyRun {
    // The first key of the run. The key n places after it belongs to the scancode n places after
    // the first one.
    Key key;
    int scancode;
    // The run {Key::F1, SDL_SCANCODE_F1, 12} reaches up to F12. SDL has 0 after 9, so the digits
    // need two runs.
    int length = 1;
};

// clang-format off
constexpr KeyRun keyRuns[] = {
    {Key::A, SDL_SCANCODE_A, 26},
    {Key::Key0, SDL_SCANCODE_0}, {Key::Key1, SDL_SCANCODE_1, 9},
    {Key::Pad0, SDL_SCANCODE_KP_0}, {Key::Pad1, SDL_SCANCODE_KP_1, 9},
    {Key::F1, SDL_SCANCODE_F1, 12}, {Key::F13, SDL_SCANCODE_F13, 3},
    {Key::LeftShift, SDL_SCANCODE_LSHIFT}, {Key::RightShift, SDL_SCANCODE_RSHIFT},
    {Key::LeftAlt, SDL_SCANCODE_LALT}, {Key::RightAlt, SDL_SCANCODE_RALT}, {Key::AltGr, SDL_SCANCODE_MODE},
    {Key::LeftCommand, SDL_SCANCODE_LGUI}, {Key::RightCommand, SDL_SCANCODE_RGUI},
    {Key::LeftControl, SDL_SCANCODE_LCTRL}, {Key::RightControl, SDL_SCANCODE_RCTRL},
    {Key::Shift, SDL_SCANCODE_LSHIFT}, {Key::Alt, SDL_SCANCODE_LALT}, {Key::Command, SDL_SCANCODE_LGUI}, {Key::Control, SDL_SCANCODE_LCTRL},
    {Key::Escape, SDL_SCANCODE_ESCAPE}, {Key::Escape, SDL_SCANCODE_AC_BACK},
    {Key::Backspace, SDL_SCANCODE_BACKSPACE}, {Key::Tab, SDL_SCANCODE_TAB}, {Key::Return, SDL_SCANCODE_RETURN},
    {Key::Space, SDL_SCANCODE_SPACE}, {Key::CapsLock, SDL_SCANCODE_CAPSLOCK},
    {Key::Backquote, SDL_SCANCODE_GRAVE}, {Key::Minus, SDL_SCANCODE_MINUS}, {Key::Equals, SDL_SCANCODE_EQUALS},
    {Key::LeftBracket, SDL_SCANCODE_LEFTBRACKET}, {Key::RightBracket, SDL_SCANCODE_RIGHTBRACKET}, {Key::Backslash, SDL_SCANCODE_BACKSLASH},
    {Key::IntlBackslash, SDL_SCANCODE_NONUSBACKSLASH},
    {Key::Semicolon, SDL_SCANCODE_SEMICOLON}, {Key::Quote, SDL_SCANCODE_APOSTROPHE},
    {Key::Comma, SDL_SCANCODE_COMMA}, {Key::Period, SDL_SCANCODE_PERIOD}, {Key::Slash, SDL_SCANCODE_SLASH},
    {Key::Insert, SDL_SCANCODE_INSERT}, {Key::Delete, SDL_SCANCODE_DELETE}, {Key::Home, SDL_SCANCODE_HOME}, {Key::End, SDL_SCANCODE_END},
    {Key::PageUp, SDL_SCANCODE_PAGEUP}, {Key::PageDown, SDL_SCANCODE_PAGEDOWN},
    {Key::LeftArrow, SDL_SCANCODE_LEFT}, {Key::RightArrow, SDL_SCANCODE_RIGHT},
    {Key::UpArrow, SDL_SCANCODE_UP}, {Key::DownArrow, SDL_SCANCODE_DOWN},
    {Key::Numlock, SDL_SCANCODE_NUMLOCKCLEAR}, {Key::Clear, SDL_SCANCODE_CLEAR},
    {Key::PadDivide, SDL_SCANCODE_KP_DIVIDE}, {Key::PadMultiply, SDL_SCANCODE_KP_MULTIPLY}, {Key::PadMinus, SDL_SCANCODE_KP_MINUS},
    {Key::PadPlus, SDL_SCANCODE_KP_PLUS}, {Key::PadEnter, SDL_SCANCODE_KP_ENTER}, {Key::PadPeriod, SDL_SCANCODE_KP_PERIOD},
    {Key::PadEquals, SDL_SCANCODE_KP_EQUALS},
};
// clang-format on

// In SDL's order, which starts at 1.
constexpr MouseControl mouseButtons[] = {MouseControl::LeftButton, MouseControl::MiddleButton, MouseControl::RightButton,
                                         MouseControl::Button4,    MouseControl::Button5,      MouseControl::Button6,
                                         MouseControl::Button7,    MouseControl::Button8,      MouseControl::Button9};

Key KeyAt(int scancode) {
    // The first match wins. The left Shift key is thus LeftShift, because the entry for Shift,
    // with the same scancode, comes later. For letters, the scancode of C is 2 after that of A and
    // gives Nth(Key::A, 2).
    for (const KeyRun& run : keyRuns) {
        if (scancode >= run.scancode && scancode < run.scancode + run.length) return Nth(run.key, scancode - run.scancode);
    }
    return Key::None;
}

MouseControl MouseButtonAt(int number) {
    // Number 1 is the left button at index 0. Numbers outside the table, such as 0 or 10, give
    // None.
    return number >= 1 && number <= std::ssize(mouseButtons) ? mouseButtons[number - 1] : MouseControl::None;
}

void ReportKey(Devices& devices, const SDL_KeyboardEvent& event) {
    const Key key = KeyAt(event.keysym.scancode);
    const bool down = event.type == SDL_KEYDOWN;
    // Repeats don't change whether the key is down, but they go on to become strokes, so a held
    // key keeps acting on text.
    if (!event.repeat) devices.ReportKey(key, down);
    if (!down || key == Key::None) return;

    // Shortcuts depend on the key's letter, so that Ctrl+A also works on a French keyboard.
    const SDL_Keycode letter = event.keysym.sym;
    // The modifiers come with the event, so they are those of the moment when the key was pressed.
    // Command counts as Control below.
    const int held = event.keysym.mod;
    // The key with an A on a French keyboard is reported as Key::Q above, but its stroke has
    // Key::A. Keys that type no letter from a to z keep their position.
    devices.ReportStroke({.key = letter >= SDLK_a && letter <= SDLK_z ? Nth(Key::A, letter - SDLK_a) : key,
                          .shift = (held & KMOD_SHIFT) != 0,
                          .control = (held & (KMOD_CTRL | KMOD_GUI)) != 0,
                          .alt = (held & KMOD_ALT) != 0});
}

}  // namespace

// For a corner of {10, 20}, a size of {400, 300} and 800 x 600 pixels, the point {110, 70} is
// {200, 100} from the upper left, and so {200, 500} with y pointing up. Neither side of the size
// may be 0.
Vec2 PictureInWindow::ToScreen(Vec2 point) const {
    const Vec2 fromUpperLeft = (point - corner) * (pixels / size);
    return {fromUpperLeft.x, pixels.y - fromUpperLeft.y};
}

// The inverse of ToScreen: with the same numbers, {200, 500} gives {110, 70} again. Here the
// pixels mustn't be 0.
Vec2 PictureInWindow::ToWindow(Vec2 pixel) const { return corner + Vec2(pixel.x, pixels.y - pixel.y) * (size / pixels); }

void ReportToDevices(const SDL_Event& event, const PictureInWindow& picture) {
    Devices& devices = The<Devices>();
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: return ReportKey(devices, event.key);
        // Finished text replaces the composition, so that is cleared before the text arrives.
        case SDL_TEXTINPUT: devices.ReportComposition(""); return devices.ReportStroke({.text = event.text.text});
        case SDL_TEXTEDITING: return devices.ReportComposition(event.edit.text);
        case SDL_MOUSEMOTION: return devices.ReportMouse(picture.ToScreen({event.motion.x, event.motion.y}));
        case SDL_MOUSEWHEEL: return devices.ReportWheel({event.wheel.preciseX, event.wheel.preciseY});
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // The position goes first, so that the click counts where it happened even if no
            // motion event came before it.
            devices.ReportMouse(picture.ToScreen({event.button.x, event.button.y}));
            return devices.ReportButton(MouseButtonAt(event.button.button), event.type == SDL_MOUSEBUTTONDOWN);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const SDL_TouchFingerEvent& finger = event.tfinger;
            // SDL gives fingers as fractions of the window from 0 to 1, while ToScreen expects
            // points.
            const Vec2 position = picture.ToScreen(Vec2(finger.x, finger.y) * picture.windowSize);
            return devices.ReportFinger(finger.fingerId, position, event.type != SDL_FINGERUP, finger.pressure);
        }
    }
}

void ReadKeyboardLayout() {
    std::u32string typed;
    for (const Key key : KeyboardLayout::typingKeys) {
        const SDL_Keycode letter = SDL_GetKeyFromScancode(SDL_Scancode(SdlScancodeOf(key)));
        // Leaves out 0, control characters and the space. Keys without a character have a keycode
        // made from their scancode, which the mask reveals.
        const bool isSign = letter > ' ' && !(letter & SDLK_SCANCODE_MASK);
        // Each key adds exactly one character, even an unknown one, because Set matches characters
        // to keys by their place.
        typed += isSign ? static_cast<char32_t>(letter) : KeyboardLayout::unknown;
    }
    The<KeyboardLayout>().Set(typed);
}

int SdlScancodeOf(Key key) {
    // Here too the first match wins: Key::Escape gives the real Escape key and not the Back key of
    // Android. Key::F3 is 2 places into its run and gives SDL_SCANCODE_F1 + 2.
    for (const KeyRun& run : keyRuns) {
        const int places = static_cast<int>(key) - static_cast<int>(run.key);
        if (places >= 0 && places < run.length) return run.scancode + places;
    }
    return SDL_SCANCODE_UNKNOWN;
}

int SdlButtonOf(MouseControl button) {
    for (int number = 1; number <= std::ssize(mouseButtons); ++number) {
        if (MouseButtonAt(number) == button) return number;
    }
    // SDL counts buttons from 1, so 0 can't be mistaken for one.
    return 0;
}

}  // namespace tallivar
