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

// What a window takes from the fight while it is open.
enum class WindowHolds { Nothing, Controls, ControlsAndTime };

// A window of a run. There is one of each class, and its template bears the name of that class.
template <class Self, class Param, WindowHolds holds>
class RunWindow : public KeshExtendWindow<Param>, public IUIInputControl {
public:
    static std::shared_ptr<Self> Instance() { return Visitor::Logic()->Singleton<Self>(NameOf<Self>()); }

    // With its motion.
    static void Open(UIParam param = nullptr) {
        Visitor::Window()->Open(Instance(), std::make_shared<AnimationMotion>(), std::move(param));
    }

    bool NeedReceiver() const override { return holds != WindowHolds::Nothing; }
    bool NeedGamePause() const override { return holds == WindowHolds::ControlsAndTime; }

protected:
    Param& Parts() const { return *this->WindowParam(); }
};

// One that is a part of the battle view to the player: it lies below all other windows, and is ticked while the run is running.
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

// Gives the element the focus if the player holds a gamepad.
void FocusForGamepad(Selectable* element);
// The same for keys too: for a question that one press should answer.
void FocusUnlessTouched(Selectable* element);

// The name of the room that the hero is in, or else of the square, in the player's language.
int CurrentRoomSceneId();
std::string CurrentRoomName();

}  // namespace tallivar
