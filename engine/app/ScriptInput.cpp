#include "engine/app/ScriptInput.h"

#include <SDL.h>

#include <algorithm>

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/input/SdlEvents.h"

namespace tallivar {
namespace {

void Push(SDL_Event event) { SDL_PushEvent(&event); }

Vec2 InWindow(Vec2 place) { return PictureInWindow::Filling(The<Screen>().Size()).ToWindow(place); }

int ModifierAt(int scancode) {
    // In the order of their scancodes.
    constexpr int modifiers[] = {KMOD_LCTRL, KMOD_LSHIFT, KMOD_LALT, KMOD_LGUI, KMOD_RCTRL, KMOD_RSHIFT, KMOD_RALT, KMOD_RGUI};
    return scancode >= SDL_SCANCODE_LCTRL && scancode <= SDL_SCANCODE_RGUI ? modifiers[scancode - SDL_SCANCODE_LCTRL] : KMOD_NONE;
}

}  // namespace

void ScriptInput::SetKey(Key key, bool down) {
    const int scancode = SdlScancodeOf(key);
    modifiers_ = down ? modifiers_ | ModifierAt(scancode) : modifiers_ & ~ModifierAt(scancode);
    Push({.key = {.type = down ? SDL_KEYDOWN : SDL_KEYUP, .keysym = {.scancode = SDL_Scancode(scancode), .mod = Uint16(modifiers_)}}});
}

// One event for each letter, as from a keyboard.
void ScriptInput::Type(std::string_view text) {
    const auto beginsLetter = [](char byte) { return (byte & 0xc0) != 0x80; };
    while (!text.empty()) {
        const size_t length = std::find_if(text.begin() + 1, text.end(), beginsLetter) - text.begin();
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        text.copy(event.text.text, std::min(length, sizeof event.text.text - 1));
        Push(event);
        text.remove_prefix(length);
    }
}

void ScriptInput::MoveMouse(Vec2 place) {
    mouse_ = glm::round(InWindow(place));
    Push({.motion = {.type = SDL_MOUSEMOTION, .x = mouse_.x, .y = mouse_.y}});
}

void ScriptInput::SetButton(MouseControl button, bool down) {
    const Uint32 type = down ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP;
    Push({.button = {.type = type, .button = Uint8(SdlButtonOf(button)), .x = mouse_.x, .y = mouse_.y}});
}

void ScriptInput::SetFinger(int finger, Vec2 place, bool down) {
    const Vec2 share = InWindow(place) / Vec2(The<Screen>().Size());
    Push({.tfinger = {.type = down ? SDL_FINGERDOWN : SDL_FINGERUP, .fingerId = finger, .x = share.x, .y = share.y, .pressure = 1}});
}

}  // namespace tallivar
