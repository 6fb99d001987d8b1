#pragma once

#include "engine/app/Snapshot.h"

struct SDL_Cursor;

namespace tallivar {

// The mouse pointer: The<MousePointer>(). The window system draws it, so it never lags behind the mouse.
class MousePointer {
public:
    MousePointer() = default;
    MousePointer(const MousePointer&) = delete;
    ~MousePointer();

    // Sets the pointer's picture, which isn't premultiplied and is shown unscaled. An empty one restores the system's pointer. The hot spot
    // is the pixel that clicks, measured from the upper left.
    void SetPicture(const Snapshot& picture, Vec2Int hotSpot);
    void SetVisible(bool visible);

    // The picture that was set last, with or without a window.
    const Snapshot& Picture() const { return picture_; }
    Vec2Int HotSpot() const { return hotSpot_; }
    bool Visible() const { return visible_; }

private:
    Snapshot picture_;
    Vec2Int hotSpot_;
    bool visible_ = true;
    SDL_Cursor* cursor_ = nullptr;
};

}  // namespace tallivar
