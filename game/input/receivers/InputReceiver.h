#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "game/input/receivers/ReceiverBase.h"

namespace tallivar {

// A function that an InputReceiver calls for these buttons in its next update, instead of passing them to its components.
struct ButtonEvent {
    std::vector<ButtonType> type;
    std::vector<ButtonStatusType> status;
    std::function<void()> action;
};

// Passes a player's input to the components in its lists.
//
//     "InputReceiver": { "jointList": ["Move"], "buttonList": ["Dodge"] },
//     "children": [ { "name": "Move", "ReceiveJointForAction": { "action": ".." } },
//                   { "name": "Dodge", "ReceiveActionIDForAction": { "actionId": "Dodge", "action": ".." } } ]
//
// - Dodge, Special and the two props are pressed again every 0.3 s while they are held.
// - If Dodge and Interact have the same key, that key interacts whenever there is something to interact with.
// - If "mouse movement" is on, the Steered above the receiver walks to the mouse pointer. While a stick or key is pushed, and until the
//   mouse is used again, it doesn't.
// - A click on a control of the screen presses nothing here.
// - Every Down is followed by exactly one Up, whatever happens in between. It is sent by the first update in which the button is
//   released and its component enabled, or at once when the receiver is disabled.
class InputReceiver : public ReceiverBase {
public:
    // Makes the hero's receiver update after the screens, so that a window that opens in this frame already blocks the input, and before
    // the menus, so that the key that closes a menu doesn't reach the hero.
    static constexpr int order = 10;
    static constexpr float RepeatClickInterval = 0.3f;

    static void Describe(Fields<InputReceiver>& f);

    // Of all enabled receivers of a player, only those with the highest layer get input
    int layer = 0;
    bool IsTopLayer() const;

    // Find the components for a button or a stick. If there are several, `Find` returns the last one in the receiver's list
    std::vector<ReceiveButtonBase*> GetReceives(ButtonType type) const;
    std::vector<ReceiveJointBase*> GetReceives(JointType type) const;
    ReceiveButtonBase* Find(ButtonType type) const;
    ReceiveJointBase* Find(JointType type) const;

    // Enable or disable the component that `Find` returns for a button or a stick, if there is one. The last two functions change all
    // components for buttons, or all for sticks
    void ChangeButtonIsEnable(ButtonType type, bool isEnable);
    void ChangeJointIsEnable(JointType type, bool isEnable);
    void ChangeAllButtonIsEnable(bool isEnable);
    void ChangeAllJointIsEnable(bool isEnable);
    // Enable only the components for these buttons or sticks. With `onlyButton`, all sticks are disabled too, and with `onlyJoint` all
    // buttons
    void EnableButton(bool onlyButton, const std::vector<ButtonType>& types);
    void EnableJoint(bool onlyJoint, const std::vector<JointType>& types);

    // Add a listener that is called when a button or stick is enabled or disabled, for instance to show this on the screen. The arguments
    // are an object and a function, as for Event
    template <class Listener, class Call>
    void RegisterEnableChangeEventToButton(ButtonType type, Listener* listener, Call call) {
        if (ReceiveButtonBase* button = Find(type)) button->onEnableChange.Add(listener, call);
    }
    template <class Listener, class Call>
    void RegisterEnableChangeEventToJoint(JointType type, Listener* listener, Call call) {
        if (ReceiveJointBase* joint = Find(type)) joint->onEnableChange.Add(listener, call);
    }

    std::optional<ButtonEvent> currentButtonEvent;

    void InputReceive(float dt) override;
    void SetSelfEnable(bool enable) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // What this receiver has sent to a component. The component's own HasDown can't be used for this, because buttons on the screen set it
    // too.
    struct Grip {
        bool owesUp = false;
        bool isSpent = false;  // the button is still held, but has no effect until its next press
        std::optional<float> sinceClick;
    };

    Vec2 PushOf(const ReceiveJointBase& joint);
    Steered* FindSteered();

    void Serve(ReceiveButtonBase& button, float dt);
    void Press(ReceiveButtonBase& button, Grip& grip, float dt);
    void Hold(ReceiveButtonBase& button, Grip& grip, float dt);
    void SendDown(ReceiveButtonBase& button, Grip& grip, float dt);
    static void SendOwedUp(ReceiveButtonBase& button, Grip& grip, float dt);
    void LetGoOfAll();
    bool IsForScreen(const ReceiveButtonBase& button) const;
    bool IsCaught(const ReceiveButtonBase& button, ButtonStatusType status);
    bool YieldsToInteract(const ReceiveButtonBase& button, ButtonStatusType status) const;

    std::map<Ref<ReceiveButtonBase>, Grip> grips_;
    Ref<Steered> steered_;
};

}  // namespace tallivar
