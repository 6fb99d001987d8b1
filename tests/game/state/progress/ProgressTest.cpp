/*
 * Boots the game on a simulated disk, often with one hand-written entry in its save, and checks
 * what the progress managers keep, refuse and announce. A test plants the save first, starts the
 * game, then calls the managers through their `Instance()`. A change reaches the disk during a
 * frame or a quit, so tests about saving run one of these before they start again or read the
 * stored text. Refusals show up as return values and in the fixture's `log`, events in strings
 * collected by listeners.
 */
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/config/unlock/UnlockFormula.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/FirstTimeUnlockManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/UnlockManager.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Progress : public Evenings {
protected:
    // The text must be planted before the start, because loading happens there. A test may call
    // this repeatedly; each call begins a new game from the new text.
    void StartWith(std::string_view module, std::string_view entry, std::string text) {
        disk.Plant(SaveFile(), SaveWith(module, entry, std::move(text)));
        Start();
    }
};

TEST_F(Progress, AChoiceIsSavedAutomaticallyIfItHasChanged) {
    Start();
    Frame();
    // 1 is already the value in a new game, so setting it leaves nothing to save. 3 is a real
    // change, and the frame after it is the only step that can write it.
    PlayerManager::Instance()->SetSelectedDifficulty(1);
    EXPECT_FALSE(PlayerManager::Instance()->NeedSave());
    PlayerManager::Instance()->SetSelectedDifficulty(3);
    Frame();
    Start();
    EXPECT_EQ(PlayerManager::Instance()->PlayerData().SelectedDifficulty, 3);
}

TEST_F(Progress, MissingMembersOfAProfileAreZeroAndADamagedProfileIsReset) {
    // The 3 in the set is `FirstBossAppeared`. It counts as triggered already, so the question
    // below is answered with false.
    StartWith("PlayerManager", "PlayerData", R"({"unlockedFunctions":null,"battleMessageFirstTriggeredSet":[3],"hat":1})");
    EXPECT_EQ(PlayerManager::Instance()->PlayerData().DefaultAgentID, 0);
    EXPECT_FALSE(PlayerManager::Instance()->IsFirstTriggerBattleMessage(BattleMessageTriggerType::FirstBossAppeared));

    // Unreadable elements cost only themselves: 1 and 3 survive around the nested arrays, and so
    // does the difficulty.
    StartWith("PlayerManager", "PlayerData", R"({"SelectedDifficulty":3,"battleMessageFirstTriggeredSet":[1,[[]],[],3]})");
    EXPECT_THAT(PlayerManager::Instance()->PlayerData().battleMessageFirstTriggeredSet,
                ElementsAre(BattleMessageTriggerType::MoleAppeared, BattleMessageTriggerType::FirstBossAppeared));
    EXPECT_EQ(PlayerManager::Instance()->PlayerData().SelectedDifficulty, 3);

    // A wrong type in a plain member costs the whole profile, so even the readable difficulty 3
    // falls back to 1.
    StartWith("PlayerManager", "PlayerData", R"({"SelectedDifficulty":3,"DefaultAgentID":"Odo"})");
    EXPECT_EQ(PlayerManager::Instance()->PlayerData().SelectedDifficulty, 1);
    EXPECT_TRUE(PlayerManager::Instance()->IsLogin());
}

