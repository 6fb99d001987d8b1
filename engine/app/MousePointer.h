#pragma once

#include "engine/app/Snapshot.h"

struct SDL_Cursor;

namespace tallivar {

// The mouse's pointer, which the window system draws, so that it never lags behind the hand: The<MousePointer>().
class MousePointer {
public:
    MousePointer() = default;
    MousePointer(const MousePointer&) = delete;
    ~MousePointer();

    // The picture isn't premultiplied and is shown pixel for pixel; an empty one brings the system's own pointer back.
    // The hot spot counts from its upper left.
    void SetPicture(const Snapshot& picture, Vec2Int hotSpot);
    void SetVisible(bool visible);

    // What was asked for last, with or without a window.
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
