#pragma once

#include "engine/core/scene/SceneObject.h"
#include "engine/render/Lens.h"

namespace tallivar {

// A place, a direction and a lens: what a camera shows.
struct CameraPose {
    Vec3 position;
    Quat rotation;
    Lens lens;

    CameraPose Towards(const CameraPose& other, float share) const;
};

// A view that the main camera can take. Its brain shows the active one with the highest priority; of equals the one activated last.
class VirtualCamera : public Component {
public:
    static void Describe(Fields<VirtualCamera>& f);

    int priority = 0;
    Lens lens{.projection = Projection::Inherited};

    // It goes to its target plus the offset, in the world's axes, and then into the box of a Confiner beside it.
    // Without a target it stays where it is.
    Ref<SceneObject> follow;
    Vec3 offset;
    Vec3 damping;  // on each axis, the seconds in which it makes up 99 % of a lag

    // Asks the main camera if its lens inherits.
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

// Keeps the virtual camera beside it inside the bounds of another component.
class Confiner final : public Component {
public:
    static void Describe(Fields<Confiner>& f);

    Ref<HasBounds> box;
};

// A box around its object, along the world's axes, that is nothing else: for a confiner to name.
class Region final : public Component, public HasBounds {
public:
    static void Describe(Fields<Region>& f);

    Vec3 size{1};

    Bounds WorldBounds() const override { return Bounds::Around(GetObject().Position(), glm::abs(size * GetObject().Scale())); }
};

}  // namespace tallivar
