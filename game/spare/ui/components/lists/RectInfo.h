#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

// The bounding box of a rectangle in the world at the time of construction.
struct RectInfo {
    explicit RectInfo(const Rect& measured) : rect(measured) {
        const Area box = measured.ScreenBox();
        minX = box.min.x;
        maxX = box.max.x;
        minY = box.min.y;
        maxY = box.max.y;
    }

    Vec2 LeftBottom() const { return {minX, minY}; }
    Vec2 LeftTop() const { return {minX, maxY}; }
    Vec2 RightBottom() const { return {maxX, minY}; }
    Vec2 RightTop() const { return {maxX, maxY}; }
    Vec2 CenterPos() const { return (LeftBottom() + RightTop()) / 2.f; }
    float WorldWidth() const { return maxX - minX; }
    float WorldHeight() const { return maxY - minY; }

    Ref<const Rect> rect;
    float minX, maxX, minY, maxY;
};

}  // namespace tallivar
