#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class Camera;
class Canvas;

// Adapts the root camera to the screen, at 100 pixels of the interface's design for each metre. The design's width fills an ordinary
// landscape screen, its height that of a long phone. The root canvas scales itself.
class AdaptionModule : public Object {
public:
    AdaptionModule(Ref<Camera> rootCamera, Ref<Canvas> rootCanvas);

    Camera* RootCamera() const { return camera_.Get(); }
    Canvas* RootCanvas() const { return canvas_.Get(); }

private:
    void FitCamera();

    Ref<Camera> camera_;
    Ref<Canvas> canvas_;
};

}  // namespace tallivar
