#pragma once

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Camera;
class Canvas;
class Template;

// Where the engine enters an application. Its object, with everything below it, outlives all scenes.
class BaseFrameWork : public Component {
public:
    // Before all others in its scene, because they ask `Visitor::IsReady` as they are created.
    static constexpr int order = -10'000;

    void OnCreated() final;
    void OnStarted() final { OnLaunch(); }

    // For developers: tells the listeners that memory is low, and unloads nothing.
    void FakeLowMemory();

protected:
    // As it is created, and in its first frame.
    virtual void OnInitialized() {}
    virtual void OnLaunch() {}
};

// The game's start-up. It fills `Visitor`, and then two sequences run side by side, neither waiting for the other: one enters the
// player's game, the other brings up sound, languages and the menu. An error ends only its own sequence.
class FrameWork : public BaseFrameWork {
public:
    static void Describe(Fields<FrameWork>& f);

    Ref<Canvas> rootCanvas;
    Ref<Camera> rootCamera;
    Ref<SceneObject> viewLayer;
    Ref<SceneObject> windowLayer;
    Ref<SceneObject> topLayer;
    AssetRef<Template> darkModalPrefab;
    AssetRef<Template> cameraFacadePrefab;

protected:
    void OnInitialized() override;
    void OnLaunch() override;
    void MakeServices();

private:
    Routine PreInit();
    Routine Launch();
    void SayIfLoading(bool& loading) const;

    RoutineHandle preInit_, launch_;
    bool hasLaunched_ = false;
};

}  // namespace tallivar
