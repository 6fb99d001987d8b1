#pragma once

#include "engine/core/scene/SceneObject.h"
#include "engine/render/Lens.h"

namespace tallivar {

// The position, rotation and lens of a camera.
struct CameraPose {
    Vec3 position;
    Quat rotation;
    Lens lens;

    CameraPose Towards(const CameraPose& other, float share) const;
};

// A view for the main camera. The CameraBrain shows the active virtual camera with the highest priority; if several have it, the one that
// was activated last.
class VirtualCamera : public Component {
public:
    static void Describe(Fields<VirtualCamera>& f);

    int priority = 0;
    Lens lens{.projection = Projection::Inherited};

    // The object that the camera follows. The camera moves to that object's position plus the offset, in world axes, and then into the box
    // of a Confiner on its own object. Without an object to follow it stays where it is.
    Ref<SceneObject> follow;
    Vec3 offset;
    Vec3 damping;  // for each axis, the seconds in which it catches up 99 % of a distance

    // Whether the projection is orthographic. If the lens inherits its projection, this is that of the main camera.
    bool IsOrthographic() const;
    CameraPose Pose() const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraBrain;

    void Follow(float seconds);
    void Snap();

    bool hasFollowed_ = false;
};

// Keeps the virtual camera on the same object inside the bounds of a component on any object, such as a Region.
class Confiner final : public Component {
public:
    static void Describe(Fields<Confiner>& f);

    Ref<HasBounds> box;
};

// An axis-aligned box around its object, for use by a Confiner.
class Region final : public Component, public HasBounds {
public:
    static void Describe(Fields<Region>& f);

    Vec3 size{1};

    Bounds WorldBounds() const override { return Bounds::Around(GetObject().Position(), glm::abs(size * GetObject().Scale())); }
};

}  // namespace tallivar
