/*
 * Gives code one shared spelling for the names used with characters' state machines, each paired
 * with a hash computed from it. Code passes the hash where a call takes a number, as
 * SetMainComponentCD does with AttackSpeedID. A name has to match the state machine's data
 * exactly, so changing a string here without changing that data breaks the link. The constants are
 * evaluated at compile time and hold no state.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/core/NameHash.h"

namespace tallivar {

// Names and hashes of the values, tags and states that all characters' state machines share.
struct BaseParameters {
    // This name is written in lower case, unlike the others here. The hash is computed from this
    // exact text.
    static constexpr std::string_view Idle = "idle";
    static constexpr std::string_view JointX = "JointX";
    static constexpr std::string_view JointZ = "JointZ";
    static constexpr std::string_view Move = "Move";
    static constexpr std::string_view Velocity = "Velocity";
    static constexpr std::string_view VelocityY = "VelocityY";
    static constexpr std::string_view Fly = "Fly";
    static constexpr std::string_view Ground = "Ground";
    static constexpr std::string_view FarGround = "FarGround";
    static constexpr std::string_view Hurt = "Hurt";
    static constexpr std::string_view Tumble = "Tumble";
    static constexpr std::string_view Died = "Died";
    static constexpr std::string_view DiedStart = "DiedStart";
    static constexpr std::string_view State = "State";
    static constexpr std::string_view Debut = "Debut";
    static constexpr std::string_view EmoState = "EmoState";
    static constexpr std::string_view PassiveState = "PassiveState";
    // The text is shorter than the constant's name: the state machine's side has to use Invisible,
    // not InvisibleState.
    static constexpr std::string_view InvisibleState = "Invisible";
    static constexpr std::string_view AttackSpeed = "AttackSpeed";

    // The hashes are computed from the constants above, so a renamed string updates its hash too.
    // The strings have to stay declared before them, because these initialisers can use only
    // members that are already declared.
    static constexpr std::uint32_t IdleID = NameHash(Idle);
    static constexpr std::uint32_t JointXID = NameHash(JointX);
    static constexpr std::uint32_t JointZID = NameHash(JointZ);
    static constexpr std::uint32_t MoveID = NameHash(Move);
    static constexpr std::uint32_t VelocityID = NameHash(Velocity);
    static constexpr std::uint32_t VelocityYID = NameHash(VelocityY);
    static constexpr std::uint32_t FlyID = NameHash(Fly);
    static constexpr std::uint32_t GroundID = NameHash(Ground);
    static constexpr std::uint32_t FarGroundID = NameHash(FarGround);
    static constexpr std::uint32_t HurtID = NameHash(Hurt);
    static constexpr std::uint32_t TumbleID = NameHash(Tumble);
    static constexpr std::uint32_t DiedID = NameHash(Died);
    static constexpr std::uint32_t DiedStartID = NameHash(DiedStart);
    static constexpr std::uint32_t StateID = NameHash(State);
    static constexpr std::uint32_t DebutID = NameHash(Debut);
    static constexpr std::uint32_t EmoStateID = NameHash(EmoState);
    static constexpr std::uint32_t PassiveStateID = NameHash(PassiveState);
    static constexpr std::uint32_t InvisibleStateID = NameHash(InvisibleState);
    // SetMainComponentCD writes the attack's speed factor under this hash, where 1 is normal speed
    // and 1.5 is 50 % faster.
    static constexpr std::uint32_t AttackSpeedID = NameHash(AttackSpeed);
};

// Names and hashes for gestures in dialogues.
struct ExtraParameters {
    static constexpr std::string_view Talking = "Talking";
    static constexpr std::string_view Cry = "Cry";
    static constexpr std::string_view Fear = "Fear";
    static constexpr std::string_view High = "High";
    static constexpr std::string_view Salute = "Salute";
    static constexpr std::string_view Shock = "Shock";

    // Built in the same way as the hashes in BaseParameters: a new gesture needs its string first,
    // then a hash made from it.
    static constexpr std::uint32_t TalkingID = NameHash(Talking);
    static constexpr std::uint32_t CryID = NameHash(Cry);
    static constexpr std::uint32_t FearID = NameHash(Fear);
    static constexpr std::uint32_t HighID = NameHash(High);
    static constexpr std::uint32_t SaluteID = NameHash(Salute);
    static constexpr std::uint32_t ShockID = NameHash(Shock);
};

}  // namespace tallivar