TEST_F(Progress, StoredTalentsStayButAreUpgradedOnlyAsTheTablesAllow) {
    StartWith("TalentManager", "talentSet",
              R"({"0":[{"posIndex":0,"TalentID":101,"Lv":1},{"posIndex":1,"TalentID":102,"Lv":2},{"posIndex":2,"TalentID":9,"Lv":1}]})");
    TalentManager& talents = *TalentManager::Instance();
    // The price is 100, so 99 is one coin short. With 21 more there are 120, and 20 remain after
    // the one upgrade that succeeds. The refused ones take nothing.
    TokenManager::Instance()->Add(TokenType::Coin, 99);
    EXPECT_FALSE(talents.RequestUpgradeTalent(0, 0));
    TokenManager::Instance()->Add(TokenType::Coin, 21);
    for (const auto& [line, pos] : {std::pair{0, 1}, {0, 2}, {0, 3}, {1, 0}}) EXPECT_FALSE(talents.RequestUpgradeTalent(line, pos));
    EXPECT_TRUE(talents.RequestUpgradeTalent(0, 0));
    // The 20 coins left wouldn't pay for this either, but the log holds "金币不足" just once, from the
    // first attempt.
    EXPECT_FALSE(talents.RequestUpgradeTalent(0, 0));

    EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Coin), 20);
    EXPECT_EQ(talents.GetTalentData(0, 0)->ActiveAffixesID(), 2);
    // Level 2 of talent 102 was stored but isn't in the tables. The level stays, without an affix.
    EXPECT_EQ(talents.GetTalentData(0, 1)->ActiveAffixesID(), std::nullopt);
    EXPECT_THAT(log.errors, ElementsAre("金币不足", "Talent 102 has no level 3.", "想要强化已经满级的天赋", "Talent 102 has no level 2."));
}

TEST_F(Progress, ADamagedTalentIsResetAndMissingTalentsAreAdded) {
    StartWith("TalentManager", "talentSet", R"({"0":[{"posIndex":0,"TalentID":101,"Lv":2},{"posIndex":1,"TalentID":102,"Lv":"high"}]})");
    const TalentManager& talents = *TalentManager::Instance();
    EXPECT_EQ(talents.GetTalentLv(0, 0), 2);
    EXPECT_EQ(talents.GetTalentLv(0, 1), 0);
    EXPECT_TRUE(talents.GetTalentData(0, 1) && talents.GetTalentData(2, 0));
}

TEST_F(Progress, DamagedItemsOfOtherModulesAreLeftOut) {
    struct Case {
        const char *module, *entry, *stored, *kept;
    };
    // 2147483648 is one more than a 32-bit int can hold, so fodder 3 is dropped, as are the key
    // "nut" and the fraction 2.5. An object in place of a list becomes an empty list, and absent
    // members are written with their defaults. Enhancement 77 stays stored, though the next test
    // shows that it isn't usable.
    const Case cases[] = {
        {"FodderManager", "fodderDictionary", R"({"3":{"id":3,"num":2147483648},"nut":{"num":1},"15":{"id":15,"num":2}})",
         R"({"15":{"id":15,"num":2}})"},
        {"EnhanceUnlockManager", "Snapshot", R"({"manualUnlocked":[31,"none",77]})", R"({"manualUnlocked":[31,77]})"},
        {"HandbookManager", "HandbookManager", R"({"seenAgents":[1,2.5,3],"seenEnhances":{},"favoriteAgents":[2]})",
         R"({"seenAgents":[1,3],"seenEnhances":[],"favoriteAgents":[2],"favoriteEnhances":[]})"},
        {"AchievementManager", "AchievementSave", R"({"list":[{"id":9001,"Progress":2},{"id":"two"},{"id":9003}]})",
         R"({"list":[{"id":9001,"completed":false,"claimed":false,"Progress":2,"State":1},)"
         R"({"id":9003,"completed":false,"claimed":false,"Progress":0,"State":1}]})"},
    };
    for (const Case& row : cases) {
        StartWith(row.module, row.entry, row.stored);
        // The comparison is with the exact stored text, so the frame has to write the repaired
        // entry first.
        Frame();
        EXPECT_EQ(StoredEntry(row.module, row.entry), row.kept) << row.module;
    }
}

