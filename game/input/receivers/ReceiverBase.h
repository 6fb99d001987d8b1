#pragma once

#include <optional>
#include <vector>

#include "game/input/receivers/ReceiveComponents.h"

namespace tallivar {

// Common base of the receivers for the hero and for menus. It lists the components that react to the player's buttons and sticks, and
// passes the input to them whenever the input actions have been updated. It can be disabled in several ways.
class ReceiverBase : public Component {
public:
    static void Describe(Fields<ReceiverBase>& f);

    // Enable and disable all receivers. They can be disabled with a switch, or by blockers, until the last of these is removed. Adding a
    // blocker again does nothing
    static bool inputEnable();
    static void SetInputEnable(bool enable);
    static void SetInputBlocker(const RefBase& blocker, bool blocked);
    static bool IsGlobalInputEnabled();

    // Enables or disables this receiver. `selfEnable` also returns false while a window blocks the input
    bool selfEnable() const;
    virtual void SetSelfEnable(bool enable) { selfEnable_ = enable; }
    bool ignoreWindowInputBlocker = false, ignoreGlobalInputEnable = false;

    // The index of the player whose input is received, and the components that get it, in this order
    int inputIndex = 0;
    std::vector<Ref<ReceiveButtonBase>> buttonList;
    std::vector<Ref<ReceiveJointBase>> jointList;

    // Passes the input to the components: first sticks, then buttons.
    virtual void InputReceive(float dt) = 0;

    void OnFrame() override;
    void OnStep() override;

protected:
    // Returns whether a button is pressed, held or released now. The result is empty if it is none of these, and for action ids that can't
    // be bound.
    std::optional<ButtonStatusType> StatusOf(const ReceiveButtonBase& button) const;
    static void Push(ReceiveJointBase& joint, Vec2 push, float dt);
    bool IsSwitchedOff() const { return !selfEnable_ || !IsActiveAndEnabled(); }

private:
    void ReceiveIfAllowed();

    bool selfEnable_ = true;
};

}  // namespace tallivar
