#pragma once

#include "game/config/unlock/UnlockContext.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

using AtomEvaluator = bool (*)(const UnlockAtom& atom, const UnlockContext& context);

// The handler for each kind of atom. A kind without a handler is logged each time, and fails.
namespace ConditionRegistry {

void Register(UnlockCondType type, AtomEvaluator evaluator);
bool Evaluate(const UnlockAtom& atom, const UnlockContext& context);
bool Cmp(int left, CompareOp op, int right);

}  // namespace ConditionRegistry

namespace DefaultUnlockEvaluators {

// The four kinds that ask about achievements.
void RegisterAll();

}  // namespace DefaultUnlockEvaluators

}  // namespace tallivar
