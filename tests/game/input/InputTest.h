#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/input/Devices.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "tests/screens/hands/UI_View_Hands.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {

// A window that only defines whether it needs a receiver and a pause.
struct PlainWindow : KeshWindow, IUIInputControl {
    bool NeedReceiver() const override { return takesInput; }
    bool NeedGamePause() const override { return pauses; }

    bool takesInput = true, pauses = true;
};

// The game in its test scene, where the player controls the hero. Any logged error fails the test.
class InputTest : public testing::Test {
protected:
    explicit InputTest(Display display = Display::None) : app({.display = display, .firstScene = "MainScene", .withTestScreens = true}) {
        app.RunWhileLoading();
        Visitor::View()->ChangeView(UI_View_Hands::Instance());
        app.RunWhileLoading();
        app.Step();
    }
    ~InputTest() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    void Play(const std::string& script) { EXPECT_EQ(PlayScript(app, script).failure, ""); }
    // Presses or releases a key, and plays a frame.
    void SetKey(Key key, bool down) {
        The<Devices>().ReportKey(key, down);
        app.Step();
    }
    // Presses these keys one after the other, and waits for all cool-downs in between.
    void Tap(std::initializer_list<Key> keys) {
        for (const Key key : keys) {
            SetKey(key, true);
            SetKey(key, false);
            app.Run(0.55);
        }
    }

    // Creates a window with these children. Clicks on its buttons are added to the trace.
    template <class Window = PlainWindow>
    std::shared_ptr<Window> MakeWindow(const std::string& children) {
        const Json json =
            Json::Parse(R"({ "name": "Window", "active": false, "anchor": "fill", "size": [0, 0], "children": [)" + children + "] }");
        SceneObject& root = Scenes::Adopt(ReadTree(json), Scenes::FindNamed("WindowLayer"));
        for (Button* button : root.AllInChildren<Button>(Inactive::Too)) {
            button->clicked.Add(button, [this, button] { trace(button->ObjectName()); });
        }
        return Visitor::Logic()->Instance<Window>(root);
    }
    template <class Window = PlainWindow>
    std::shared_ptr<Window> Open(const std::string& children) {
        const std::shared_ptr<Window> window = MakeWindow<Window>(children);
        Visitor::Window()->Open(window);
        app.Step();
        return window;
    }
    // Returns the JSON of a small button for such a window. `more` contains further members of its object, each with a comma before it.
    static std::string ButtonAt(const std::string& name, float x, float y, const std::string& more = "") {
        return R"({ "name": ")" + name + R"(", "size": [40, 40], "position": [)" + std::to_string(x) + ", " + std::to_string(y) +
               R"(], "Picture": {}, "Button": {})" + more + " }";
    }

    template <class T = Selectable>
    static T& Find(std::string_view name) {
        const Ref<SceneObject> object = Scenes::FindNamed(name, Inactive::Too);
        return *Ref<T>(object->Get<T>());
    }
    static void Focus(std::string_view name) { SelectFormsManager::SetCurrentSelect(&Find(name)); }
    static std::string Focused() {
        return SelectFormsManager::CurrentSelect() ? SelectFormsManager::CurrentSelect()->ObjectName() : "nothing";
    }

    LogTrace log;
    Trace trace;
    App app;
};

}  // namespace tallivar
