/*
 * Converts between world positions, screen pixels and interface positions by projecting points and
 * intersecting camera rays with planes. OverlayPosition builds on WorldToLocalPoint, and
 * GetOutsideScreenPoint goes to the screen, picks points there and comes back. Pointer queries ask
 * TopHitAt for the topmost hit.
 */
#include "game/common/ScreenPoints.h"

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/pointers/Hits.h"
#include "game/common/geometry/Shapes.h"

namespace tallivar {
namespace {

constexpr float plainDpi = 96;
constexpr Vec2 designSize{1920, 1080};

Vec3 MissCamera() {
    Log::Error("Camera can not be null");
    return {};
}

}  // namespace

bool IsFullDisplay() {
    const Vec2 size = The<Screen>().Size();
    return std::max(size.x, size.y) / std::min(size.x, size.y) > fullDisplayAspectRatio;
}

int AdjustByDPI(float height) {
    const float dpi = The<Screen>().Dpi();
    // A dpi of 0 counts as unknown and leaves the height unscaled. At 192 dpi, a height of 50
    // becomes 25, and the odd bit added below makes it 26.
    const int adjusted = RoundToInt(dpi == 0 ? height : plainDpi / dpi * height);
    return adjusted + (adjusted & 1);
}

// A half height of 5 gives 1000 pixels of height, and at an aspect of 1.5 a width of 1500.
Vec2 GetCameraSizeInPixel(float halfHeight) { return Vec2(The<Screen>().Aspect(), 1) * (2 * halfHeight * 100); }

Camera* FindCameraForLayer(int layer) {
    const auto sees = [layer](const Camera* camera) { return camera && camera->layerMask.Has(layer); };
    if (sees(Camera::Main())) return Camera::Main();
    const std::span<Camera* const> all = Camera::All();
    const auto found = std::ranges::find_if(all, sees);
    return found == all.end() ? nullptr : *found;
}

Vec3 WorldToScreenPos(Vec3 pos, const Camera* camera) { return camera ? camera->WorldToScreen(pos) : MissCamera(); }

Vec3 ScreenToWorldPos(Vec2 screenPos, const Camera* camera) {
    if (!camera) return MissCamera();
    const Ray ray = camera->RayThrough(screenPos);
    // Solves origin.z + t * direction.z = 0 for t: from z = -10 with a direction z of 0.5, t is
    // 20.
    return ray.At(-ray.origin.z / ray.direction.z);
}

Vec3 WorldToLocalPoint(Vec3 worldPos, const Camera& worldCam, const Camera* uiCam, const SceneObject* relativeTo) {
    const Vec3 seen = worldCam.WorldToScreen(worldPos);
    Vec3 place(Vec2(seen), 0);
    if (uiCam) {
        const Ray ray = uiCam->RayThrough(seen);
        const SceneObject& eye = uiCam->GetObject();
        // Puts the point as deep in front of the interface camera as the world point is in front
        // of its own. The ray may start ahead of the eye, so that depth is subtracted first: for a
        // depth of 10, a start at 1 and a forward share of 0.5, t is 18. Without an interface
        // camera, the pixels themselves serve as the position.
        place = ray.At((seen.z - glm::dot(ray.origin - eye.Position(), eye.Forward())) / glm::dot(ray.direction, eye.Forward()));
    }
    // Local positions are relative to the parent, so the parent converts the point, not the object
    // itself.
    return relativeTo && relativeTo->Parent() ? relativeTo->Parent()->ToLocal(place) : place;
}

void OverlayPosition(SceneObject& object, Vec3 worldPos, const Camera& worldCam, const Camera* myCam) {
    object.SetLocalPosition(WorldToLocalPoint(worldPos, worldCam, myCam, &object));
}

std::array<Vec2, 2> GetOutsideScreenPoint(Vec2 pos, const Camera* camera) {
    const Vec2 seen = WorldToScreenPos({pos, 0});
    const Vec2 size = camera ? Vec2(The<Screen>().Size()) : designSize;
    // The candidates are the point moved straight onto each side. On 1920 x 1080, (100, 500) is
    // 100 from the left side and at least 500 from the others, so the edge point is (0, 500). The
    // corner takes the opposite half on both axes, here (1920, 1080).
    const Vec2 edge = std::ranges::min({Vec2(seen.x, 0), Vec2(seen.x, size.y), Vec2(0, seen.y), Vec2(size.x, seen.y)}, {},
                                       [seen](Vec2 point) { return glm::distance(point, seen); });
    const Vec2 corner(seen.x < size.x / 2 ? size.x : 0, seen.y < size.y / 2 ? size.y : 0);
    return {ScreenToWorldPos(edge), ScreenToWorldPos(corner)};
}

float DistanceToRectangle(const std::array<Vec3, 4>& worldPoints, Vec2 mousePos, const Camera& camera) {
    std::array<Vec2, 4> seen;
    std::ranges::transform(worldPoints, seen.begin(), [&](Vec3 point) { return Vec2(camera.WorldToScreen(point)); });
    return DistanceToRectangle(seen, mousePos);
}

std::vector<Vec2> GetUVByCamera(const Camera& camera, std::span<const Vec3> vertices, const SceneObject& object) {
    std::vector<Vec2> shares;
    // Only the object's position is added. Its rotation and scale play no part.
    for (const Vec3& vertex : vertices) shares.emplace_back(camera.WorldToView(vertex + object.Position()));
    return shares;
}

SceneObject* PickObjectUI(Vec2 screenPos) { return TopHitAt(screenPos).object.Get(); }

// A hit can have an object but no graphic. PickObjectUI then returns the object, while this
// returns false.
bool IsTouchedUI(Vec2 screenPos) { return static_cast<bool>(TopHitAt(screenPos).graphic); }

}  // namespace tallivar
