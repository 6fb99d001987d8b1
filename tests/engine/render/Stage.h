/*
 * Gives the render tests a running app with the main camera and a room camera, both copied from
 * templates, and helpers that put objects into its scene. The vignette is off and the camera brain
 * snaps at once, so the first frame already has its final view.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/text/Format.h"
#include "engine/render/Camera.h"
#include "engine/render/Cutout.h"
#include "engine/render/camera/CameraBrain.h"

namespace tallivar {

// An empty stage before the camera of the rooms.
struct Stage {
    explicit Stage(Display display = Display::None, Vec2Int size = {1920, 1080}) : app({.display = display, .size = size}) {
        camera.vignette = 0;
        brain.Snap();
    }

    template <class T>
    static T& Put(Vec3 position = {}, std::string name = "Thing") {
        SceneObject& object = SceneObject::Make(std::move(name));
        object.SetPosition(position);
        return object.Add<T>();
    }
    static Cutout& PutDrawing(std::string_view address, Vec3 position = {}) {
        Cutout& cutout = Put<Cutout>(position, std::string(address));
        cutout.SetPicture(The<Assets>().Load<Sprite>(address));
        return cutout;
    }
    static VirtualCamera& PutRoomCamera() { return *CopyTemplate("RoomCamera")->Get<VirtualCamera>(); }

    // Members are initialised in this order: the templates need the app, and the brain is looked
    // up on the camera.
    App app;
    Camera& camera = *CopyTemplate("MainCamera")->Get<Camera>();
    CameraBrain& brain = *camera.Get<CameraBrain>();
    VirtualCamera& roomCamera = PutRoomCamera();
};

template <int N>
testing::AssertionResult IsNear(glm::vec<N, float> found, glm::vec<N, float> wanted, float tolerance) {
    // The distance runs over all components together, so a tolerance of 0.02 is shared by the
    // channels and not granted to each.
    if (glm::distance(found, wanted) <= tolerance) return testing::AssertionSuccess();
    return testing::AssertionFailure() << Format("{0} instead of {1}", found, wanted);
}

}  // namespace tallivar
