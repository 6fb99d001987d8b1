#pragma once

#include <span>

namespace tallivar {

class TableCheck;

// Checks a condition between tables without which the game isn't playable, although each single cell is valid.
using HouseRule = void (*)(TableCheck& check);

// All house rules by topic: texts, runs, the shop in a run, and the game between runs.
std::span<const HouseRule> WordRules();
std::span<const HouseRule> RunRules();
std::span<const HouseRule> ShopRules();
std::span<const HouseRule> HarbourRules();

// Whether a new player already has the hero, special attack or enhancement that is defined by this row.
bool IsFree(const auto& row) { return row.unlockCondition.IsEmpty() && row.handbookUnlockCostNum == 0; }

}  // namespace tallivar
