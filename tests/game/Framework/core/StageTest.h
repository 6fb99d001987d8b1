#pragma once

#include <gmock/gmock.h>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/input/Devices.h"
#include "engine/render/Camera.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"
#include "tests/support/Trace.h"

namespace tallivar {

// A flat stage, seen from the front at 100 pixels a metre, and a mouse. Whatever logs an error fails the test.
class StageTest : public testing::Test, public Object {
protected:
    StageTest() { Put(R"({ "position": [0, 0, -10], "Camera": { "lens": { "projection": "Orthographic" } } })"); }
    void TearDown() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    SceneObject& Put(std::string_view json) { return Scenes::Adopt(ReadTree(Json::Parse(json))); }
    SceneObject& Named(std::string_view name) { return *Ref(Scenes::FindNamed(name, Inactive::Too)); }
    template <class T>
    T& Find(std::string_view name) {
        return *Ref(Named(name).Get<T>());
    }
    // The event leaves this word in the trace.
    template <class... Args>
    void Follow(Event<Args...>& event, std::string word) {
        event.Add(this, [this, word] { trace(word); });
    }

    // Places are in the world. Each plays a frame.
    void Point(Vec2 place) {
        The<Devices>().ReportMouse(Camera::Main()->WorldToScreen({place, 0}));
        app.Step();
    }
    void Hold(bool down, MouseControl button = MouseControl::LeftButton) {
        The<Devices>().ReportButton(button, down);
        app.Step();
    }
    void Grip(Vec2 place) {
        Point(place);
        Hold(true);
    }

    LogTrace log;
    Trace trace;
    App app;
};

}  // namespace tallivar
