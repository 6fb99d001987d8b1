#pragma once

#include "game/config/unlock/UnlockContext.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

using AtomEvaluator = bool (*)(const UnlockAtom& atom, const UnlockContext& context);

// Functions that evaluate the atoms of unlock formulas, one for each kind. An atom without a function is false, which is logged each time.
namespace ConditionRegistry {

void Register(UnlockCondType type, AtomEvaluator evaluator);
bool Evaluate(const UnlockAtom& atom, const UnlockContext& context);
bool Cmp(int left, CompareOp op, int right);

}  // namespace ConditionRegistry

namespace DefaultUnlockEvaluators {

// Registers the functions for the four kinds of atoms, which all check achievements.
void RegisterAll();

}  // namespace DefaultUnlockEvaluators

}  // namespace tallivar
