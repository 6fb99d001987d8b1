#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/input/Action.h"
#include "engine/input/Pads.h"

namespace tallivar {

class SceneObject;

// The actions of one player. While the set exists, they are renewed at the beginning of each frame.
//
//     Action& dodge = set.Make("A");
//     dodge.Add(Key::Space);
//     dodge.Add(PadControl::Action1);
//     Stick& move = set.MakeStick("RightJoint", left, right, down, up);
class ActionSet : public Object {
public:
    ActionSet();

    // Create an action, or a direction from four actions. Both exist as long as the set. A key or button can be used for any number of
    // actions.
    Action& Make(std::string name);
    Stick& MakeStick(std::string name, const Action& left, const Action& right, const Action& down, const Action& up);

    // The pads that the set uses: the included ones, or all if none was included. Keyboard and mouse are always used.
    void Include(Pad& pad) { included_.emplace_back(&pad); }
    void IncludeAll() { included_.clear(); }
    int PadCount() const;
    Pad& PadAt(int index) const;
    // The pad that was used last. If there is none, or it was detached, returns a pad on which nothing is ever pressed.
    Pad& ActivePad() const;

    // The kind of device that was used last: by any of the actions, or by any key, click or touch.
    InputKind LastKind() const { return lastKind_; }
    Event<InputKind> onLastKindChanged;

private:
    friend class ActionSets;

    bool AreHandsOff() const;
    void Sample();
    void Renew();

    std::deque<Action> actions_;
    std::deque<Stick> sticks_;
    std::vector<Ref<Pad>> included_;
    Ref<Pad> activePad_;
    InputKind lastKind_ = InputKind::None;
    // For speed: while no device is in use and no action is held, the actions aren't updated.
    bool handsWereOff_ = false, atRest_ = false;
};

// When the state of actions is updated. In every mode, each press and each release is visible until the next update.
enum class InputUpdateMode { Frame, PhysicsStep, Manual };

// All existing action sets: The<ActionSets>().
class ActionSets {
public:
    InputUpdateMode UpdateMode() const { return mode_; }
    void SetUpdateMode(InputUpdateMode mode);

    // Sample reads the devices, and Renew makes the result visible in the actions. The engine calls both, but with InputUpdateMode::Manual
    // the game must call Renew itself.
    void Sample();
    void Renew();

private:
    friend class ActionSet;

    std::vector<Ref<ActionSet>> sets_;
    InputUpdateMode mode_ = InputUpdateMode::Frame;
    Ref<SceneObject> stepper_;
};

}  // namespace tallivar
