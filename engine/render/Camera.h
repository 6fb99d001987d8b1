#pragma once

#include <optional>
#include <span>

#include "engine/assets/Layers.h"
#include "engine/core/Colour.h"
#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/render/Lens.h"

namespace tallivar {

// The audience's eye. All its answers hold at once after any write to it or its object. Screen points are pixels from the lower left.
class Camera : public Component {
public:
    static void Describe(Fields<Camera>& f);

    // The first of the enabled cameras that is marked as main, or null.
    static Camera* Main();
    // The enabled ones, in the order in which they draw, one over the other.
    static std::span<Camera* const> All();

    Lens lens;
    bool isMain = true;
    int drawOrder = 0;
    LayerMask layerMask = LayerMask::All();  // of scene objects

    // The picture. With a clear background it lies over that of the cameras before.
    Colour background = Colour::Hex(0x141a2e);
    float vignette = 0;  // how dark the corners get
    bool allowsPasses = true;

    // Raised each frame before it culls. A listener may have it cull by another matrix, which holds until it is taken away.
    Event<Camera&> onLook;
    std::optional<Mat4> cullingMatrix;

    // z is the depth in front of it, 0 or less behind it.
    Vec3 WorldToScreen(Vec3 world) const;
    // The same with x and y from 0 to 1.
    Vec3 WorldToView(Vec3 world) const;
    // All points that appear at this one, from the near plane on.
    Ray RayThrough(Vec2 screenPoint) const;
    // None if the ray never comes down to that height.
    std::optional<Vec3> ScreenToGround(Vec2 screenPoint, float height = 0) const;
    Viewpoint View() const;

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace tallivar
