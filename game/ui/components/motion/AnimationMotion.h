#pragma once

#include "game/Framework/screens/BaseUIMotion.h"

namespace tallivar {

class AnimationController;

// Opens and closes a screen with the clips of the `AnimationController` on its root: clip 0 opens, clip 1 closes. The motion ends within
// the clip's "PlayOver" event, or at once if there is no such clip. The template part "window" contains both clips.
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
