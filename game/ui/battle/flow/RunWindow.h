#pragma once

#include <memory>
#include <string>
#include <utility>

#include "engine/core/TypeName.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/ui/components/motion/AnimationMotion.h"

namespace tallivar {

class Selectable;

// What an open window stops: nothing, the hero's controls, or the controls and the run.
enum class WindowHolds { Nothing, Controls, ControlsAndTime };

// Base of the windows in a run. Each class has one instance, and a template with the name of the class. `holds` says whether an open window
// stops the hero's controls, and whether it also pauses the run.
template <class Self, class Param, WindowHolds holds>
class RunWindow : public KeshExtendWindow<Param>, public IUIInputControl {
public:
    static std::shared_ptr<Self> Instance() { return Visitor::Logic()->Singleton<Self>(NameOf<Self>()); }

    // Opens the window with its animation.
    static void Open(UIParam param = nullptr) {
        Visitor::Window()->Open(Instance(), std::make_shared<AnimationMotion>(), std::move(param));
    }

    bool NeedReceiver() const override { return holds != WindowHolds::Nothing; }
    bool NeedGamePause() const override { return holds == WindowHolds::ControlsAndTime; }

protected:
    Param& Parts() const { return *this->WindowParam(); }
};

// Base of windows that look like a part of the battle view. They are below all other windows, and are updated while the run isn't paused.
template <class Self, class Param>
class HudWindow : public RunWindow<Self, Param, WindowHolds::Nothing>, public IUpdateable {
public:
    int SortOrder() const override { return 50; }
    bool StopIfNotRunning() const override { return true; }

protected:
    void OnShowing(const UIParam&) override { UpdateRunner::instance()->AddUpdateable(this); }
    void OnClosing() override {
        if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    }
};

// Focuses the element if the player uses keys or a gamepad.
void FocusUnlessPointing(Selectable* element);
// Focuses the element unless the player uses touch, for questions that can be answered with one key press.
void FocusUnlessTouched(Selectable* element);

// The id of the hero's current room, or 0 in the square, and its name in the player's language.
int CurrentRoomSceneId();
std::string CurrentRoomName();

}  // namespace tallivar
