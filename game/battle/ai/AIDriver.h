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

// What a button state does in each update: hold its button, or press it again.
enum class AIUpdateMode { press, click };
ENUM_NAMES(AIUpdateMode, press, click);

// Axes that a push ignores, in the motor's coordinates.
struct PushLocks {
    bool x = false, z = false;
};

// All functions with which an AI controls and queries its character, for state graphs and node graphs. The character is moved like a
// player's, by stick and buttons. Functions that need a part which the character lacks do nothing and return false.
class AIDriver {
public:
    // A stick input so small that the character turns without walking.
    static constexpr float turnStrength = 0.1f;

    Ref<CharacterTotalController> total;
    float delta = 0;  // duration of the current update, in the character's own time

    // Positions and directions. "Local" means the motor's coordinates. In those of FromFacing, +x points to the front of the character
    Vec3 Position() const;
    Vec3 ToLocal(Vec3 worldDir) const;
    Vec3 FromFacing(Vec3 worldOffset) const;
    // Returns the position at `offset` from a target, mirrored to the side on which the character is.
    Vec3 PlaceBeside(const SceneObject& target, Vec3 offset) const;
    // Returns the root object of the character that the target belongs to, or else the target itself. Without a target it returns the
    // character.
    SceneObject& RootOf(SceneObject* target) const;

    // Walking
    MoveAction* Move();
    void Push(Vec2 direction, float strength);
    void WalkOn(float strength);
    // Approach walks until the character is inside the zone around the goal, Leave until it is outside. Both return true when that is
    // reached
    bool Approach(Vec3 goal, const Zone& stop, float strength, PushLocks locks = {});
    bool Leave(Vec3 goal, const Zone& stop, float strength, PushLocks locks = {});
    void FleeFrom(const SceneObject& attacker, float strength);
    // Turns the character left or right towards this direction, unless it already faces there.
    void Face(Vec3 worldDir);

    // The direction in which `WalkOn` walks
    Vec3 Heading() const;
    void SetHeading(Vec3 localDir);
    void HeadAnywhereElse();
    // Sets the heading to a noise in front of the character. For a noise behind it, the character turns around and forgets the noise.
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
    // While a skill shows its target marker, the stick moves the marker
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

    // Appearance and speech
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
