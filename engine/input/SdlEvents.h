// Passes SDL events to Devices. Only events are used, because SDL's own device state ignores those that a script creates.
#pragma once

#include "engine/core/Math.h"
#include "engine/input/Controls.h"

union SDL_Event;

namespace tallivar {

// The position of the game's picture in the window, which SDL measures in points from the upper left.
struct PictureInWindow {
    Vec2 windowSize;
    Vec2 corner, size;
    Vec2 pixels;

    // The position of a picture that fills a window of its own size.
    static PictureInWindow Filling(Vec2 pixels) { return {pixels, {}, pixels, pixels}; }
    Vec2 ToScreen(Vec2 point) const;
    Vec2 ToWindow(Vec2 pixel) const;
};

// Passes an event to Devices if it is from the keyboard, mouse or touch screen, and ignores all others.
void ReportToDevices(const SDL_Event& event, const PictureInWindow& picture);
// Passes the system's keyboard layout to KeyboardLayout.
void ReadKeyboardLayout();

// SDL's numbers of keys and buttons, for code that creates events. They are 0 for a key without a scancode, and for something that isn't a
// button.
int SdlScancodeOf(Key key);
int SdlButtonOf(MouseControl button);

}  // namespace tallivar
