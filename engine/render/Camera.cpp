/*
 * Converts between the world, the picture and the screen, and keeps the roster of enabled cameras
 * that Main and All read. The conversions ask View for a new Viewpoint in each call, built from
 * the lens, the object's place and the screen size, so nothing here can become outdated.
 */
#include "engine/render/Camera.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void Camera::Describe(Fields<Camera>& f) {
    f("lens", &Camera::lens);
    f("isMain", &Camera::isMain);
    f("drawOrder", &Camera::drawOrder);
    f("layerMask", &Camera::layerMask);
    f("background", &Camera::background);
    f("vignette", &Camera::vignette);
    f("allowsPasses", &Camera::allowsPasses);
}
REGISTER(Camera);

Camera* Camera::Main() {
    const std::span<Camera* const> all = The<Roster<Camera>>().All();
    const auto main = std::ranges::find_if(all, &Camera::isMain);
    return main == all.end() ? nullptr : *main;
}

std::span<Camera* const> Camera::All() { return The<Roster<Camera>>().SortedBy(&Camera::drawOrder); }

// The roster holds plain pointers, so a camera must leave it when it is disabled.
void Camera::OnEnabled() { The<Roster<Camera>>().Add(*this); }
void Camera::OnDisabled() { The<Roster<Camera>>().Remove(*this); }

Viewpoint Camera::View() const { return lens.From(GetObject().Position(), GetObject().Rotation(), The<Screen>().Size()); }

Vec3 Camera::WorldToView(Vec3 world) const {
    const Vec3 clip = View().Point(world);
    const float depth = glm::dot(GetObject().Forward(), Vec3(world.x, 0, world.z) - GetObject().Position());
    // Dividing by clip.z gives -1 to 1 across the picture, which becomes 0 to 1: x = 1 with clip.z
    // = 2 gives 0.5, then 0.75. Points with clip.z = 0 have no place in the picture and get (0,
    // 0).
    return {clip.z == 0 ? Vec2() : (Vec2(clip) / clip.z + 1.f) * 0.5f, depth};
}

Vec3 Camera::WorldToScreen(Vec3 world) const { return WorldToView(world) * Vec3(The<Screen>().Size(), 1); }

Ray Camera::RayThrough(Vec2 screenPoint) const {
    // Calculated in doubles, because with floats the far point would be off by centimetres.
    const Viewpoint view = View();
    const glm::dmat4 toWorld = glm::inverse(glm::dmat4(view.toClip));
    const auto pointAt = [&](double depth) {
        const glm::dvec4 point = toWorld * glm::dvec4(screenPoint / view.pixels * 2.f - 1.f, depth, 1);
        return glm::dvec3(point) / point.w;
    };
    // Depth -1 is the near plane and 1 the far plane, so the ray runs from the first towards the
    // second.
    return {pointAt(-1), glm::normalize(pointAt(1) - pointAt(-1))};
}

std::optional<Vec3> Camera::ScreenToGround(Vec2 screenPoint, float height) const {
    const Ray ray = RayThrough(screenPoint);
    // From a height of 10 with direction.y = -0.5, the ground at 0 is 20 away. A level ray gets -1
    // and counts as a miss, even if it runs exactly at that height.
    const float distance = ray.direction.y == 0 ? -1 : (height - ray.origin.y) / ray.direction.y;
    return distance < 0 ? std::nullopt : std::optional(ray.At(distance));
}

}  // namespace tallivar
