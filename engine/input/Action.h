#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/core/Math.h"
#include "engine/input/InputControl.h"

namespace tallivar {

class ActionSet;

// What an action can be bound to.
using InputSource = std::variant<Key, MouseControl, PadControl>;

// Something that the player can ask for with any device: dodge, confirm, go left. Its value is that of its strongest source,
// so a second source pressed while the first is held is no new press.
class Action : public InputControl {
public:
    Action(ActionSet& set, std::string name) : set_(set), name_(std::move(name)) {}
    Action(const Action&) = delete;

    const std::string& Name() const { return name_; }
    // What moved it last.
    InputKind LastKind() const { return lastKind_; }

    // A source counts only once it has been seen at rest: who binds F to dodging doesn't dodge. Clearing and adding the same source
    // within a frame changes nothing, even while it is held. "None" and a source that is there already are left out.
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

    // Reads the sources; answers the kind of one that has just begun to move, if any.
    InputKind Sample();

    ActionSet& set_;
    std::string name_;
    std::vector<Binding> bindings_, justCleared_;
    InputKind lastKind_ = InputKind::None;
};

// Four actions that make a direction: x to the right, y up. Opposite ones cancel out; two keys give a corner, longer than 1.
class Stick {
public:
    Stick(std::string name, const Action& left, const Action& right, const Action& down, const Action& up)
        : name_(std::move(name)), left_(left), right_(right), down_(down), up_(up) {}
    Stick(const Stick&) = delete;

    const std::string& Name() const { return name_; }
    Vec2 Value() const { return {right_.Value() - left_.Value(), up_.Value() - down_.Value()}; }
    InputKind LastKind() const { return lastKind_; }

    // It is down from half of its way on.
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
