#pragma once

#include <optional>
#include <vector>

#include "game/input/receivers/ReceiveComponents.h"

namespace tallivar {

// What the hero's receivers and that of the menus share: lists of components, one pass over them whenever the actions were renewed,
// and the switches that hold the pass back.
class ReceiverBase : public Component {
public:
    static void Describe(Fields<ReceiverBase>& f);

    // For all receivers at once: a switch, and blockers that stop them until the last one has left. A blocker counts once
    static bool inputEnable();
    static void SetInputEnable(bool enable);
    static void SetInputBlocker(const RefBase& blocker, bool blocked);
    static bool IsGlobalInputEnabled();

    // Its own switch, which also reads false behind a window that takes the controls
    bool selfEnable() const;
    virtual void SetSelfEnable(bool enable) { selfEnable_ = enable; }
    bool ignoreWindowInputBlocker = false, ignoreGlobalInputEnable = false;

    // The player whose input it reads, and what it serves, in this order
    int inputIndex = 0;
    std::vector<Ref<ReceiveButtonBase>> buttonList;
    std::vector<Ref<ReceiveJointBase>> jointList;

    // One pass: sticks, then buttons.
    virtual void InputReceive(float dt) = 0;

    void OnFrame() override;
    void OnStep() override;

protected:
    // None while the button rests, and for an action id that nothing can be bound to.
    std::optional<ButtonStatusType> StatusOf(const ReceiveButtonBase& button) const;
    static void Push(ReceiveJointBase& joint, Vec2 push, float dt);
    bool IsSwitchedOff() const { return !selfEnable_ || !IsActiveAndEnabled(); }

private:
    void ReceiveIfAllowed();

    bool selfEnable_ = true;
};

}  // namespace tallivar
