#pragma once

namespace tallivar {

class SceneObject;

// Does the work that would otherwise delay the first frame in which an object is shown. Everything at and below the root counts,
// inactive or not. Pictures need nothing: their pages go to the graphics card as they load.
class RenderWarmupUtility {
public:
    static constexpr float ParticleWarmupDeltaTime = 1.f / 60;

    // All of the steps below; nothing without a root.
    static void Warmup(const SceneObject* root);

    static void WarmupSkeleton(const SceneObject& root);
    static void WarmupAnimators(const SceneObject& root);
    // These two compile shaders
    static void TouchVisualDependencies(const SceneObject& root);
    static void TouchUiGraphics(const SceneObject& root);
    // Leaves them stopped and empty.
    static void WarmupParticleSystems(const SceneObject& root);
};

}  // namespace tallivar
