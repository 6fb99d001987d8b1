// The format of the save file must not change, because players' saves have it. The two texts in forms/ change only when a module is added.
#include "engine/core/Folders.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/FirstTimeUnlockManager.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/IAPDataManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

// Compares whole files, byte for byte, so even a different order of members fails the test.
class Forms : public Evenings {
protected:
    // Read from the real disk, because the stored texts lie beside the program and not on the
    // trial disk. A missing text throws.
    static std::string Stored(const char* name) {
        return Disk::Real().Read(ProgramFolder() / "tests/game/state/saving/forms" / name).value();
    }

    // Loads the text and writes every leaf anew. Loading twice undoes the refill of the draw pool.
    std::string ReadBack(const std::string& text) {
        // An empty disk also removes the mirror and the kept copies, so the planted text is the
        // only save the game can find.
        disk = TrialDisk(folder.Path());
        disk.Plant(SaveFile(), text);
        Start();
        Game().LoadAllModules();
        Game().SaveNow();
        return FileText();
    }
};

TEST_F(Forms, ANewGameIsWrittenAsStored) {
    Start();
    // Entering the game writes nothing by itself. The first frame does.
    EXPECT_EQ(FileText(), "(no file)");
    Frame();
    EXPECT_EQ(FileText(), Stored("new-game.json"));
    EXPECT_EQ(ReadBack(Stored("new-game.json")), Stored("new-game.json"));
}

TEST_F(Forms, AFullSaveIsWrittenAndReadAsStored) {
    Start();
    TokenManager::Instance()->Add(TokenType::Gem, 3);
    TokenManager::Instance()->Add(TokenType::Coin, 400);
    // The 400 Coin added above cover both levels of talent 101, which cost 50 and 100.
    for (int level = 1; level <= 2; ++level) TalentManager::Instance()->RequestUpgradeTalent(0, 0);
    FodderManager::Instance()->Add(15, 2);
    // 31 goes before 12, so the stored text also fixes how ids unlocked out of order are written.
    for (const int id : {31, 12}) EnhanceUnlockManager::Instance()->UnlockEnhance(id);
    RandomPoolManager::Instance()->Consume(2);
    IAPDataManager::Instance()->SetPurchasedReviveCard(true);
    // Both places in the table depend on an achievement, and the achievement table is empty. The
    // global unlock is therefore set before they are tried.
    UnlockManager::Instance()->globalUnlock = true;
    FirstTimeUnlockManager::Instance()->TryUnlock();

    PlayerManager& player = *PlayerManager::Instance();
    player.SetSelectedDifficulty(2);
    player.SetSelectedHAtkSkillID(201);
    player.SetRandomAgentSkillHeroID(3);
    player.SetRandomAgentSkillID(302);
    player.SetPendingRandomAgentSkillBuff(true);
    player.SetDefaultAgentID(2);
    player.OnCompleteTutorialsLevel();
    player.SetTriggerBattleMessage(BattleMessageTriggerType::FirstBossAppeared);
    player.SetTriggerBattleMessage(BattleMessageTriggerType::EnterBattle);
    Frame();

    EXPECT_EQ(FileText(), Stored("everything.json"));
    EXPECT_EQ(ReadBack(Stored("everything.json")), Stored("everything.json"));
}

TEST(SaveContainer, MembersAreReadInAnyOrderAndEmptyOnesArentWritten) {
    EXPECT_EQ(UserSaveData().ToString(), R"({"DataSet":{}})");
    // An empty text and null give no save, while JSON of another kind throws.
    EXPECT_FALSE(UserSaveData::FromString(""));
    EXPECT_FALSE(UserSaveData::FromString("null"));
    EXPECT_THROW(UserSaveData::FromString("[1]"), JsonError);
    // The null entry and the unknown member are dropped. The version is written first although it
    // was read last, and the line break stays escaped while 渡 doesn't.
    EXPECT_EQ(UserSaveData::FromString(R"({"DataSet":{"b":"渡\n","a":null},"Extra":1,"SaveVersion":2})")->ToString(),
              R"({"SaveVersion":2,"DataSet":{"b":"渡\n"}})");
}

}  // namespace
}  // namespace tallivar
