#pragma once

#include "game/Framework/screens/BaseUIMotion.h"

namespace tallivar {

class AnimationController;

// Opens and closes a screen with the clips of the `AnimationController` on its root: clip 0 opens, clip 1 closes. It finishes inside the
// clip's "PlayOver", or at once without that clip. The part "window" brings both clips along.
//
//     Visitor::Window()->Open(window, std::make_shared<AnimationMotion>());
class AnimationMotion : public BaseUIMotion {
private:
    void OnPlayHandle(bool forward) override;
    void OnStopHandle() override;
    void StopListening();
    void OnPlayOver();

    Ref<AnimationController> animController_;
};

}  // namespace tallivar
