/*
 * Checks the way of a change from a module to the save file. A module marks itself dirty, the
 * frame collects the leaves into one text with a running number, and the service writes it and
 * later a mirror. The tests disturb this with old versions, throwing modules, a disk that refuses
 * and a power cut, then look at the file or start again. The last ones check that a restart always
 * ends.
 */
#include "engine/core/System.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/common/text/Text.h"
#include "game/services/messages/PlayerDataMessages.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/state/saving/PlayerDataSenders.h"
#include "game/state/saving/SaveDataService.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

// A module whose version 1 counted in dozens.
class Diary : public GameManagerBase<Diary>, public IGameSaveMigrationModule {
public:
    int ModuleSaveVersion() const override { return 2; }
    // Runs before the leaf is read, so `OnDeExpose` sees only the new unit: 2 dozen becomes 24
    // pages. A leaf without the entry stays as it is.
    void MigrateSaveData(UserSaveData& leaf, int, int) override {
        if (const std::string* dozens = leaf.TryGetData("pages")) leaf.TrySetData("pages", std::to_string(12 * ToInt32(*dozens)));
    }

    int pages = 0, writings = 0;
    bool isJammed = false;

private:
    void OnExpose(UserSaveData& leaf) override {
        // Counted before the exception, so failed attempts are included.
        ++writings;
        if (isJammed) throw std::runtime_error("jammed");
        WriteEntry(leaf, "pages", pages);
    }
    void OnDeExpose(const ISaveData& leaf) override { ReadEntry(leaf, "pages", pages); }
};

class Saving : public Evenings {
protected:
    // Registers just two modules, between the boot and the login. The getter can be replaced by
    // one that throws, which stands for a module that can't be created.
    void StartWithDiary(SaveRoot::ModuleGetter diary = &Diary::Instance) {
        Boot();
        Game().Register("Diary", std::move(diary));
        Game().Register("TokenManager", &TokenManager::Instance);
        Game().BootstrapAfterLogin();
    }
    static void Earn(int coins) { TokenManager::Instance()->Add(TokenType::Coin, coins); }
    // The numbers start again with each engine, and 0 means that nothing has been collected for
    // saving yet.
    static std::int64_t Texts() { return SaveDataService::Instance()->NewestNumber(); }
    // The entry is itself JSON text and has to be parsed again. "1" is the id of Coin.
    std::string StoredCoins() const { return Json::Parse(StoredEntry("TokenManager", "tokenSet"))["1"]["num"].Dump(); }
};

TEST_F(Saving, AllChangesOfAFrameAreSavedOnceAndUnchangedFramesSaveNothing) {
    Start();
    Frame();
    Earn(5);
    FodderManager::Instance()->Add(15, 1);
    engine->Run(1);
    // The new game was text 1. Both changes share text 2, and the other frames of this second add
    // none.
    EXPECT_EQ(Texts(), 2);

    QuitAndStart();
    Game().EnterSinglePlayerGame();
    engine->Run(1);
    EXPECT_EQ(Texts(), 0);
    EXPECT_EQ(FodderManager::Instance()->Owned(15), 1);
}

TEST_F(Saving, UnknownDataOfANewerVersionIsPreserved) {
    Start();
    Frame();
    std::string text = FileText();
    // The entry is JSON within the leaf, which is text within the root, so each quote carries
    // three backslashes in the file.
    ReplaceAll(text, R"(ReviveCard\\\":false)", R"(ReviveCard\\\":false,\\\"lantern\\\":1)");
    disk.Plant(SaveFile(), text);

    Start();
    // Only the coins change, but the whole file is written again, and the unknown member must
    // still be in it.
    Earn(5);
    Frame();
    EXPECT_THAT(StoredEntry("IAPDataManager", "IAPData"), HasSubstr("lantern"));
}

TEST_F(Saving, AnOlderLeafIsKeptThenMigratedOnce) {
    const std::string old = SaveWith("Diary", "pages", "2");
    disk.Plant(SaveFile(), old);
    for (int start = 0; start < 2; ++start) {
        StartWithDiary();
        // A second migration would give 288 in the second round. The old file must also be kept
        // only once.
        EXPECT_EQ(Diary::Instance()->pages, 24);
        Frame();
    }
    EXPECT_THAT(disk.TextsIn(KeptFolder()), ElementsAre(old));
}

TEST_F(Saving, AFailingModuleKeepsItsLastLeafAndTheOthersAreSaved) {
    StartWithDiary();
    Diary& diary = *Diary::Instance();
    diary.pages = 7;
    Frame();

    diary.pages = 8;
    diary.isJammed = true;
    diary.MarkDirty();
    Earn(5);
    engine->Run(1);
    // One writing for the first save and one that failed. The module isn't tried again in each
    // frame of the second.
    EXPECT_EQ(diary.writings, 2);
    EXPECT_EQ(StoredEntry("Diary", "pages"), "7");
    EXPECT_EQ(StoredCoins(), "5");

    // Now the module can't even be created, and its last leaf has to be carried over from the
    // file.
    StartWithDiary([]() -> SaveModule* { throw std::runtime_error("lost"); });
    Game().SaveNow();
    EXPECT_EQ(StoredEntry("Diary", "pages"), "7");
}

