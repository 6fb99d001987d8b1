#pragma once

namespace tallivar {

class SceneObject;

// Does work in advance that would otherwise delay the first frame in which an object is shown. This includes everything at and below the
// root, even inactive objects, except for their state machines. Pictures aren't included, because their files are uploaded to the graphics
// card after loading in any case.
class RenderWarmupUtility {
public:
    static constexpr float ParticleWarmupDeltaTime = 1.f / 60;

    // Prepares the skeletons, state machines, shaders and particles at and below `root`. Does nothing if `root` is null.
    static void Warmup(const SceneObject* root);

    static void WarmupSkeleton(const SceneObject& root);
    static void WarmupAnimators(const SceneObject& root);
    // Compile the shaders that the objects use
    static void TouchVisualDependencies(const SceneObject& root);
    static void TouchUiGraphics(const SceneObject& root);
    // Runs a single step of all particle systems. Afterwards they are stopped and empty.
    static void WarmupParticleSystems(const SceneObject& root);
};

}  // namespace tallivar
