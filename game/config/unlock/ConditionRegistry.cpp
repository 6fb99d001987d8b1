/*
 * Decides whether single unlock conditions hold, by looking up a function for the condition's
 * type. RegisterAll must run before the first Evaluate, because the table starts empty. The
 * registered functions read the player's progress through the context and leave the comparison to
 * Cmp. They are made from two templates, whose argument selects the method of the achievement
 * service.
 */
#include "game/config/unlock/ConditionRegistry.h"

#include <unordered_map>

#include "engine/core/Log.h"

namespace tallivar {
namespace {

std::unordered_map<UnlockCondType, AtomEvaluator>& Evaluators() {
    static std::unordered_map<UnlockCondType, AtomEvaluator> evaluators;
    return evaluators;
}

template <bool (IAchievementService::*hasState)(int) const>
bool StateHolds(const UnlockAtom& atom, const UnlockContext& context) {
    // Without a service, the state counts as false.
    const bool state = context.Achievement && (context.Achievement->*hasState)(atom.a);
    // A state is 0 or 1, so ">= 0" would hold for both. This combination therefore asks for the
    // state itself. Other ones are compared: with "== 0", the condition holds while the state is
    // false.
    const bool nothingSaid = atom.op == CompareOp::GreaterOrEqual && atom.b == 0;
    return nothingSaid ? state : ConditionRegistry::Cmp(state, atom.op, atom.b);
}

template <int (IAchievementService::*count)() const>
bool CountHolds(const UnlockAtom& atom, const UnlockContext& context) {
    // The limit is in `a`, not in `b` as for states. With 7 completed achievements and ">= 5",
    // this compares 7 with 5. Without a service, the count is 0.
    return ConditionRegistry::Cmp(context.Achievement ? (context.Achievement->*count)() : 0, atom.op, atom.a);
}

}  // namespace

// Registering a type again replaces its function.
void ConditionRegistry::Register(UnlockCondType type, AtomEvaluator evaluator) { Evaluators()[type] = evaluator; }

bool ConditionRegistry::Evaluate(const UnlockAtom& atom, const UnlockContext& context) {
    if (const auto found = Evaluators().find(atom.type); found != Evaluators().end()) return found->second(atom, context);
    Log::Error("[Unlock] No evaluator for type {0}", NameOfMember(atom.type));
    return false;
}

bool ConditionRegistry::Cmp(int left, CompareOp op, int right) {
    switch (op) {
        case CompareOp::GreaterOrEqual: return left >= right;
        case CompareOp::LessOrEqual: return left <= right;
        case CompareOp::Equal: return left == right;
        case CompareOp::NotEqual: return left != right;
        case CompareOp::GreaterThan: return left > right;
        case CompareOp::LessThan: return left < right;
    }
    // Only reached if `op` holds a value that isn't a member of the enum.
    return false;
}

void DefaultUnlockEvaluators::RegisterAll() {
    using ConditionRegistry::Register;
    Register(UnlockCondType::AchievementComplete, StateHolds<&IAchievementService::IsCompleted>);
    Register(UnlockCondType::AchievementClaimed, StateHolds<&IAchievementService::IsClaimed>);
    Register(UnlockCondType::AchievementCompleteCount, CountHolds<&IAchievementService::GetCompletedAchievementCount>);
    Register(UnlockCondType::AchievementClaimedCount, CountHolds<&IAchievementService::GetClaimedAchievementCount>);
}

}  // namespace tallivar
