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

// What an AI does with a button in each update: hold it, or press it again.
enum class AIUpdateMode { press, click };
ENUM_NAMES(AIUpdateMode, press, click);

// Axes along which the character doesn't walk, in the motor's coordinates.
struct PushLocks {
    bool x = false, z = false;
};

// All functions with which an AI controls and queries its character. Both kinds of AI use them: state graphs and node graphs. The character
// is controlled like a player's, by stick and buttons. If the character lacks the part that a function needs, the function does nothing and
// returns false.
class AIDriver {
public:
    // A stick input so small that the character turns without walking.
    static constexpr float turnStrength = 0.1f;

    Ref<CharacterTotalController> total;
    float delta = 0;  // duration of the current update, in the character's own time

    // Positions and directions. Local directions are relative to the character's ground, with +y away from it. The argument of FromFacing
    // has +x towards the character's front; it returns a local direction
    Vec3 Position() const;
    Vec3 ToLocal(Vec3 worldDir) const;
    Vec3 FromFacing(Vec3 worldOffset) const;
    // Returns the position that is at `offset` from a target, on the side of the target where the character is.
    Vec3 PlaceBeside(const SceneObject& target, Vec3 offset) const;
    // If the target is part of a character, returns that character's root object, otherwise the target itself. Without a target it returns
    // the root of the AI's own character.
    SceneObject& RootOf(SceneObject* target) const;

    // Functions for walking. Move returns the character's `MoveAction`, or null
    MoveAction* Move();
    void Push(Vec2 direction, float strength);
    void WalkOn(float strength);
    // Approach walks until the goal is within the zone around the character, and Leave until it is outside. Both return true when that is
    // reached. `strength` is how far the stick is pushed, from 0 to 1
    bool Approach(Vec3 goal, const Zone& stop, float strength, PushLocks locks = {});
    bool Leave(Vec3 goal, const Zone& stop, float strength, PushLocks locks = {});
    void FleeFrom(const SceneObject& attacker, float strength);
    // Turns the character left or right towards this direction, unless it already faces there.
    void Face(Vec3 worldDir);

    // The direction in which `WalkOn` lets the character walk
    Vec3 Heading() const;
    void SetHeading(Vec3 localDir);
    void HeadAnywhereElse();
    // If the character has heard a noise in front of it, `WalkOn` will lead there. For a noise behind it, the character turns around and
    // forgets the noise.
    void HeadForNoise();

    // Find, press, hold and release the character's buttons
    ButtonAction* ParameterButton(std::string_view parameter) const;
    ButtonAction* SkillButton(std::string_view skillID) const;
    void Down(ButtonAction* button) const;
    void Hold(ButtonAction* button, AIUpdateMode mode) const;
    void Up(ButtonAction* button) const;

    // Find the character's skills, and check what they are doing
    SkillAbility* Skill(std::string_view skillID) const;
    bool CanUse(std::string_view skillID) const;
    bool IsReleasing(std::string_view skillID) const;
    bool HasMissed(std::string_view skillID) const;
    bool HasDashedIntoGround(std::string_view skillID) const;
    // Moves the marker with which a skill shows its target. It is controlled by the stick, like the character
    void SteerSign(std::string_view skillID, const SceneObject* target);
    bool IsSignNear(std::string_view skillID, const SceneObject* target, float radius) const;

    // Check what the character hears, sees and remembers
    bool HasHeardNoise() const;
    void KeepNoisesFor(float seconds) const;
    CharacterTotalController* SeenAttacker() const;
    bool RemembersHurt() const;
    CharacterTotalController* RememberedAttacker() const;
    void SetAttackerRange(float range) const;
    void LookForAttackers(bool on) const;
    void WatchForBarriers(bool on);
    bool IsAtBarrier();

    // Check and change the state of the character's state machine, the character's tag, its visibility and what it says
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
