/*
 * Answers questions about a player's input by passing them on to that player's action set, which
 * is created when it is first needed and then kept. The gamepads assigned in the settings are read
 * only at that moment. Actions are returned as pointers that can be null, buttons and sticks as
 * references. The Sync functions tell InputPromptService which kind of device a control was last
 * used with.
 */
#include "game/input/bindings/InputCenter.h"

#include <map>
#include <memory>
#include <vector>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/settings/RuntimeConfigWarmup.h"
#include "game/input/bindings/GameInputActionSet.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// Assigns gamepads to players, by their indices among those connected. Players who aren't listed use all gamepads.
struct InputDeviceBindingSetting : AssetSingleton<InputDeviceBindingSetting> {
    static void Describe(Fields<InputDeviceBindingSetting>& f) { f("inputDic", &InputDeviceBindingSetting::inputDic); }

    // A player listed with no gamepads is treated like one who isn't listed, because PadsOf
    // returns an empty vector for both.
    std::map<int, std::vector<int>> inputDic;
};
REGISTER_SETTINGS(InputDeviceBindingSetting);

namespace {

struct PlayersActionSets {
    // Holds pointers, so references returned by GetInputActionSet stay valid when the vector
    // grows. A slot is null until its player is first asked for.
    std::vector<std::unique_ptr<GameInputActionSet>> byIndex;
};

std::vector<int> PadsOf(int index) {
    const std::map<int, std::vector<int>>& padsByPlayer = InputDeviceBindingSetting::instance()->inputDic;
    return padsByPlayer.contains(index) ? padsByPlayer.at(index) : std::vector<int>();
}

// Keeps the null check in one place: an action without a control is never down, up or held.
bool Shows(const Action* action, bool (InputControl::*state)() const) { return action && (action->*state)(); }

}  // namespace

bool InputCenter::IsActionDown(int index, InputActionId actionId) { return Shows(GetControl(index, actionId), &Action::Pressed); }
bool InputCenter::IsActionUp(int index, InputActionId actionId) { return Shows(GetControl(index, actionId), &Action::Released); }
bool InputCenter::IsActionPressed(int index, InputActionId actionId) { return Shows(GetControl(index, actionId), &Action::Held); }

bool InputCenter::IsButtonDown(int index, ButtonType type) { return GetControlType(index, type).Pressed(); }
bool InputCenter::IsButtonUp(int index, ButtonType type) { return GetControlType(index, type).Released(); }
bool InputCenter::IsButtonPressed(int index, ButtonType type) { return GetControlType(index, type).Held(); }

Vec2 InputCenter::GetJointVector(int index, JointType type) { return GetJointType(index, type).Value(); }

void InputCenter::SyncPromptFromAction(int index, InputActionId actionId) {
    if (const Action* action = GetControl(index, actionId)) InputPromptService::MarkBindingSource(action->LastKind());
}

void InputCenter::SyncPromptFromJoint(int index, JointType type) {
    InputPromptService::MarkBindingSource(GetJointType(index, type).LastKind());
}

bool InputCenter::TakeActionDown(int index, InputActionId actionId) {
    // Without a press, the prompts must stay as they are, so this comes first.
    if (!IsActionDown(index, actionId)) return false;
    SyncPromptFromAction(index, actionId);
    return true;
}

GameInputActionSet& InputCenter::GetInputActionSet(int index) {
    // A negative index uses the set of player 0.
    index = std::max(index, 0);
    std::vector<std::unique_ptr<GameInputActionSet>>& sets = The<PlayersActionSets>().byIndex;
    // If player 2 is asked for first, this makes three slots, and only the last is filled below.
    if (index >= std::ssize(sets)) sets.resize(index + 1);
    if (!sets[index]) sets[index] = std::make_unique<GameInputActionSet>(index, PadsOf(index));
    return *sets[index];
}

const Action* InputCenter::GetControl(int index, InputActionId actionId) { return GetInputActionSet(index).GetAction(actionId); }
const InputControl& InputCenter::GetControlType(int index, ButtonType type) { return GetInputActionSet(index).GetButton(type); }
const Stick& InputCenter::GetJointType(int index, JointType type) { return GetInputActionSet(index).GetJointAction(type); }

void InputCenter::RefreshBindings(int index) { GetInputActionSet(index).RefreshBindings(); }

}  // namespace tallivar
