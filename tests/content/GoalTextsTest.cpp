// Whether what achievements and errands say is true.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <regex>

#include "engine/core/Engine.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"
#include "game/ui/components/words/LocalizationManager.h"

namespace tallivar {
namespace {

class GoalTexts : public testing::TestWithParam<LanguageId> {
protected:
    GoalTexts() { LocalizationManager::Instance()->Init(GetParam()); }

    // A number is how often something must happen, or the value from which on it counts: "Reach 70 strength in a run."
    static bool Asks(const Goal& goal, int number) {
        const auto beginsThere = [number](const auto& condition) {
            return condition->IsSatisfied({.floatParam = static_cast<float>(number)}) &&
                   !condition->IsSatisfied({.floatParam = static_cast<float>(number - 1)});
        };
        return goal.targetValue == number || std::ranges::any_of(goal.conditions, beginsThere);
    }

    static void CheckNumbers(const Goal& goal, const std::string& text) {
        static const std::regex digits(R"(\d+)");
        for (std::sregex_iterator number(text.begin(), text.end(), digits); number != std::sregex_iterator(); ++number)
            EXPECT_TRUE(Asks(goal, std::stoi(number->str()))) << text;
    }

    Engine engine;
};

TEST_P(GoalTexts, NumbersAreThoseThatCount) {
    for (const AchievementDefinition& goal : AchievementDefinitionDataManager::instance()->achievementDefinitionDatas)
        CheckNumbers(goal, ToLocalizeStr(std::string(goal.CompleteDesc())));
    for (const BattlePassQuestRuntimeDefinition& goal : BattlePassQuestDataManager::instance()->BattlePassQuestDatas)
        CheckNumbers(goal, ToLocalizeStr(std::string(goal.CompleteDesc())));
}

TEST_P(GoalTexts, AnAchievementNamesTheModulesThatItOpens) {
    for (const EnhanceTemplateVO* module : EnhanceTemplateCfg::Instance().ConfigList()) {
        for (const UnlockGroup& group : module->unlockCondition.groups) {
            for (const UnlockAtom& atom : group.atoms) {
                ASSERT_EQ(atom.type, UnlockCondType::AchievementClaimed) << module->id;
                const AchievementVO* achievement = AchievementCfg::Instance().GetData(atom.a);
                EXPECT_THAT(ToLocalizeStr(achievement->unlockDesc), testing::HasSubstr(ToLocalizeStr(module->nameID))) << module->id;
            }
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, GoalTexts, testing::Values(LanguageId::English, LanguageId::Chinese),
                         [](const auto& info) { return std::string(NameOfMember(info.param)); });

}  // namespace
}  // namespace tallivar
