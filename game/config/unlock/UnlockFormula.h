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

// A single condition on the achievements in the table "achievement". The type None stands for invalid text, and is always false.
struct UnlockAtom {
    UnlockCondType type = UnlockCondType::None;
    CompareOp op = CompareOp::GreaterOrEqual;
    int a = 0;  // the achievement's id, or the number of achievements to compare with
    int b = 0;  // 1 if the achievement must be completed or claimed, 0 if it mustn't
    int c = 0;

    // Returns a text for logs, such as: AchievementComplete Equal [12,1,0]
    std::string ToString() const;
    static void Describe(Fields<UnlockAtom>& f);
};

// Several conditions that are joined by "and": the group is true if all of them are.
struct UnlockGroup {
    List<UnlockAtom> atoms;

    static void Describe(Fields<UnlockGroup>& f);
};

// The achievements that are needed to unlock something: "achievementcomplete(2) || achievementclaimedcount>=5". True if one of its groups
// is true, or if there are no groups. Listeners identify a formula by its address, so pass the one in the table's row, not a copy.
struct UnlockFormula {
    static UnlockFormula NeverHolding();

    bool Evaluate(const UnlockContext& context) const;
    // Returns whether the formula has no conditions: no groups, or only one without atoms. It is then always true.
    bool IsEmpty() const { return groups.empty() || (groups.size() == 1 && groups[0].atoms.empty()); }
    // Returns whether the formula was missing (nil) in a binary table. It is then always true, like an empty one.
    bool IsNil() const { return !given && groups.IsNil(); }

    // Returns the formula as text. Fields that contain a formula are stored in this form.
    std::string ToText() const;
    void ReadJson(const Json& json);
    Json WriteJson() const;

    List<UnlockGroup> groups;
    bool given = false;
};

}  // namespace tallivar
