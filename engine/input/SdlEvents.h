// From SDL's events to Devices. Only events count: SDL's own state never learns of those that a script pushes.
#pragma once

#include "engine/core/Math.h"
#include "engine/input/Controls.h"

union SDL_Event;

namespace tallivar {

// Where the game's picture lies in the window, which SDL measures in points from the upper left.
struct PictureInWindow {
    Vec2 windowSize;
    Vec2 corner, size;
    Vec2 pixels;

    // The picture fills a window of its own size.
    static PictureInWindow Filling(Vec2 pixels) { return {pixels, {}, pixels, pixels}; }
    Vec2 ToScreen(Vec2 point) const;
    Vec2 ToWindow(Vec2 pixel) const;
};

// Passes on what concerns keys, mouse, fingers and text, and ignores the rest.
void ReportToDevices(const SDL_Event& event, const PictureInWindow& picture);

// For those who push events: 0 for a key without a place, or what is no button.
int SdlScancodeOf(Key key);
int SdlButtonOf(MouseControl button);

}  // namespace tallivar
