#pragma once

#include <functional>

#include "engine/core/Math.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Moves its object towards a position with decreasing speed, and disables itself on arrival. The position may change meanwhile.
class SpringPosition : public BaseObject {
public:
    Vec3 target{0};
    float strength = 10;
    bool worldSpace = false;
    bool ignoreTimeScale = false;
    // Called on arrival. `Begin` clears it.
    std::function<void()> onFinished;

    // Starts moving an object to a position, which is relative to the object's parent unless its spring has `worldSpace` set. If the object
    // has no spring yet, one is added.
    static SpringPosition* Begin(SceneObject& object, Vec3 position, float strength);

    void OnFrame() override;
    void OnDisabled() override { threshold_ = 0; }
    static void Describe(Fields<SpringPosition>& f);

private:
    float threshold_ = 0;  // the squared distance that counts as arrived
};

}  // namespace tallivar
