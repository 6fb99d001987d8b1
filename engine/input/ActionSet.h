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

// All that one player can ask for. As long as it lives, its actions are renewed before anything else in the frame.
//
//     Action& dodge = set.Make("A");
//     dodge.Add(Key::Space);
//     dodge.Add(PadControl::Action1);
//     Stick& move = set.MakeStick("RightJoint", left, right, down, up);
class ActionSet : public Object {
public:
    ActionSet();

    // Both live as long as the set. One source may serve any number of actions.
    Action& Make(std::string name);
    Stick& MakeStick(std::string name, const Action& left, const Action& right, const Action& down, const Action& up);

    // The pads that it hears: those that were included, or all if none was. Keys and mouse are always heard.
    void Include(Pad& pad) { included_.emplace_back(&pad); }
    void IncludeAll() { included_.clear(); }
    int PadCount() const;
    Pad& PadAt(int index) const;
    // The one of them that was used last; the null pad before that, and when it is gone.
    Pad& ActivePad() const;

    // What was used last: whatever moved one of its actions, and any key, click or finger.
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
    // While hands stay off, actions that have come to rest are neither sampled nor renewed.
    bool handsWereOff_ = false, atRest_ = false;
};

// When actions show what hands have done. Either way each press and each release is shown by exactly one renewal.
enum class InputUpdateMode { Frame, PhysicsStep, Manual };

// All living action sets: The<ActionSets>().
class ActionSets {
public:
    InputUpdateMode UpdateMode() const { return mode_; }
    void SetUpdateMode(InputUpdateMode mode);

    // For the engine; in manual mode, "Renew" is the game's to call.
    void Sample();
    void Renew();

private:
    friend class ActionSet;

    std::vector<Ref<ActionSet>> sets_;
    InputUpdateMode mode_ = InputUpdateMode::Frame;
    Ref<SceneObject> stepper_;
};

}  // namespace tallivar
