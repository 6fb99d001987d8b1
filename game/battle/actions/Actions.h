// All that input knows of a character. Input, AI and cutscenes all drive a character through these.
#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class ActionManager;
class CharacterTotalController;

// What an action is for, so that a button that was laid out by its place on the pad can be given the right binding.
struct ActionTraits {
    enum class Kind { Other, Dodge, Skill, Attack, ActiveProp, Talk, Interact };

    Kind kind = Kind::Other;
    std::string_view skillId;  // of a skill
    int attackNumber = 1;      // of an attack: 1 is the plain blow, 2 to 4 are the others
    int activePropIndex = 0;   // of a prop, from 0
};

// Something that a character can do, or that can be done to it. It stands at or below the character's ActionManager.
class ActionBase : public Component {
public:
    // Both are null until the manager has initialised the action.
    ActionManager* Manager() const { return manager_.Get(); }
    CharacterTotalController* Total() const { return total_.Get(); }
    void Init(ActionManager& manager);

    // The character's frame and physics ticks, in its own time. Each comes only while the action asks for it
    bool NeedUpdate() const { return needUpdate_; }
    bool NeedFixedUpdate() const { return needFixedUpdate_; }
    virtual void UpdateAction(float dt) {}
    virtual void FixedUpdateAction(float dt) {}

    // The character was revived: ends whatever is under way, and gives back what that took.
    virtual void ResetAction() {}

protected:
    virtual void Init() {}
    // The character is there and its manager is enabled.
    bool CanAct() const;

    bool needUpdate_ = false;
    bool needFixedUpdate_ = false;

private:
    Ref<ActionManager> manager_;
    Ref<CharacterTotalController> total_;
};

// An action on a button. Each call answers whether it did anything.
// Press and Up may come without a Down: the button may have gone down while a window was open.
class ButtonAction : public ActionBase {
public:
    static void Describe(Fields<ButtonAction>& f);

    // They refuse while the character can't act, unless `ignoreManageEnable` is set
    virtual bool Down(float dt) { return Handle(onTempDown, &ButtonAction::DownAction, dt); }
    virtual bool Press(float dt) { return Handle(onTempPress, &ButtonAction::PressAction, dt); }
    virtual bool Up(float dt) { return Handle(onTempUp, &ButtonAction::UpAction, dt); }
    bool ignoreManageEnable = false;

    // While one of these is set, it runs in place of the action's own step.
    using TempHandler = std::function<bool(float dt)>;
    TempHandler onTempDown, onTempPress, onTempUp;

    // For talking and using: is anything near?
    virtual bool CanInteract() const { return true; }
    virtual ActionTraits Traits() const { return {}; }

protected:
    virtual bool DownAction(float dt) { return false; }
    virtual bool PressAction(float dt) { return false; }
    virtual bool UpAction(float dt) { return false; }

private:
    bool Handle(const TempHandler& temporary, bool (ButtonAction::*own)(float), float dt);
};

// An action on a stick. A stick at rest says nothing at all.
class JointAction : public ActionBase {
public:
    // Refuses while the character can't act.
    virtual bool Push(Vec2 stick, float dt) { return CanAct() && PushAction(stick, dt); }
    // The push itself, which also works while the manager is disabled.
    virtual bool PushAction(Vec2 stick, float dt) { return false; }
};

// A component that can be led by the mouse's pointer, from where its object stands.
class Steered {
public:
    virtual float Radius() const = 0;
    // A direction of the world as the stick would have to be pushed for it: x to the right, z up.
    virtual Vec3 ToMotorFrame(Vec3 direction) const = 0;

protected:
    ~Steered() = default;
};

}  // namespace tallivar
