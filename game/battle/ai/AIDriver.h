#pragma once

#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/battle/ai/Detour.h"
#include "game/battle/ai/Zone.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/senses/SightSenses.h"

namespace tallivar {

class ButtonAction;
class CharacterTotalController;
class ITalkPoint;
class MoveAction;
class SceneObject;
class SkillAbility;

enum class EntityTag;

// What a button state does in each tick: hold its button, or press it anew.
enum class AIUpdateMode { press, click };
ENUM_NAMES(AIUpdateMode, press, click);

// Axes of the motor's frame that a push leaves out.
struct PushLocks {
    bool x = false, z = false;
};

// All that an AI can do with its character or ask of it; state graphs and node graphs both go through here. It moves the character as a
// player would, by stick and buttons. Whatever needs a part that the character lacks does nothing and answers false.
class AIDriver {
public:
    // The push that turns a character without walking it.
    static constexpr float turnStrength = 0.1f;

    Ref<CharacterTotalController> total;
    float delta = 0;  // of this tick, in the character's own time

    // Places. "Local" is the motor's frame; from the facing, +x lies in front
    Vec3 Position() const;
    Vec3 ToLocal(Vec3 worldDir) const;
    Vec3 FromFacing(Vec3 worldOffset) const;
    // The stand point `offset` beside a target, on the side where the character is.
    Vec3 PlaceBeside(const SceneObject& target, Vec3 offset) const;
    // The root of the character that the target belongs to, else the target; without one, the character itself.
    SceneObject& RootOf(SceneObject* target) const;

    // Walking
    MoveAction* Move();
    void Push(Vec2 direction, float strength);
    void WalkOn(float strength);
    // Both answer true, and don't push, once the character is inside the zone around the goal, or outside it
    bool Approach(Vec3 goal, const Zone& stop, float strength, PushLocks locks = {});
    bool Leave(Vec3 goal, const Zone& stop, float strength, PushLocks locks = {});
    void FleeFrom(const SceneObject& attacker, float strength);
    // Turns it to the side of this direction, unless it faces there or the direction has no side.
    void Face(Vec3 worldDir);

    // The direction in which `WalkOn` goes
    Vec3 Heading() const;
    void SetHeading(Vec3 localDir);
    void HeadAnywhereElse();
    // Heads for a noise on the side that it walks to. For one behind it, it turns and forgets the noise.
    void HeadForNoise();

    // Buttons
    ButtonAction* ParameterButton(std::string_view parameter) const;
    ButtonAction* SkillButton(std::string_view skillID) const;
    void Down(ButtonAction* button) const;
    void Hold(ButtonAction* button, AIUpdateMode mode) const;
    void Up(ButtonAction* button) const;

    // Skills
    SkillAbility* Skill(std::string_view skillID) const;
    bool CanUse(std::string_view skillID) const;
    bool IsReleasing(std::string_view skillID) const;
    bool HasMissed(std::string_view skillID) const;
    bool HasDashedIntoGround(std::string_view skillID) const;
    // While a skill shows its sign, the stick moves that
    void SteerSign(std::string_view skillID, const SceneObject* target);
    bool IsSignNear(std::string_view skillID, const SceneObject* target, float radius) const;

    // Senses
    bool HasHeardNoise() const;
    void KeepNoisesFor(float seconds) const;
    CharacterTotalController* SeenAttacker() const;
    bool RemembersHurt() const;
    CharacterTotalController* RememberedAttacker() const;
    void SetAttackerRange(float range) const;
    void LookForAttackers(bool on) const;
    void WatchForBarriers(bool on);
    bool IsAtBarrier();

    // Showing
    bool IsInStateTagged(std::string_view tag) const;
    float StateValue() const;
    void SetStateValue(float value) const;
    void ChangeTag(EntityTag tag) const;
    void Fade(bool appears, float speed) const;
    bool IsTalking() const;
    void Say(const std::string& text, bool withCamera) const;
    void StopSaying() const;

private:
    void PushAlong(Vec3 worldDir, float strength, PushLocks locks);
    SceneObject* SignOf(std::string_view skillID) const;
    ITalkPoint* TalkPoint() const;

    Ref<MoveAction> move_;
    Detour detour_;
};

}  // namespace tallivar
