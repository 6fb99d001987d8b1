#pragma once

#include <optional>
#include <string>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Leans an object back as far as the main camera looks down on it, and turns it a little towards the middle of the picture.
// It does so only when it is told to.
class MainCameraTarget final : public Component {
public:
    static void Describe(Fields<MainCameraTarget>& f);

    std::string setKey;       // of its numbers in MainCameraSetting
    bool resetLocal = false;  // it works on the local rotation
    Ref<SceneObject> trans;   // what is turned, if not its own object

    // Takes the present rotation as the one at rest.
    void Init();
    // Does nothing unless the object has moved or the camera has another pitch. Without direction it takes the camera's own yaw.
    void UpdateTarget(bool withDirection);

private:
    SceneObject& Turned() const { return trans ? *trans : GetObject(); }

    Quat rest_;
    std::optional<float> lastPitch_;
    Vec3 lastPosition_;
};

}  // namespace tallivar
