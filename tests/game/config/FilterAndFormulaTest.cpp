/*
 * Tests two small expression languages: filters over lists of tags, and unlock conditions that ask
 * an achievement service. In both, text is parsed into an object, evaluated, written out as text
 * and parsed again, and the second result must agree with the first. A malformed filter throws,
 * whereas a formula reports the atoms it doesn't know through a list and counts them as false. The
 * last test shows how listeners hear about formulas that are met.
 */
#include <stdexcept>

#include "game/config/filter/TagFilter.h"
#include "game/config/unlock/ConditionRegistry.h"
#include "game/config/unlock/UnlockDslParser.h"
#include "game/config/unlock/UnlockListener.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// && and || have the same rank: `a||b&&c` means `(a||b)&&c`, so the tag a alone doesn't pass.
// Brackets change that, and a blank filter passes.
TEST(TagFilter, AppliesOperatorsFromLeftToRight) {
    const struct {
        const char* text;
        std::vector<std::string> tags;
        bool passes;
    } cases[] = {
        {"a||b&&c", {"a"}, false}, {"a||b&&c", {"a", "c"}, true}, {"a&&b||c", {"c"}, true},   {"a||(b&&c)", {"a"}, true},
        {"!a", {}, true},          {"!(a||b)", {"b"}, false},     {"A", {"a"}, false},        {"战斗 && 品质2", {"品质2", "战斗"}, true},
        {"a!b", {}, true},         {"  ", {"a"}, true},           {"((a))&&!b", {"a"}, true},
    };
    for (const auto& [text, tags, passes] : cases) {
        EXPECT_EQ(TagFilter::Parse(text).Evaluate(tags), passes) << text;
        EXPECT_EQ(TagFilter::Parse(TagFilter::Parse(text).ToString()).Evaluate(tags), passes) << text;
    }
    EXPECT_EQ(TagFilter::Parse("a && b").Get(), TagFilter::Parse("a&&b").Get());
}

TEST(TagFilter, RejectsInvalidExpressions) {
    for (const char* text :
         {"(a", "!(a", "(", "a)", "a&b", "a|b", "a_b", "a,b", "a\t", "a&&!", "a&&", "&&a", "a&&||b", "()", "!()", "a，b"}) {
        EXPECT_THROW(TagFilter::Parse(text), std::invalid_argument) << text;
    }
}

// Achievements 1 to 3 are completed, and 2 is also claimed.
class SomeAchievements : public IAchievementService {
    bool IsCompleted(int id) const override { return id >= 1 && id <= 3; }
    bool IsClaimed(int id) const override { return id == 2; }
    int GetCompletedAchievementCount() const override { return 3; }
    int GetClaimedAchievementCount() const override { return 1; }
};

class UnlockFormulas : public testing::Test {
protected:
    // Runs before a test parses its formulas, and again for the next test, so registering twice
    // must do no harm.
    UnlockFormulas() { DefaultUnlockEvaluators::RegisterAll(); }

    LogTrace log;
    SomeAchievements achievements;
    UnlockContext context{&achievements};
};

TEST_F(UnlockFormulas, AreEvaluated) {
    // An empty operand holds, which makes `achievementcomplete(9) || &&` true though 9 isn't
    // completed. Brackets around two conditions don't form a group: the bracketed part is one
    // unknown atom and makes the && false. The sign ≥ is written without spaces, while the word
    // 不小于 needs them.
    const struct {
        const char* text;
        bool holds;
        std::size_t unknown = 0;
    } cases[] = {
        {" ", true},
        {"||", true},
        {"achievementcomplete(9) || &&", true},
        {"ACHIEVEMENTCOMPLETE( 3 )", true},
        {"achievementcompleted(4)", false},
        {"完成成就（3）", true},
        {"(claimachievement(2))", true},
        {"成就(3) == 未完成", false},
        {"成就(3) != 已领取", true},
        {"achievement(4) == false", true},
        {"完成成就数量 不小于 3", true},
        {"完成成就数量　大于　3", false},
        {"完成成就数量不小于3", false, 1},
        {"achievementcompletecount≥3", true},
        {"achievementcompletecount ≥ 3", false, 1},
        {"achievementcompletecount=3", true},
        {"achievementclaimedcount<1", false},
        {"achievementcomplete(9) 或者 achievementcomplete(2)", true},
        {"achievementcomplete(1)ANDachievementcomplete(9)", false},
        {"foo || achievementclaimed(2)", true, 1},
        {"(achievementcomplete(1) || achievementcomplete(2)) && achievementclaimed(2)", false, 1},
        {"achievementcomplete(abc)", false},
    };
    for (const auto& [text, holds, unknown] : cases) {
        std::vector<std::string> unknownAtoms;
        const UnlockFormula formula = UnlockDslParser::Parse(text, nullptr, &unknownAtoms);
        EXPECT_EQ(formula.Evaluate(context), holds) << text;
        EXPECT_EQ(unknownAtoms.size(), unknown) << text;
        EXPECT_EQ(UnlockDslParser::Parse(formula.ToText()).Evaluate(context), holds) << text;
    }
    // Full-width brackets are accepted above, but a full-width digit isn't a number.
    EXPECT_THROW(UnlockDslParser::Parse("achievementcompletecount>３"), std::invalid_argument);
    // Without an achievement service the condition is false, although it holds in `context`.
    EXPECT_FALSE(UnlockDslParser::Parse("achievementcomplete(1)").Evaluate({}));
}

TEST_F(UnlockFormulas, ListenersBelongToTheirFormulaAndChangesApplyFromTheNextCheck) {
    const UnlockFormula met = UnlockDslParser::Parse("achievementcomplete(1)"), twin = met,
                        unmet = UnlockDslParser::Parse("achievementcomplete(9)");
    UnlockListener listener;
    std::string heard;
    listener.RegisterListener(met, [&] {
        heard += 'a';
        // Removes every listener of `met`, but the running check still calls the later ones, so b
        // is heard once. `twin` is a copy with listeners of its own and keeps them, which gives
        // abc in the first check and c in the second.
        listener.UnregisterListener(met);
    });
    listener.RegisterListener(unmet, [&] { heard += 'x'; });
    listener.RegisterListener(met, [] { throw std::runtime_error("the next one is still told"); });
    listener.RegisterListener(met, [&] { heard += 'b'; });
    listener.RegisterListener(twin, [&] { heard += 'c'; });
    listener.CheckUnlocks(context);
    listener.CheckUnlocks(context);
    EXPECT_EQ(heard, "abcc");
}

}  // namespace
}  // namespace tallivar
