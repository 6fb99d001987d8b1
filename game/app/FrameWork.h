#pragma once

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Camera;
class Canvas;
class Template;

// The entry point of an application. Its object, with everything below it, stays when scenes change.
class BaseFrameWork : public Component {
public:
    // Created before all other components of its scene, because they check `Visitor::IsReady` when they are created.
    static constexpr int order = -10'000;

    void OnCreated() final;
    void OnStarted() final { OnLaunch(); }

    // For developers: notifies the listeners that memory is low, but unloads nothing.
    void FakeLowMemory();

protected:
    // `OnInitialized` is called when the component is created, `OnLaunch` in its first frame
    virtual void OnInitialized() {}
    virtual void OnLaunch() {}
};

// The game's start-up. It fills `Visitor` and then runs two sequences side by side, which don't wait for each other: one loads the player's
// game, the other starts sound, languages and the menu. An error ends only the sequence in which it occurs.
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
