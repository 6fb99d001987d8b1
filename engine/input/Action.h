#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/core/Math.h"
#include "engine/input/InputControl.h"

namespace tallivar {

class ActionSet;

// An input that an action can be bound to.
using InputSource = std::variant<Key, MouseControl, PadControl>;

// Something that the player can do with any device: dodge, confirm, go left. Its value is that of its strongest source, so pressing a
// second source while the first is held is no new press.
class Action : public InputControl {
public:
    Action(ActionSet& set, std::string name) : set_(set), name_(std::move(name)) {}
    Action(const Action&) = delete;

    const std::string& Name() const { return name_; }
    // The kind of device that was last used for this action.
    InputKind LastKind() const { return lastKind_; }

    // Binds a key or button to the action. If it is held at that moment, it has no effect until it has been released, so that binding F to
    // dodging doesn't cause a dodge. Removing and adding the same one within a frame changes nothing, even while it is held. "None" and
    // inputs that are already bound are ignored.
    void Add(InputSource source);
    void Clear();
    std::vector<InputSource> Sources() const;

private:
    friend class ActionSet;

    struct Binding {
        InputSource source;
        bool seenAtRest = false;
        InputKind drivenBy = InputKind::None;
    };

    // Reads the bound keys and buttons. Returns the kind of device if one of them has just been pressed or moved, otherwise None.
    InputKind Sample();

    ActionSet& set_;
    std::string name_;
    std::vector<Binding> bindings_, justCleared_;
    InputKind lastKind_ = InputKind::None;
};

// Four actions that form a direction: x to the right, y up. Opposite ones cancel each other out. Two keys together give a diagonal whose
// length is more than 1.
class Stick {
public:
    Stick(std::string name, const Action& left, const Action& right, const Action& down, const Action& up)
        : name_(std::move(name)), left_(left), right_(right), down_(down), up_(up) {}
    Stick(const Stick&) = delete;

    const std::string& Name() const { return name_; }
    Vec2 Value() const { return {right_.Value() - left_.Value(), up_.Value() - down_.Value()}; }
    InputKind LastKind() const { return lastKind_; }

    // The stick counts as held if it is pushed at least half of its way.
    bool Held() const { return push_.Held(); }
    bool Pressed() const { return push_.Pressed(); }
    bool Released() const { return push_.Released(); }

private:
    friend class ActionSet;

    void Renew();
    bool IsAtRest() const { return push_.IsAtRest(); }

    std::string name_;
    const Action &left_, &right_, &down_, &up_;
    InputControl push_;
    InputKind lastKind_ = InputKind::None;
};

}  // namespace tallivar
