#include "engine/core/Screen.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/camera/VirtualCamera.h"

namespace tallivar {

// Widens the camera's range on narrow screens, so that a hero in a near corner stays visible. The range is the Region on the same object.
class CameraRangeFit final : public Component {
public:
    static void Describe(Fields<CameraRangeFit>& f) {
        f("wideReach", &CameraRangeFit::wideReach);
        f("narrowReach", &CameraRangeFit::narrowReach);
    }

    // Metres to each side, at 16:9 and wider, and at 4:3
    float wideReach = 3.5f, narrowReach = 5.5f;

    void OnCreated() override {
        The<Screen>().onResized.Add(this, &CameraRangeFit::Fit);
        Fit();
    }

private:
    void Fit() { Need<Region>().size.x = 2 * Lerp(narrowReach, wideReach, InverseLerp(4.f / 3, 16.f / 9, The<Screen>().Aspect())); }
};
REGISTER(CameraRangeFit);

}  // namespace tallivar
