// Several battle passes with features that the game's own pass doesn't use.
#include "engine/core/scene/Copy.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/config/table/TableSet.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/run/BattleSession.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/ui/battle/flow/pass/UI_Win_ShowBattlePass.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/hub/HubWindow.h"
#include "game/ui/hub/pass/BtnBattlePassEntry.h"
#include "game/ui/hub/pass/UI_Win_BattlePass.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "tests/game/ui/ledgers/LedgersTest.h"

namespace tallivar {
namespace {

// Pass 2 costs money and gains nothing before the purchase. Two levels of pass 3 require no experience. Pass 4 is locked.
struct FourPasses {
    TableSet tables{TableFiles::OfTheGame()
                        .Put("Config/BattlePass",
                             "id,name,costID,needPurchase,unlockCondition,icon,showIcon,battlePassComponentPath,"
                             "battlePassPurchaseComponentPath,needTokenID\n#\n!\n"
                             "1,86_1,2,0,achievementcompletecount>=0,hub_pass,hub_pass,ComHarbourPass,ComHarbourPassPurchase,3\n"
                             "2,86_1,3,1,achievementcompletecount>=0,token_1,token_2,ComHarbourPass,ComHarbourPassPurchase,3\n"
                             "3,86_1,2,0,achievementcompletecount>=0,token_2,token_2,ComHarbourPass,ComHarbourPassPurchase,3\n"
                             "4,86_1,2,0,achievementcomplete(4),token_2,token_2,ComHarbourPass,ComHarbourPassPurchase,3\n")
                        .Put("Config/BattlePassReward",
                             "id,level,exp,normalRewardType,normalRewardID,normalRewardNum,primeRewardType,primeRewardID,primeRewardNum\n"
                             "#,#\n!\n"
                             "1,0,10,Hero,3,1,HeroSkill,102,1\n1,1,10,Enhance,405,1,Token,1,7\n1,2,10,Token,1,5,Token,1,5\n1,3,10,,,,,,\n"
                             "2,0,10,Token,1,5,,,\n2,1,10,,,,,,\n"
                             "3,0,10,,,,,,\n3,1,0,,,,,,\n3,2,0,,,,,,\n3,3,20,,,,,,\n"
                             "4,0,10,,,,,,\n4,1,10,,,,,,\n")
                        .Put("Config/Commodity",
                             "id,purchaseType,moneyPrice,stuffTypeList,stuffIDList,stuffNumList,costStuffTypeList,costStuffIDList,"
                             "costStuffNumList\n#\n!\n2,InGameStuff,,BattlePass,1,1,Token,2,8\n3,Money,12,BattlePass;Token,2;1,1;40,,,\n")};
    TableSet::Use inUse{tables};
};

class SeveralPasses : FourPasses, public LedgersTest {
protected:
    static BattlePassData& PassOf(int id) { return *Passes().GetBattlePassData(id); }
    static std::vector<std::string> Tabs() {
        std::vector<std::string> icons;
        for (const auto& tab : UI_Win_BattlePass::Instance()->Parts().listBattlePass->Items())
            icons.push_back(tab->Need<ComBattlePassEntry>().icon->GetSprite()->Name());
        return icons;
    }
};

TEST_F(SeveralPasses, LevelsWithoutARequirementAreSkipped) {
    PassOf(3).AddEXP(10);
    EXPECT_EQ(std::tuple(PassOf(3).CurrentLevel, PassOf(3).CurrentExp), std::tuple(1, 0.f));
    const BattlePassExpPreview preview = PassOf(3).PreviewAddEXP(5);
    EXPECT_EQ(std::tuple(preview.Steps.size(), preview.EndLevel, preview.EndExp, preview.ReachedMaxLevel), std::tuple(2u, 3, 0.f, true));
}

TEST_F(SeveralPasses, ATokenGivesExperienceToPassesThatCanGainIt) {
    Give(TokenType{3}, 7);
    TokenManager::Instance()->SetToken(TokenType{3}, 2);
    EXPECT_EQ(std::tuple(PassOf(1).CurrentExp, PassOf(2).CurrentExp, PassOf(3).CurrentExp, PassOf(4).CurrentExp),
              std::tuple(7.f, 0.f, 7.f, 0.f));
}

TEST_F(SeveralPasses, ALevelCostsWholeGemsAndTheRestBecomesExperience) {
    // The settings are shared by all tests, so the old value is restored.
    int& stampsAGem = const_cast<GlobalDefine&>(*GlobalDefine::Instance()).battlePassPurchaseLevelCostStuffCount;
    const int gamesOwn = std::exchange(stampsAGem, 2);
    Give(TokenType::Gem, 2);
    const std::tuple<int, float> nothingBought{0, 7}, bought{1, 1};
    PassOf(1).CurrentExp = 7;
    const auto buy = [](int level) {
        bool answered = false, isBought = false;
        Passes().RequestPurchaseBattlePassLevel(1, level, [&](const BattlePassExpPreview* gain) { answered = true, isBought = gain; });
        EXPECT_TRUE(answered);
        return isBought;
    };
    EXPECT_FALSE(buy(2)) << "not the next one";
    stampsAGem = 0;
    EXPECT_FALSE(buy(1));
    EXPECT_EQ(std::tuple(PassOf(1).CurrentLevel, PassOf(1).CurrentExp), nothingBought);
    stampsAGem = 2;
    EXPECT_TRUE(buy(1));
    EXPECT_EQ(std::tuple(PassOf(1).CurrentLevel, PassOf(1).CurrentExp), bought);
    EXPECT_FALSE(buy(2)) << "no Gem is left";
    EXPECT_EQ(Gem(), 0);
    stampsAGem = gamesOwn;
}

TEST_F(SeveralPasses, TheLowestUnfinishedPassIsFirstAndMoneyCostsNoTokens) {
    PassOf(1).CurrentLevel = 2;
    PassOf(3).CurrentLevel = 1;
    Do({"open UI_Win_BattlePass"});
    EXPECT_THAT(Tabs(), testing::ElementsAre("token_2", "hub_pass", "token_1"));
    Do({"pad LB", "pad RB", "pad RB", "pad RB"});
    EXPECT_TRUE(Shows("¥12"));
    Do({"click BtnPurchase", "expect \"¥12\"", "click BtnUnlock"});
    EXPECT_TRUE(PassOf(2).IsPurchased && PassOf(2).CanLevelUp());
    EXPECT_EQ(std::tuple(Coin(), Gem()), std::tuple(40, 0));
}

TEST_F(SeveralPasses, TheirIconsTakeTurnsOnTheSquare) {
    Begin();
    VSBattleManager::instance()->ReturnToBase();
    Play("expect walk 30s\nrun 1s");
    // Uses a copy, because the button in the square is hidden until it has been presented.
    const SceneObject& original = UI_View_OutSide::Instance()->ViewParam()->btnBattlePass->GetObject();
    SceneObject& button = Copy(original, original.Parent());
    button.SetActive(true);
    const auto& entry = button.Need<BtnBattlePassEntry>();
    std::set<std::string> icons;
    for (int turn = 0; turn < 3; ++turn) {
        icons.insert(entry.icon->GetSprite()->Name());
        int marked = 0;
        for (const auto& point : entry.listPoints->Items()) marked += point->Need<UIController>().SelectedIndex();
        EXPECT_EQ(marked, 1);
        app.Run(BtnBattlePassEntry::secondsAnIcon + 0.1f);
    }
    EXPECT_EQ(icons.size(), 3u);
}

TEST_F(SeveralPasses, ARunGivesExperienceToEachUnfinishedPass) {
    Begin();
    Visitor::Window()->CloseAll();
    Session().BattlePassController->PayExperience(1, true);
    EXPECT_EQ(std::tuple(PassOf(1).CurrentLevel, PassOf(2).CurrentLevel, PassOf(3).CurrentLevel), std::tuple(2, 0, 3));
    UI_Win_ShowBattlePass::ShowEachPass();
    for (int shown = 0; shown < 2; ++shown) {
        app.Run(0.5f);
        EXPECT_TRUE(UI_Win_ShowBattlePass::Instance()->IsOpen());
        Do({"pad A"});
    }
    EXPECT_FALSE(UI_Win_ShowBattlePass::Instance()->IsOpen());
}

// A save may lack rewards that are marked as claimed.
TEST_F(SeveralPasses, MissingRewardsThatWereClaimedAreRestoredSilently) {
    PassOf(1).CurrentLevel = 2;
    PassOf(1).IsPurchased = true;
    PassOf(1).ClaimedNormalRewards = {0, 1, 2};
    PassOf(1).ClaimedPrimeRewards = {0};
    Passes().PostLoadInit();
    EXPECT_TRUE(AgentManager::Instance()->IsAgentPlayable(3));
    EXPECT_TRUE(AgentManager::Instance()->IsSkillOwned(102));
    EXPECT_TRUE(EnhanceUnlockManager::Instance()->IsPurchaseEnhance(405));
    EXPECT_EQ(Coin(), 0);
    EXPECT_FALSE(Visitor::Window()->HasOpened());
}

TEST_F(SeveralPasses, APassAsARewardHasItsListIcon) { EXPECT_EQ(IconOfStuff(StuffType::BattlePass, 2), "token_2"); }

TEST_F(SeveralPasses, AnUnknownPassIsRefused) {
    Passes().RequestQuickRewardBattlePass(9);
    EXPECT_EQ(log.errors.size(), 1u);
    log.errors.clear();
}

}  // namespace
}  // namespace tallivar
