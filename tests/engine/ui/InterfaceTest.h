#pragma once

#include <gmock/gmock.h>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/input/Devices.h"
#include "engine/ui/places/Canvas.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {

MATCHER_P2(IsAt, x, y, "") {
    *result_listener << "which is (" << arg.x << ", " << arg.y << ")";
    return std::abs(arg.x - x) < 0.02f && std::abs(arg.y - y) < 0.02f;
}

// An empty canvas of 1920 × 1080, and a mouse. Whatever logs an error fails the test.
class InterfaceTest : public testing::Test {
protected:
    explicit InterfaceTest(Display display = Display::None) : app({.display = display}) { canvas.Add<Canvas>(); }
    void TearDown() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    // Puts a template's text on the canvas and plays a frame.
    Rect& Show(std::string_view json) {
        Rect& rect = *Scenes::Adopt(ReadTree(Json::Parse(json)), &canvas).Get<Rect>();
        app.Step();
        return rect;
    }
    SceneObject& Named(std::string_view name) { return *Ref(Scenes::FindNamed(name, Inactive::Too)); }
    template <class T = Rect>
    T& Find(std::string_view name) {
        return *Ref(Named(name).Get<T>());
    }
    Vec2 MiddleOf(std::string_view name) { return Find(name).ScreenBox().Centre(); }

    // Each plays a frame.
    void MoveTo(Vec2 point) {
        The<Devices>().ReportMouse(point);
        app.Step();
    }
    void Press(Vec2 point, MouseControl button = MouseControl::LeftButton) {
        The<Devices>().ReportButton(button, true);
        MoveTo(point);
    }
    void Release(MouseControl button = MouseControl::LeftButton) {
        The<Devices>().ReportButton(button, false);
        app.Step();
    }
    void Click(Vec2 point) {
        Press(point);
        Release();
    }
    void Click(std::string_view name) { Click(MiddleOf(name)); }

    static constexpr Vec2 middle{960, 540};

    LogTrace log;
    Trace trace;
    App app;
    SceneObject& canvas = SceneObject::Make("Canvas");
};

}  // namespace tallivar
