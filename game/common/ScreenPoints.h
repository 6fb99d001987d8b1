#pragma once

// The screen and the world behind it. Screen points are pixels from the lower left, and so are the places of the interface.
//   the screen    IsFullDisplay, AdjustByDPI, GetCameraSizeInPixel, FindCameraForLayer
//   converting    WorldToScreenPos, ScreenToWorldPos, WorldToLocalPoint, OverlayPosition
//   measuring     GetOutsideScreenPoint, DistanceToRectangle, GetUVByCamera
//   pointing      PickObjectUI, IsTouchedUI; Framework/colliders/Picking.h finds what lies behind the interface
// Without a camera, a conversion logs an error and answers zero.

#include <array>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Screen.h"
#include "engine/render/Camera.h"

namespace tallivar {

inline constexpr float fullDisplayAspectRatio = 1.86f;

// A long phone's screen, whichever way it is held: 2:1 is one, 16:9 is not.
bool IsFullDisplay();
// Pixels of this screen as pixels at 96 dpi, made even.
int AdjustByDPI(float height);
// What a camera without perspective sees, at 100 pixels a metre.
Vec2 GetCameraSizeInPixel(float halfHeight);
inline Vec2 GetCameraSizeInPixel(const Camera& camera) { return GetCameraSizeInPixel(camera.lens.halfHeight); }
// The main camera if it sees the layer, else the first that does, else null.
Camera* FindCameraForLayer(int layer);

// z is the depth in front of the camera.
Vec3 WorldToScreenPos(Vec3 pos, const Camera* camera = Camera::Main());
// On the upright plane z = 0. Camera::ScreenToGround finds the ground.
Vec3 ScreenToWorldPos(Vec2 screenPos, const Camera* camera = Camera::Main());
// The place that covers `worldPos` on the screen, as a local position for `relativeTo`: seen through `uiCam`, or without one on a canvas.
Vec3 WorldToLocalPoint(Vec3 worldPos, const Camera& worldCam, const Camera* uiCam, const SceneObject* relativeTo);
void OverlayPosition(SceneObject& object, Vec3 worldPos, const Camera& worldCam, const Camera* myCam);

// Two places in the world: the nearest on the screen's edge, and the farthest corner. Without a camera the screen counts as 1920 x 1080.
std::array<Vec2, 2> GetOutsideScreenPoint(Vec2 pos, const Camera* camera);
// In pixels; 0 inside.
float DistanceToRectangle(const std::array<Vec3, 4>& worldPoints, Vec2 mousePos, const Camera& camera);
// Where the vertices, moved to the object's place, appear on the screen, from 0 to 1.
std::vector<Vec2> GetUVByCamera(const Camera& camera, std::span<const Vec3> vertices, const SceneObject& object);

// The topmost thing that takes pointers there, or null; and whether that is part of the interface.
SceneObject* PickObjectUI(Vec2 screenPos);
bool IsTouchedUI(Vec2 screenPos);

}  // namespace tallivar
