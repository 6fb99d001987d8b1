#pragma once

#include "game/config/unlock/UnlockContext.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

using AtomEvaluator = bool (*)(const UnlockAtom& atom, const UnlockContext& context);

// Functions that evaluate the single conditions (atoms) of unlock formulas, one for each kind. A condition without a function is false,
// which is logged each time.
namespace ConditionRegistry {

void Register(UnlockCondType type, AtomEvaluator evaluator);
bool Evaluate(const UnlockAtom& atom, const UnlockContext& context);
bool Cmp(int left, CompareOp op, int right);

}  // namespace ConditionRegistry

namespace DefaultUnlockEvaluators {

// Registers the functions for all four kinds of conditions. These check the player's achievements.
void RegisterAll();

}  // namespace DefaultUnlockEvaluators

}  // namespace tallivar
