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
    bool resetLocal = false;  // changes the local rotation
    Ref<SceneObject> trans;   // the object to rotate, if not its own

    // Stores the present rotation as the neutral one.
    void Init();
    // Does nothing unless the object has moved or the camera's pitch has changed. Without direction it uses the camera's own yaw.
    void UpdateTarget(bool withDirection);

private:
    SceneObject& Turned() const { return trans ? *trans : GetObject(); }

    Quat rest_;
    std::optional<float> lastPitch_;
    Vec3 lastPosition_;
};

}  // namespace tallivar
