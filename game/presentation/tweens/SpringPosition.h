#pragma once

#include <functional>

#include "engine/core/Math.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Draws its object towards a place, ever more slowly, and switches itself off when it is there. The place may change on the way.
class SpringPosition : public BaseObject {
public:
    Vec3 target{0};
    float strength = 10;
    bool worldSpace = false;
    bool ignoreTimeScale = false;
    // `Begin` forgets it.
    std::function<void()> onFinished;

    // With the spring that the object has already, if it has one.
    static SpringPosition* Begin(SceneObject& object, Vec3 position, float strength);

    void OnFrame() override;
    void OnDisabled() override { threshold_ = 0; }
    static void Describe(Fields<SpringPosition>& f);

private:
    float threshold_ = 0;  // the squared distance that counts as there
};

}  // namespace tallivar
