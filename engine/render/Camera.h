#pragma once

#include <optional>
#include <span>

#include "engine/assets/Layers.h"
#include "engine/core/Colour.h"
#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/render/Lens.h"

namespace tallivar {

// A camera. Its conversions are up to date right after any change to it or its object.
class Camera : public Component {
public:
    static void Describe(Fields<Camera>& f);

    // The first enabled camera that is marked as main, or null.
    static Camera* Main();
    // The enabled cameras in drawing order, each drawn over the one before.
    static std::span<Camera* const> All();

    Lens lens;
    bool isMain = true;
    int drawOrder = 0;
    LayerMask layerMask = LayerMask::All();  // selects scene objects by their layer

    // The colour behind everything that the camera draws. If it is transparent, the pictures of the cameras before stay visible there.
    Colour background = Colour::Hex(0x141a2e);
    float vignette = 0;  // how dark the corners of the picture are, from 0 to 1
    bool allowsPasses = true;

    // Raised each frame before the camera looks for visible objects. A listener may set cullingMatrix, which replaces the camera's own
    // projection in that search until it is removed.
    Event<Camera&> onLook;
    std::optional<Mat4> cullingMatrix;

    // Converts a point to its position on the screen: x and y are pixels from the lower left, and z is the distance in front of the camera,
    // which is 0 or less behind it.
    Vec3 WorldToScreen(Vec3 world) const;
    // Converts a point to its position in the picture: x and y are fractions from 0 at the lower left to 1, and z is the distance in front
    // of the camera.
    Vec3 WorldToView(Vec3 world) const;
    // The ray of all points that are shown at a position of the screen, given in pixels from the lower left. It starts at the near plane.
    Ray RayThrough(Vec2 screenPoint) const;
    // The point at this height in the world that is shown at a position of the screen, given in pixels from the lower left. Empty if the
    // ray through the position doesn't reach that height.
    std::optional<Vec3> ScreenToGround(Vec2 screenPoint, float height = 0) const;
    Viewpoint View() const;

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace tallivar
