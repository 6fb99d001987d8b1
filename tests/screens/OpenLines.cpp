// The script lines that show any screen alone:
//
//     open UI_Win_Option
//     open UI_Top_EliteEnterShow EliteEnterShowUIParam targetName "Old Flame"
//     close UI_Top_EliteEnterShow
#include "engine/assets/Assets.h"
#include "engine/core/System.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/script/Script.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/overlays/TopUIManager.h"

namespace tallivar {
namespace {

constexpr float patienceWithStartUp = 60;

// Visitor::View() is null early in the start-up. All four conditions have to hold in the same
// frame, as one kind of loading may begin when another ends.
bool GameStands() { return Visitor::View() && !Scenes::IsLoading() && !The<Assets>().IsLoading() && !The<System>().StillLoads(); }

// Waits before it looks the name up, so open and close can each be the first line of a script.
// Callers use the result without a null test, because an unknown name fails here.
std::shared_ptr<KeshScreen> ScreenNamed(Script& script, const std::string& name) {
    script.PlayUntil(GameStands, "the end of the start-up", patienceWithStartUp);
    const std::shared_ptr<KeshScreen> screen = NamedScreens::Find(name);
    if (!screen) script.Fail("No screen is registered as " + name + ".");
    return screen;
}

// Null when the line has no words left, and the screen then opens without a parameter. Otherwise
// the first word is the class and the rest are pairs of field and value.
UIParam ReadParam(Script& script) {
    if (!script.HasMore()) return nullptr;
    const std::string className = script.Word();
    // Braces evaluate their parts from left to right, so in each pair the field's name is read
    // before its value.
    std::vector<ParamField> fields;
    while (script.HasMore()) fields.push_back({script.Word(), script.Word()});
    return MakeUIParam(className, fields);
}

void Open(Script& script) {
    const std::string name = script.Word();
    const std::shared_ptr<KeshScreen> screen = ScreenNamed(script, name);
    const auto motion = std::make_shared<AnimationMotion>();
    const UIParam param = ReadParam(script);

    // The type is asked before the name, so a window goes to the window manager even if it is
    // called UI_Top_ something.
    if (const auto window = std::dynamic_pointer_cast<KeshWindow>(screen)) {
        Visitor::Window()->Open(window, motion, param);
    } else if (name.starts_with("UI_Top_")) {
        TopUILayer::instance()->manager->OpenTop(std::dynamic_pointer_cast<KeshView>(screen), motion, param);
    } else {
        Visitor::View()->ChangeView(std::dynamic_pointer_cast<KeshView>(screen), motion, param);
    }
    // Holds the script until the screen reports itself shown, so the next line can work with it.
    script.PlayUntil([&] { return screen->IsShowed(); }, name);
}
SCRIPT_LINE("open", Open);

void Close(Script& script) {
    const std::string name = script.Word();
    const std::shared_ptr<KeshScreen> screen = ScreenNamed(script, name);
    // Which manager holds the screen isn't looked up: both are told to close it.
    Visitor::Window()->Close(screen.get());
    TopUILayer::instance()->manager->Close(screen.get());
    script.PlayUntil([&] { return !screen->IsActive(); }, "the end of " + name);
}
SCRIPT_LINE("close", Close);

}  // namespace
}  // namespace tallivar
