#pragma once

#include <optional>
#include <string>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Tilts an object back by the pitch of the main camera, and turns it slightly towards the middle of the picture. This only happens when
// `UpdateTarget` is called.
class MainCameraTarget final : public Component {
public:
    static void Describe(Fields<MainCameraTarget>& f);

    std::string setKey;       // the name of its values in MainCameraSetting
    bool resetLocal = false;  // changes the object's local rotation instead of the one in the world
    Ref<SceneObject> trans;   // the object to rotate, if not its own

    // Stores the present rotation as the neutral one.
    void Init();
    // Turns the object along with the camera, but only if the object has moved or the camera's pitch has changed. `withDirection` turns it
    // sideways by a part of its angle from the middle of the picture, which `CameraSetting` defines. Otherwise it gets the camera's yaw.
    void UpdateTarget(bool withDirection);

private:
    SceneObject& Turned() const { return trans ? *trans : GetObject(); }

    Quat rest_;
    std::optional<float> lastPitch_;
    Vec3 lastPosition_;
};

}  // namespace tallivar
