#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "game/input/receivers/ReceiverBase.h"

namespace tallivar {

// Catches some buttons for one pass, in place of their components.
struct ButtonEvent {
    std::vector<ButtonType> type;
    std::vector<ButtonStatusType> status;
    std::function<void()> action;
};

// Turns what the player does into calls on the components that it lists.
//
//     "InputReceiver": { "jointList": ["Move"], "buttonList": ["Dodge"] },
//     "children": [ { "name": "Move", "ReceiveJointForAction": { "action": ".." } },
//                   { "name": "Dodge", "ReceiveActionIDForAction": { "actionId": "Dodge", "action": ".." } } ]
//
// - Dodge, Special and the two props click again every 0.3 s while they are held.
// - Where Dodge and Interact share a key, it interacts if there is something to use.
// - With "mouse movement" on and no stick pushed, the Steered above it walks to the pointer.
// - Every Down is followed by exactly one Up, whatever comes in between: in the first pass that finds the button at rest and its
//   component enabled, or at once when the receiver is switched off.
class InputReceiver : public ReceiverBase {
public:
    // After the screens, so that a window opened in this frame stops it; before the menus, so that it doesn't hear what closes one.
    static constexpr int order = 10;
    static constexpr float RepeatClickInterval = 0.3f;

    static void Describe(Fields<InputReceiver>& f);

    // Of a player's enabled receivers only those of the highest layer receive
    int layer = 0;
    bool IsTopLayer() const;

    // Its components by type. Of several, "Find" gives the last one
    std::vector<ReceiveButtonBase*> GetReceives(ButtonType type) const;
    std::vector<ReceiveJointBase*> GetReceives(JointType type) const;
    ReceiveButtonBase* Find(ButtonType type) const;
    ReceiveJointBase* Find(JointType type) const;

    // Allowing and forbidding them. A type that it doesn't have is passed over
    void ChangeButtonIsEnable(ButtonType type, bool isEnable);
    void ChangeJointIsEnable(JointType type, bool isEnable);
    void ChangeAllButtonIsEnable(bool isEnable);
    void ChangeAllJointIsEnable(bool isEnable);
    // Exactly these; "only" also forbids all of the other kind
    void EnableButton(bool onlyButton, const std::vector<ButtonType>& types);
    void EnableJoint(bool onlyJoint, const std::vector<JointType>& types);

    // For a button on the screen that shows whether it is allowed: an object and what to call, as for any event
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
    // What it has told one component. The component's own HasDown won't do: buttons on the screen press it too.
    struct Grip {
        bool owesUp = false;
        bool letGoEarly = false;  // the Up went out while the button was still held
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
    bool IsCaught(const ReceiveButtonBase& button, ButtonStatusType status);
    bool YieldsToInteract(const ReceiveButtonBase& button, ButtonStatusType status) const;

    std::map<Ref<ReceiveButtonBase>, Grip> grips_;
    Ref<Steered> steered_;
};

}  // namespace tallivar
