/*
 * Decides whether an event counts towards a goal and what the progress is afterwards, and names
 * the fields of goals, conditions and progress records for reading and writing. The two condition
 * templates hold the logic, and each registered kind only picks the member of the event context to
 * look at. Match and Advanced store nothing, so the caller has to check the event type, keep the
 * progress and compare it with the target.
 */
#include "game/meta/achievements/Goal.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/battle/rules/Condition.h"
#include "game/common/Lists.h"
#include "game/state/progress/goods/Amounts.h"

namespace tallivar {
namespace {

// The second argument is a pointer to a member of the context. It fixes at compile time which
// event parameter is compared, while the operator and the value to compare with are described
// fields.
template <class Value, Value AchievementContext::*parameter>
struct ParameterComparer : AchievementCondition {
    static void Describe(Fields<ParameterComparer>& f) {
        f("comparOp", &ParameterComparer::comparOp);
        f("targetValue", &ParameterComparer::targetValue);
    }

    bool IsSatisfied(const AchievementContext& context) const override {
        return Condition::CheckValueCondition(context.*parameter, comparOp, targetValue);
    }

    ValueConditionType comparOp{};
    Value targetValue = 0;
};

// Checks whether the parameter is in the list. An empty list accepts every id.
template <int AchievementContext::*parameter>
struct ParameterInList : AchievementCondition {
    static void Describe(Fields<ParameterInList>& f) { f("idList", &ParameterInList::idList); }

    bool IsSatisfied(const AchievementContext& context) const override {
        return idList.empty() || ListContains(idList, context.*parameter);
    }

    std::vector<int> idList;
};

}  // namespace

struct AchievementCondition_FloatParam0Comparer : ParameterComparer<float, &AchievementContext::floatParam> {};
struct AchievementCondition_IntParam0Comparer : ParameterComparer<int, &AchievementContext::intParam> {};
struct AchievementCondition_IntParam1Comparer : ParameterComparer<int, &AchievementContext::intParam1> {};
struct AchievementCondition_IntParam2Comparer : ParameterComparer<int, &AchievementContext::intParam2> {};
struct AchievementCondition_Param0ContainsID : ParameterInList<&AchievementContext::intParam> {};
struct AchievementCondition_Param1ContainsID : ParameterInList<&AchievementContext::intParam1> {};
struct AchievementCondition_Param2ContainsID : ParameterInList<&AchievementContext::intParam2> {};
REGISTER(AchievementCondition_FloatParam0Comparer);
REGISTER(AchievementCondition_IntParam0Comparer);
REGISTER(AchievementCondition_IntParam1Comparer);
REGISTER(AchievementCondition_IntParam2Comparer);
REGISTER(AchievementCondition_Param0ContainsID);
REGISTER(AchievementCondition_Param1ContainsID);
REGISTER(AchievementCondition_Param2ContainsID);

void AchievementProgress::Describe(Fields<AchievementProgress>& f) {
    f("id", &AchievementProgress::id);
    f("completed", &AchievementProgress::completed);
    f("claimed", &AchievementProgress::claimed);
    f("Progress", &AchievementProgress::Progress);
    // Written for other programs that read the save. Ignored when reading.
    f(
        "State", [](const AchievementProgress& record) { return static_cast<int>(record.State()); }, [](AchievementProgress&, int) {});
}

AchievementClaimState AchievementProgress::State() const {
    // Claimed is tested first, so a record with that flag set counts as claimed even if its
    // completed flag is not.
    if (claimed) return AchievementClaimState::Claimed;
    return completed ? AchievementClaimState::CompletedUnclaimed : AchievementClaimState::InProgress;
}

void Goal::Describe(Fields<Goal>& f) {
    f("id", &Goal::id);
    f("icon", &Goal::icon);
    f("targetValue", &Goal::targetValue);
    f("triggerEventType", &Goal::triggerEventType);
    f("combineMode", &Goal::combineMode);
    f("conditions", &Goal::conditions);
}

bool Goal::Match(const AchievementContext& context) const {
    // Needed for Any, because any_of is false for an empty list and a goal without conditions
    // would never match.
    if (conditions.empty()) return true;
    // A null entry counts as met here and as not met below. A list of nothing but nulls therefore
    // matches with All and fails with Any.
    if (combineMode == CombineMode::All)
        return std::ranges::all_of(conditions, [&](const auto& condition) { return !condition || condition->IsSatisfied(context); });
    return std::ranges::any_of(conditions, [&](const auto& condition) { return condition && condition->IsSatisfied(context); });
}

int Goal::Advanced(int progress, const AchievementContext& context) {
    // The sum is made in 64 bits so that it can't overflow before it is clamped. From a progress
    // of 5, an amount of 4 gives 9, and an amount of 0 or -3 still gives 6.
    return ClampedAmount(std::int64_t{progress} + std::max(context.amount, 1));
}

}  // namespace tallivar