TEST_F(Progress, AnEnhancementNeedsItsConditionAndItsPrice) {
    StartWith("EnhanceUnlockManager", "Snapshot", R"({"manualUnlocked":[0,-3,31,77]})");
    EnhanceUnlockManager& enhances = *EnhanceUnlockManager::Instance();
    // Asks about stored and unstored ids alike, in ascending order, which `ElementsAre` relies on.
    const auto usable = [&] {
        std::vector ids{-3, 0, 11, 12, 13, 31, 77};
        std::erase_if(ids, [&](int id) { return !enhances.IsUsable(id); });
        return ids;
    };
    EXPECT_THAT(usable(), ElementsAre(11, 31));
    // Fulfils conditions but pays no prices: 13 joins, while 12 stays out because it hasn't been
    // bought.
    UnlockManager::Instance()->globalUnlock = true;
    EXPECT_THAT(usable(), ElementsAre(11, 13, 31));
    // These are ids of random stuff, not of enhancements, so they don't match the list above.
    EXPECT_THAT(enhances.BuildEligibleRandomStuffIdsAtBattleStart(), ElementsAre(1, 2, 4));
}

TEST_F(Progress, UnlockingIsAnnouncedOnce) {
    Start();
    EnhanceUnlockManager& enhances = *EnhanceUnlockManager::Instance();
    std::string heard;
    enhances.OnEnhanceUnlocked.Add(&log, [&](int id) { heard += Format("bought {0}, ", id); });
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_UPDATE_PROGRESS, &log,
                                        [&](const AchievementContext& event) { heard += Format("counts {0}, ", event.intParam); });
    Visitor::EventCenter()->AddListener(ON_ENHANCE_UNLOCKED, &log, [&] { heard += "unlocked; "; });

    // The first 12 gives three calls in a fixed order, the second none. 13 is counted and
    // announced without `OnEnhanceUnlocked`; 78 and 0 cause nothing. The repair of 31 succeeds but
    // must add nothing to `heard`.
    for (const int id : {12, 12, 13, 78, 0}) enhances.UnlockEnhance(id, false);
    EXPECT_TRUE(enhances.RepairRewardEnhanceSilently(31));
    EXPECT_EQ(heard, "bought 12, counts 12, unlocked; counts 13, unlocked; ");
}

TEST_F(Progress, AchievementsCallTheListenersWhoseFormulaIsFulfilled) {
    Start();
    // A default formula holds without any condition. `NeverHolding` must stay false even under
    // `globalUnlock`.
    const UnlockFormula always, never = UnlockFormula::NeverHolding();
    std::string woken;
    UnlockManager::Instance()->globalUnlock = true;
    UnlockManager::Instance()->RegisterUnlockListener(always, [&] { woken += "always "; });
    UnlockManager::Instance()->RegisterUnlockListener(never, [&] { woken += "never "; });
    Visitor::EventCenter()->PostEvent(ACHIEVEMENT_COMPLETED, 1);
    Visitor::EventCenter()->PostEvent(ACHIEVEMENT_CLAIMED, 1);
    // One call for each of the two events. A call during registration would add a third "always".
    EXPECT_EQ(woken, "always always ");
}

TEST_F(Progress, EachPlaceIsPresentedOnceEvenAfterARestart) {
    using enum GeneralFunctionUnlockType;
    // A function pointer, so that each `places()` fetches the current manager, also after a
    // restart.
    const auto places = &FirstTimeUnlockManager::Instance;
    Start();
    places()->TryUnlock();
    EXPECT_EQ(places()->Playing(), std::nullopt);

    UnlockManager::Instance()->globalUnlock = true;
    places()->TryUnlock();
    // A second call while a place is playing must not move on to the next one.
    places()->TryUnlock();
    EXPECT_EQ(places()->Playing(), BattlePass);

    QuitAndStart();
    places()->TryUnlock();
    // `BattlePass` was still playing when the game quit, and counts as presented all the same.
    // `Handbook` is the last one, so the next restart finds nothing to play.
    EXPECT_EQ(places()->Playing(), Handbook);
    EXPECT_THAT(places()->Waiting(), IsEmpty());

    QuitAndStart();
    places()->TryUnlock();
    EXPECT_EQ(places()->Playing(), std::nullopt);
}

}  // namespace
}  // namespace tallivar
