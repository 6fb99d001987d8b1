#pragma once

#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"
#include "game/config/table/cells/Nillable.h"

namespace tallivar {

struct UnlockContext;

enum class UnlockCondType { None, AchievementComplete, AchievementCompleteCount, AchievementClaimed, AchievementClaimedCount };
ENUM_NAMES(UnlockCondType, None, AchievementComplete, AchievementCompleteCount, AchievementClaimed, AchievementClaimedCount);

enum class CompareOp { GreaterOrEqual, LessOrEqual, Equal, NotEqual, GreaterThan, LessThan };
ENUM_NAMES(CompareOp, GreaterOrEqual, LessOrEqual, Equal, NotEqual, GreaterThan, LessThan);

// One question about achievements. The kind None is a text that wasn't understood, and never holds.
struct UnlockAtom {
    UnlockCondType type = UnlockCondType::None;
    CompareOp op = CompareOp::GreaterOrEqual;
    int a = 0;  // the achievement, or the count
    int b = 0;  // the state asked for: 1 completed or claimed, 0 not
    int c = 0;

    // For logs: AchievementComplete Equal [12,1,0]
    std::string ToString() const;
    static void Describe(Fields<UnlockAtom>& f);
};

// Holds when all its atoms do.
struct UnlockGroup {
    List<UnlockAtom> atoms;

    static void Describe(Fields<UnlockGroup>& f);
};

// What the player must have achieved before something opens: "achievementcomplete(2) || achievementclaimedcount>=5".
// It holds when one of its groups does, or if it has none. Listeners know a formula by its address: pass the row's own, not a copy.
struct UnlockFormula {
    static UnlockFormula NeverHolding();

    bool Evaluate(const UnlockContext& context) const;
    // It asks nothing: no groups, or one without atoms.
    bool IsEmpty() const { return groups.empty() || (groups.size() == 1 && groups[0].atoms.empty()); }
    // A binary table may hold no formula at all, which holds like an empty one.
    bool IsNil() const { return !given && groups.IsNil(); }

    // As a described field it is its text.
    std::string ToText() const;
    void ReadJson(const Json& json);
    Json WriteJson() const;

    List<UnlockGroup> groups;
    bool given = false;
};

}  // namespace tallivar
