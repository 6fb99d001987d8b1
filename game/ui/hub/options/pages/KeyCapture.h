#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/input/BindingListener.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

class Pad;
class SceneObject;

// Waits for the key or button that the player wants for one action, binds it, and tells him how that went. Menus ignore all input for
// exactly as long as it waits, or the new key would also confirm, cancel or move the focus.
class KeyCapture final : public Object {
public:
    // A click on a control of the window stays a click, and is never taken for the new binding.
    KeyCapture(int playerIndex, SceneObject& window);

    bool takesMouseButtons = true;

    // Ends the one before it, if any.
    void Begin(InputActionId action, InputBindingDeviceType device);
    void Cancel(bool showTip = false);

    // None while it doesn't wait.
    InputActionId ListeningAction() const { return action_; }
    bool IsListening() const { return action_ != InputActionId::None; }
    // With the action, however the wait has ended.
    Event<InputActionId> onEnded;

private:
    // Whether to take what the player has pressed. Otherwise the wait goes on, unless that was his way of backing out
    bool Accepts(const BindingListener::Find& find);
    bool AcceptsKey(Key key, bool isCombination) const;
    bool AcceptsPadControl(PadControl control) const;
    bool PointsAtControl() const;

    void Bind(InputSource source);
    void End();
    void OnPadDetached(const Pad& pad);

    int playerIndex_;
    Ref<SceneObject> window_;
    BindingListener listener_;
    InputActionId action_ = InputActionId::None;
    InputBindingDeviceType device_ = InputBindingDeviceType::Keyboard;
};

// The actions that a key page lists for that device.
std::span<const InputActionId> RebindableActionsOf(InputBindingDeviceType device);

// What the action is bound to on that device, as the player reads it: "Left Shift", "RB", "D-pad up".
std::string GetBindingDisplayName(int playerIndex, InputActionId action, InputBindingDeviceType device);
// The same as markup for a row of the page: there a pad's button is drawn as in every other prompt.
std::string GetBindingMarkup(int playerIndex, InputActionId action, InputBindingDeviceType device);

}  // namespace tallivar
