#pragma once

#include <span>
#include <string_view>

#include "engine/core/fields/Json.h"

namespace tallivar {

class TableCheck;

// Something that must hold among the tables for the game to be playable, although every single cell makes sense.
using HouseRule = void (*)(TableCheck& check);

// All rules, by what they are about: texts, runs, a run's shop, and the game between runs.
std::span<const HouseRule> WordRules();
std::span<const HouseRule> RunRules();
std::span<const HouseRule> ShopRules();
std::span<const HouseRule> HarbourRules();

// Whether a new player has it: a row of heroes, special attacks or enhancements.
bool IsFree(const auto& row) { return row.unlockCondition.IsEmpty() && row.handbookUnlockCostNum == 0; }

// For the rules that compare tables with a file of content/settings. Without the file it is an empty record.
Json SettingsOfTheGame(std::string_view name);

}  // namespace tallivar
