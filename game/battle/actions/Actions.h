// All that input knows of a character. Hands, minds and cutscenes press the same actions.
#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// What an action is for, so that a button that was laid out by its place on the pad can be given the right binding.
struct ActionTraits {
    enum class Kind { Other, Dodge, Skill, Attack, ActiveProp, Talk, Interact };

    Kind kind = Kind::Other;
    std::string_view skillId;  // of a skill
    int attackNumber = 1;      // of an attack: 1 is the plain blow, 2 to 4 are the others
    int activePropIndex = 0;   // of a prop, from 0
};

// Something that a character does at the press of a button. Each call answers whether it did anything.
// Press and Up may come without a Down: the button may have gone down while a window was open.
class ButtonAction : public Component {
public:
    virtual bool Down(float dt) = 0;
    virtual bool Press(float dt) = 0;
    virtual bool Up(float dt) = 0;

    // For talking and using: is anything near?
    virtual bool CanInteract() const { return true; }
    virtual ActionTraits Traits() const { return {}; }
};

// Something that a character does while a stick is pushed. A stick at rest says nothing at all.
class JointAction : public Component {
public:
    virtual bool Push(Vec2 stick, float dt) = 0;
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
