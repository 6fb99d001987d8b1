// The base classes of a character's actions. Player input, AI and cutscenes all control a character through them.
#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class ActionManager;
class CharacterTotalController;

// The purpose of a character's action. The input code uses it to find the key or button that triggers the action.
struct ActionTraits {
    enum class Kind { Other, Dodge, Skill, Attack, ActiveProp, Talk, Interact };

    Kind kind = Kind::Other;
    std::string_view skillId;  // if the action releases a skill: the skill's id
    int attackNumber = 1;      // if it is an attack: 1 for the normal attack; 2, 3 and 4 all count as the special attack
    int activePropIndex = 0;   // if it uses a prop: the prop's position among those of the character, from 0
};

// Something that a character can do, or that can happen to it. The component is on the object of the character's ActionManager, or below.
class ActionBase : public Component {
public:
    // The manager and the character to which the action belongs. Both are null until the manager has initialised the action.
    ActionManager* Manager() const { return manager_.Get(); }
    CharacterTotalController* Total() const { return total_.Get(); }
    void Init(ActionManager& manager);

    // `UpdateAction` is only called in a frame, and `FixedUpdateAction` only in a physics step, while the matching `Need…` function returns
    // true. `dt` is in the character's own time, which slow motion affects
    bool NeedUpdate() const { return needUpdate_; }
    bool NeedFixedUpdate() const { return needFixedUpdate_; }
    virtual void UpdateAction(float dt) {}
    virtual void FixedUpdateAction(float dt) {}

    // Called when the character is revived. Ends the action if it is running, and restores what it changed.
    virtual void ResetAction() {}

protected:
    virtual void Init() {}
    // Returns whether the action has a character and its manager is enabled.
    bool CanAct() const;

    bool needUpdate_ = false;
    bool needFixedUpdate_ = false;

private:
    Ref<ActionManager> manager_;
    Ref<CharacterTotalController> total_;
};

// An action that is triggered by a button. Its functions return whether they did anything. Press and Up can be called without a Down before
// them, if the button went down while a window was open.
class ButtonAction : public ActionBase {
public:
    static void Describe(Fields<ButtonAction>& f);

    // Called when the button is pressed, while it is held, and when it is released. These return false while the character can't act,
    // unless `ignoreManageEnable` is set
    virtual bool Down(float dt) { return Handle(onTempDown, &ButtonAction::DownAction, dt); }
    virtual bool Press(float dt) { return Handle(onTempPress, &ButtonAction::PressAction, dt); }
    virtual bool Up(float dt) { return Handle(onTempUp, &ButtonAction::UpAction, dt); }
    bool ignoreManageEnable = false;

    // If set, these functions run instead of the action's own reaction to the button. Down, Press or Up returns what they return: whether
    // they did anything.
    using TempHandler = std::function<bool(float dt)>;
    TempHandler onTempDown, onTempPress, onTempUp;

    // Whether there is something nearby to interact with. Only used for the talk and interact buttons.
    virtual bool CanInteract() const { return true; }
    virtual ActionTraits Traits() const { return {}; }

protected:
    virtual bool DownAction(float dt) { return false; }
    virtual bool PressAction(float dt) { return false; }
    virtual bool UpAction(float dt) { return false; }

private:
    bool Handle(const TempHandler& temporary, bool (ButtonAction::*own)(float), float dt);
};

// An action that is controlled by a stick. It isn't called while the stick is at rest.
class JointAction : public ActionBase {
public:
    // Applies the stick's input. Returns false while the character can't act.
    virtual bool Push(Vec2 stick, float dt) { return CanAct() && PushAction(stick, dt); }
    // Applies the stick's input, even while the `ActionManager` is disabled. Returns false if the input was ignored.
    virtual bool PushAction(Vec2 stick, float dt) { return false; }
};

// The interface of a component that can be steered with the mouse pointer, by its direction from the component's object.
class Steered {
public:
    virtual float Radius() const = 0;
    // Converts a direction in the world into the stick input that leads there: x to the right, z up.
    virtual Vec3 ToMotorFrame(Vec3 direction) const = 0;

protected:
    ~Steered() = default;
};

}  // namespace tallivar
