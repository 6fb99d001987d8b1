// The base classes of a character's actions. Player input, AI and cutscenes all control a character through them.
#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class ActionManager;
class CharacterTotalController;

// The purpose of an action. Input uses it to find the right binding for a button that was placed by its position on the gamepad.
struct ActionTraits {
    enum class Kind { Other, Dodge, Skill, Attack, ActiveProp, Talk, Interact };

    Kind kind = Kind::Other;
    std::string_view skillId;  // for skills
    int attackNumber = 1;      // for attacks: 1 is the normal attack, 2 to 4 are the others
    int activePropIndex = 0;   // for props, from 0
};

// Something that a character can do, or that can happen to it. The component is on the object of the character's ActionManager, or below.
class ActionBase : public Component {
public:
    // Both are null until the manager has initialised the action.
    ActionManager* Manager() const { return manager_.Get(); }
    CharacterTotalController* Total() const { return total_.Get(); }
    void Init(ActionManager& manager);

    // Called in each frame and each physics step, with the character's own delta time, but only while the matching `Need…` is true
    bool NeedUpdate() const { return needUpdate_; }
    bool NeedFixedUpdate() const { return needFixedUpdate_; }
    virtual void UpdateAction(float dt) {}
    virtual void FixedUpdateAction(float dt) {}

    // Called when the character is revived. Ends the action if it is running, and restores what it changed.
    virtual void ResetAction() {}

protected:
    virtual void Init() {}
    // True if the action has a character and its manager is enabled.
    bool CanAct() const;

    bool needUpdate_ = false;
    bool needFixedUpdate_ = false;

private:
    Ref<ActionManager> manager_;
    Ref<CharacterTotalController> total_;
};

// An action on a button. The functions return whether they did anything.
// Press and Up can be called without a Down before them, if the button went down while a window was open.
class ButtonAction : public ActionBase {
public:
    static void Describe(Fields<ButtonAction>& f);

    // These return false while the character can't act, unless `ignoreManageEnable` is set
    virtual bool Down(float dt) { return Handle(onTempDown, &ButtonAction::DownAction, dt); }
    virtual bool Press(float dt) { return Handle(onTempPress, &ButtonAction::PressAction, dt); }
    virtual bool Up(float dt) { return Handle(onTempUp, &ButtonAction::UpAction, dt); }
    bool ignoreManageEnable = false;

    // If one of these is set, it is called instead of the action's own function.
    using TempHandler = std::function<bool(float dt)>;
    TempHandler onTempDown, onTempPress, onTempUp;

    // For talk and interact buttons: whether there is something to interact with nearby.
    virtual bool CanInteract() const { return true; }
    virtual ActionTraits Traits() const { return {}; }

protected:
    virtual bool DownAction(float dt) { return false; }
    virtual bool PressAction(float dt) { return false; }
    virtual bool UpAction(float dt) { return false; }

private:
    bool Handle(const TempHandler& temporary, bool (ButtonAction::*own)(float), float dt);
};

// An action on a stick. It isn't called while the stick is at rest.
class JointAction : public ActionBase {
public:
    // Returns false while the character can't act.
    virtual bool Push(Vec2 stick, float dt) { return CanAct() && PushAction(stick, dt); }
    // Applies the stick's input. Also works while the manager is disabled.
    virtual bool PushAction(Vec2 stick, float dt) { return false; }
};

// A component that the mouse pointer can steer, relative to the position of its object.
class Steered {
public:
    virtual float Radius() const = 0;
    // Converts a direction in the world into the stick input that leads there: x to the right, z up.
    virtual Vec3 ToMotorFrame(Vec3 direction) const = 0;

protected:
    ~Steered() = default;
};

}  // namespace tallivar