TEST_F(Saving, AFailedWriteWarnsOnceAndIsTriedAgainWithTheNewestText) {
    Start();
    Frame();
    std::vector<std::int64_t> saved;
    Frame();
    const Subscription listening = SaveDataService::Instance()->onSaved.Add([&](std::int64_t number) { saved.push_back(number); });
    disk.unwritable.insert(SaveFile().parent_path());
    for (const int coins : {5, 6}) {
        Earn(coins);
        engine->Run(6);
    }
    // Both changes fail, and so do the repetitions within these twelve seconds, but the player's
    // log gets one warning.
    EXPECT_THAT(log.warnings, Contains(StartsWith("Save local save failed: ")).Times(1));

    disk.unwritable.clear();
    engine->Run(3);
    EXPECT_THAT(saved, IsEmpty());
    engine->Run(2);
    // Text 1 was the new game, 2 had 5 coins and 3 has 11. Only the newest is written, so 2 is
    // never reported as saved.
    EXPECT_THAT(saved, ElementsAre(3));
    EXPECT_EQ(StoredCoins(), "11");
}

TEST_F(Saving, PausingTheProgramWritesTheFileAndItsMirror) {
    Start();
    Frame();
    Earn(5);
    // No frame follows the change, so the report itself has to write everything. The power cut
    // then discards what hasn't safely reached the disk.
    The<System>().ReportBackground(true);
    disk.CutPower(1);
    EXPECT_EQ(StoredCoins(), "5");

    disk.Remove(SaveFile());
    // The file is gone, so the coins can come only from the mirror. They are read from the file
    // again, which shows that entering the game restored it.
    Start();
    EXPECT_EQ(StoredCoins(), "5");
}

TEST_F(Saving, DeveloperFunctionsUnlockEverythingAndStartANewGame) {
    Start();
    Frame();
    const std::string newGame = FileText();
    Game().AddToken();
    Game().SetGlobalUnlock();
    QuitAndStart();
    EXPECT_EQ(StoredCoins(), "1000");
    // 13 has a condition and 31 a price, so each would be locked for a different reason.
    EXPECT_TRUE(EnhanceUnlockManager::Instance()->IsUsable(13) && EnhanceUnlockManager::Instance()->IsUsable(31));

    Game().ClearData();
    // No frame is run in between: the file and the mirror must both be replaced within the call.
    EXPECT_EQ(FileText(), newGame);
    EXPECT_EQ(MirrorText(), newGame);
}

TEST_F(Saving, BothSaveMessagesAreAnsweredWithinTheCall) {
    NetResult result;
    const auto note = [&result](const NetResult& answer) { result = answer; };
    const std::string text = SaveWith("Diary", "pages", "2");

    // The answer is there as soon as the call returns, because the engine isn't stepped in this
    // test. The text is stored exactly as it was sent.
    HandlePostSavePlayerData(SavePlayerDataC2S{text}, note);
    EXPECT_EQ(std::any_cast<SavePlayerDataS2C>(result.message).code, 200);
    EXPECT_EQ(FileText(), text);
    HandleRequestGetPlayerData({}, note);
    EXPECT_EQ(std::any_cast<GetPlayerDataS2C>(result.message).blob, text);

    disk.unreadable.insert(SaveFile());
    HandleRequestGetPlayerData({}, note);
    EXPECT_THAT(result.error, StartsWith("Load local save failed. code=-1, message="));
    EXPECT_EQ(Game().RequestLoadPlayerDataAsync().Result().first, MessageStatus::Failed);
    disk.unwritable.insert(SaveFile().parent_path());
    HandlePostSavePlayerData({}, note);
    EXPECT_EQ(result.status, MessageStatus::Failed);
    EXPECT_THAT(result.error, StartsWith("Save local save failed. code=-1, message="));
}

using SceneFlow = Evenings;

class NotingLevelManager : public BaseLevelManager {
    void OnLoadHandle(const std::string&, const std::any&) override {}
    void OnBackToMenu() override {}
};

TEST_F(SceneFlow, ARestartEndsEvenWhileTheRunIsPaused) {
    Start();
    RandomPoolManager::Instance()->Consume(1);
    CoroutineManager::instance()->PauseAllCoroutines();
    // The second request comes while the first is still under way, and both must end. The copy
    // taken from the pool is back afterwards, so 1 has its three again.
    const Task<bool> first = Game().RestartAsync(), second = Game().RestartAsync();
    engine->Run(1);
    EXPECT_TRUE(first.Done() && second.Done());
    EXPECT_EQ(RandomPoolManager::Instance()->GetRemaining(1), 3);
}

TEST_F(SceneFlow, AnExceptionInTheRestartCallbackDoesNotBlockTheNextRestart) {
    Start();
    // The exception is logged by the manager that runs the routine. If the restart stayed marked
    // as running, the next one would never be done.
    UICoroutineManager::instance()->StartManagedCoroutine(Game().RestartRoutine([] { throw std::runtime_error("rude"); }));
    engine->Run(1);
    EXPECT_THAT(log.errors, Contains(HasSubstr("rude")));
    const Task<bool> next = Game().RestartAsync();
    engine->Run(1);
    EXPECT_TRUE(next.Done());
}

}  // namespace
}  // namespace tallivar
