#pragma once

#include "engine/core/Math.h"

namespace tallivar {

// The projection from the world to the screen, through a camera or flat on a canvas.
struct Viewpoint {
    Mat4 toClip;
    Vec2 metre;   // change in clip x and y for one unit to the right and one up, parallel to the screen
    Vec2 pixels;  // the size of the screen

    // A flat projection for a screen of this size. World x and y are pixels from the lower left.
    static Viewpoint Flat(Vec2 pixels) {
        const Vec2 metre = 2.f / pixels;
        return {Mat4({metre.x, 0, 0, 0}, {0, metre.y, 0, 0}, {0, 0, 0, 0}, {-1, -1, 0, 1}), metre, pixels};
    }

    // Projects a point. Returns its clip x, y and w. There is no depth, because the drawing order alone decides what is on top.
    Vec3 Point(Vec3 world) const { return Direction(world) + Column(3); }
    Vec3 Direction(Vec3 world) const { return Column(0) * world.x + Column(1) * world.y + Column(2) * world.z; }

    // A point's position in pixels from the lower left, and the pixels per unit there, which are 0 behind the camera.
    struct Spot {
        Vec2 pixel;
        float scale = 0;
    };
    Spot SpotOf(Vec3 world) const {
        const Vec3 clip = Point(world);
        if (clip.z < 1e-3f) return {};
        const Vec2 halfPicture = pixels * 0.5f, perClipUnit = halfPicture / clip.z;
        return {Vec2(clip) * perClipUnit + halfPicture, metre.y * perClipUnit.y};
    }

private:
    Vec3 Column(int index) const { return {toClip[index].x, toClip[index].y, toClip[index].w}; }
};

}  // namespace tallivar
