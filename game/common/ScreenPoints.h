#pragma once

// Conversions between the screen and the world. Screen points are in pixels from the lower left, like positions in the interface.
//   the screen    IsFullDisplay, AdjustByDPI, GetCameraSizeInPixel, FindCameraForLayer
//   converting    WorldToScreenPos, ScreenToWorldPos, WorldToLocalPoint, OverlayPosition
//   measuring     GetOutsideScreenPoint, DistanceToRectangle, GetUVByCamera
//   pointing      PickObjectUI, IsTouchedUI; Framework/colliders/Picking.h finds objects behind the interface
// Conversions without a camera log an error and return zero.

#include <array>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Screen.h"
#include "engine/render/Camera.h"

namespace tallivar {

inline constexpr float fullDisplayAspectRatio = 1.86f;

// Whether the screen is that of a long phone, in either orientation: 2:1 is, 16:9 isn't.
bool IsFullDisplay();
// Converts pixels of this screen to pixels at 96 dpi, rounded up to an even number.
int AdjustByDPI(float height);
// Returns the size in pixels of what an orthographic camera shows, at 100 pixels a metre.
Vec2 GetCameraSizeInPixel(float halfHeight);
inline Vec2 GetCameraSizeInPixel(const Camera& camera) { return GetCameraSizeInPixel(camera.lens.halfHeight); }
// Returns the main camera if it shows the layer, otherwise the first one that does, otherwise null.
Camera* FindCameraForLayer(int layer);

// Converts a world position to the screen: x and y are pixels from the lower left, and z is the distance in front of the camera.
Vec3 WorldToScreenPos(Vec3 pos, const Camera* camera = Camera::Main());
// Converts a screen point, in pixels from the lower left, to the world: to the vertical plane z = 0. For the ground use
// Camera::ScreenToGround.
Vec3 ScreenToWorldPos(Vec2 screenPos, const Camera* camera = Camera::Main());
// Returns the local position for `relativeTo` at which it covers `worldPos` on the screen. `uiCam` is the camera that shows `relativeTo`,
// or null for a canvas without a camera.
Vec3 WorldToLocalPoint(Vec3 worldPos, const Camera& worldCam, const Camera* uiCam, const SceneObject* relativeTo);
void OverlayPosition(SceneObject& object, Vec3 worldPos, const Camera& worldCam, const Camera* myCam);

// Returns the positions in the world of two points of the screen: the one on its edge that is nearest to the world position `pos`, and the
// corner that is farthest from it. Without a camera, a screen of 1920 x 1080 is assumed.
std::array<Vec2, 2> GetOutsideScreenPoint(Vec2 pos, const Camera* camera);
// Returns the distance in pixels between the pointer and a rectangle in the world, or 0 if the pointer is inside.
float DistanceToRectangle(const std::array<Vec3, 4>& worldPoints, Vec2 mousePos, const Camera& camera);
// Returns the screen positions, from 0 to 1, of vertices that are given relative to the object's position.
std::vector<Vec2> GetUVByCamera(const Camera& camera, std::span<const Vec3> vertices, const SceneObject& object);

// `PickObjectUI` returns the topmost object that receives pointer input at this point, or null. `IsTouchedUI` returns whether it belongs to
// the interface.
SceneObject* PickObjectUI(Vec2 screenPos);
bool IsTouchedUI(Vec2 screenPos);

}  // namespace tallivar
