#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Ways to revive the hero in a run: by watching an advertisement, free as the gift for a collection of drinks (`OutSide`), or with a
// ticket.
enum class ReviveType { Advertising, OutSide, SpecialMissionTicket };
ENUM_NAMES(ReviveType, Advertising, OutSide, SpecialMissionTicket);

// Things that a creature can drop.
enum class RewardInfoType { EnhanceModule, MedicalItem, Candy, Coin, BlindBox, PotentialGear, Experience };
template <>
inline constexpr EnumName EnumNames<RewardInfoType>[] = {
    {RewardInfoType::EnhanceModule, "强化模块"},
    {RewardInfoType::MedicalItem, "医疗物品"},
    {RewardInfoType::Candy, "糖果"},
    {RewardInfoType::Coin, "游戏币"},
    {RewardInfoType::BlindBox, "盲盒"},
    {RewardInfoType::PotentialGear, "潜能道具"},
    {RewardInfoType::Experience, "经验值"},
};

// What an arrow at the edge of the screen can point at.
enum class TargetInstructionType { Enemy, RewardBox, ExitPos, Ally };
ENUM_NAMES(TargetInstructionType, Enemy, RewardBox, ExitPos, Ally);

// The style of the number that appears above a character that is damaged or healed. `CritAmend` is for critical hits. Nothing uses
// `Special` at present.
enum class ShowType { Normal, CritAmend, Special };
ENUM_NAMES(ShowType, Normal, CritAmend, Special);

}  // namespace tallivar
