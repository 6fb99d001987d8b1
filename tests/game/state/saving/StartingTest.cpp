/*
 * Plants whole, damaged, missing or blocked texts of a save on a trial disk and checks which one a
 * start loads, which are set aside in the kept folder, and what the disk holds afterwards. A save
 * has two copies, the file and its mirror in the preferences, and the number of coins tells them
 * apart: 250 in the planted file, 100 in the planted mirror. Saving happens while frames run, so a
 * test plants, starts, lets frames pass and starts again on the disk that this has left. The order
 * of blocking, starting and unblocking therefore decides what a test proves.
 */
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/saving/SaveCondition.h"
#include "game/state/saving/SaveDataService.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

using testing::HasSubstr;

// Changes the first occurrence only. If the pattern is absent, the expectation names it and
// replace() then throws, because npos lies beyond the text. So a case cannot go on with a text
// that was meant to be damaged and isn't.
std::string Replaced(std::string text, std::string_view what, std::string_view with) {
    const std::size_t place = text.find(what);
    EXPECT_NE(place, text.npos) << what;
    return text.replace(place, what.size(), with);
}

class Starting : public Evenings {
protected:
    struct Case {
        const char* what;
        // Without a value no file is planted, which is a different case from an empty file.
        std::optional<std::string> file;
        std::string mirror;
        int coins;  // these show which text was loaded
        // The texts expected in the kept folder, in any order. Their number is also the number of
        // warnings expected.
        std::vector<std::string> kept;
        bool readingFails = false;
    };

    // Takes a new disk for each call, so the coins of one save don't add up with those of the save
    // before.
    std::string SaveWithCoins(int coins) {
        disk = TrialDisk(folder.Path());
        Start();
        TokenManager::Instance()->Add(TokenType::Coin, coins);
        Frame();
        return FileText();
    }

    // The running game ends before its disk is replaced, so it cannot touch the planted texts. The
    // warnings are cleared last, which leaves only those of the next start to be counted.
    void Plant(const Case& row) {
        engine.reset();
        disk = TrialDisk(folder.Path());
        if (row.file) disk.Plant(SaveFile(), *row.file);
        if (row.readingFails) disk.unreadable.insert(SaveFile());
        PlantMirror(row.mirror);
        log.warnings.clear();
    }

    void Check(const Case& row) {
        SCOPED_TRACE(row.what);
        Plant(row);
        Start();
        // Reading fails during the first start only. The second start below has to find a file
        // that it can read.
        disk.unreadable.clear();
        EXPECT_EQ(Coins(), row.coins);
        EXPECT_THAT(disk.TextsIn(KeptFolder()), testing::UnorderedElementsAreArray(row.kept));
        // Times() demands exactly this many matches: with nothing kept, no such warning may
        // appear, while other warnings don't matter here.
        EXPECT_THAT(log.warnings, testing::Contains(HasSubstr("is kept as GameSave/kept/")).Times(row.kept.size()));

        // After one frame everything is repaired, and the next start finds nothing to keep.
        Frame();
        EXPECT_EQ(ConditionOfSave(FileText()), SaveCondition::Whole);
        EXPECT_THAT(FileText(), testing::StartsWith(R"({"SaveVersion":1,"ModuleVersions":{"UnlockManager":1,)"));
        EXPECT_EQ(MirrorText(), FileText());
        QuitAndStart();
        EXPECT_EQ(Coins(), row.coins);
        EXPECT_EQ(disk.TextsIn(KeptFolder()).size(), row.kept.size());
    }

    static int Coins() { return TokenManager::Instance()->GetToken(TokenType::Coin); }
    static std::string Half(const std::string& text) { return text.substr(0, text.size() / 2); }
    // Takes away an escaped quote. The root treats the whole leaf as one string, so it still
    // parses, and the damage shows only when the leaf itself is parsed.
    static std::string BrokenLeaf(const std::string& text) { return Replaced(text, R"(\"IAPData\")", R"(\"IAPData)"); }

    // Both texts are made while the fixture is constructed, when the disk and the folder of the
    // base class already exist.
    const std::string file = SaveWithCoins(250), mirror = SaveWithCoins(100);
};

TEST_F(Starting, TheBestTextIsLoadedAndTheOthersAreKept) {
    // The three backslashes show the depth: the entry is JSON inside a leaf, which is JSON inside
    // the root. Here the root and the leaf still parse, and only the entry is broken.
    const std::string brokenEntry = Replaced(file, R"(purchasedReviveCard\\\":false})", R"(purchasedReviveCard\\\":fal)");
    const std::string wrongShape = Replaced(file, R"(purchasedReviveCard\\\":false)", R"(purchasedReviveCard\\\":[1])");
    const std::string badLetter = Replaced(file, "purchasedReviveCard", "purchased\xFFReviveCard");
    const std::string newer = Replaced(file, R"("SaveVersion":1)", R"("SaveVersion":2)");
    const std::string newerModule = Replaced(file, R"("UnlockManager":1)", R"("UnlockManager":3)");
    const std::string unknownKey = Replaced(file, R"("DataSet":{"Unlock)", R"("DataSet":{"PetManager":"{}","Unlock)");
    const std::string noLeaves = Replaced(file, R"("DataSet":{"Unlock)", R"("DataSat":{"Unlock)");
    const std::string noVersions = "{" + file.substr(file.find(R"("DataSet":{"Unlock)"));

    // A whole file wins over the mirror, and a damaged one loses to a whole mirror. If both are
    // damaged, a readable root decides, the file's first: half a file and a mirror with a broken
    // leaf give 100. A text that loses is kept, unless it is empty or equal to the other. A loaded
    // text is kept too if writing it anew would drop something, such as a newer version or an
    // unknown key. The same text is kept once.
    const Case cases[] = {
        {"both whole", file, mirror, 250, {mirror}},
        {"both the same", file, file, 250, {}},
        {"file cut in half", Half(file), mirror, 100, {Half(file)}},
        {"a quote missing inside a leaf", BrokenLeaf(file), mirror, 100, {BrokenLeaf(file)}},
        {"an entry cut short", brokenEntry, mirror, 100, {brokenEntry}},
        {"a wrong letter hides every leaf", noLeaves, mirror, 100, {noLeaves}},
        {"the same, and no mirror", noLeaves, "", 0, {noLeaves}},
        {"file empty", "", mirror, 100, {}},
        {"reading fails", file, mirror, 100, {file}, true},
        {"no file", std::nullopt, mirror, 100, {}},
        {"nothing at all", std::nullopt, "", 0, {}},
        {"both empty", "", "", 0, {}},
        {"only the mirror damaged", file, Half(mirror), 250, {Half(mirror)}},
        {"mirror damaged too, both roots readable", BrokenLeaf(file), BrokenLeaf(mirror), 250, {BrokenLeaf(file), BrokenLeaf(mirror)}},
        {"mirror damaged too, its root readable", Half(file), BrokenLeaf(mirror), 100, {Half(file), BrokenLeaf(mirror)}},
        {"mirror damaged too, no root readable", Half(file), "null", 0, {Half(file), "null"}},
        {"the same damage twice", BrokenLeaf(file), BrokenLeaf(file), 250, {BrokenLeaf(file)}},
        {"a byte that is no letter", badLetter, "", 250, {badLetter}},
        {"an entry that parses and makes no sense", wrongShape, mirror, 250, {wrongShape, mirror}},
        {"newer version", newer, mirror, 250, {newer, mirror}},
        {"newer version of a module", newerModule, mirror, 250, {newerModule, mirror}},
        {"newer version in the mirror alone", std::nullopt, newer, 250, {newer}},
        {"unknown key", unknownKey, mirror, 250, {unknownKey, mirror}},
        {"no versions", noVersions, mirror, 250, {mirror}},
    };
    for (const Case& row : cases) Check(row);
}

// The kept folder refuses new files, yet the damaged text has to arrive there, and the second
// start still has to find the 250 coins.
TEST_F(Starting, ADamagedFileThatCannotBeCopiedIsMovedAndStillLoaded) {
    Plant({"", BrokenLeaf(file), ""});
    disk.unwritable.insert(KeptFolder());
    Start();
    EXPECT_THAT(disk.TextsIn(KeptFolder()), testing::ElementsAre(BrokenLeaf(file)));
    Start();
    EXPECT_EQ(Coins(), 250);
}

TEST_F(Starting, ADamagedFileIsKeptBeforeItIsOverwrittenWhicheverCallFails) {
    const Case row{"", Half(file), mirror};
    const auto play = [&](TrialDisk::Mishap mishap) {
        Plant(row);
        disk.mishap = mishap;
        Start();
        Frame();
        // The mirror is written every five seconds, so this frame brings its calls into the trial
        // too.
        Frame(5);
        engine.reset();
    };
    // A run without a mishap counts the calls on the disk. Then each call gets eight trials: trial
    // 19 strikes call 19 / 8 + 1 = 3 with isLast false, and the trial's number also varies the
    // power cut. At every point the damaged text must be in the kept folder or still in its place.
    play({});
    const int calls = static_cast<int>(disk.Calls().size());
    for (int trial = 0; trial < calls * 8; ++trial) {
        play({.call = trial / 8 + 1, .isLast = trial % 2 == 0});
        disk.CutPower(trial);
        const bool isKept = std::ranges::count(disk.TextsIn(KeptFolder()), *row.file) > 0;
        ASSERT_TRUE(isKept || FileText() == row.file) << "trial " << trial;
    }
}

// A save has no checksum, so a wrong digit or name may go unnoticed. It must not affect more than that one value, though.
TEST_F(Starting, OneWrongByteNeverLosesTheWholeGame) {
    Plant({"", file, ""});
    Start();
    PlayerManager::Instance()->OnCompleteTutorialsLevel();
    Frame();
    const std::string whole = FileText();

    // Every seventh byte gets one flipped bit. As 7 and 8 have no common factor, the bits take
    // turns: byte 7 loses bit 7, byte 14 bit 6, byte 21 bit 5. The coins and the finished tutorial
    // belong to different managers, so one wrong byte may cost one of them but not both.
    for (std::size_t place = 0; place < whole.size(); place += 7) {
        std::string text = whole;
        text[place] ^= 1 << place % 8;
        Plant({"", text, whole});
        Start();
        Frame();
        ASSERT_TRUE(Coins() == 250 || PlayerManager::Instance()->PlayerData().isCompleteTutorialsLevel) << text;
        ASSERT_EQ(ConditionOfSave(FileText()), SaveCondition::Whole) << text;
    }
}

TEST_F(Starting, IfTheFileCannotBeWrittenThePlayerIsWarnedAndTheMirrorIsLoaded) {
    Plant({"", file, file});
    Start();
    int complaints = 0;
    SaveDataService::Instance()->onSavingFails.Add(&Game(), [&] { ++complaints; });
    disk.unwritable.insert(SaveFile().parent_path());
    TokenManager::Instance()->Add(TokenType::Coin, 7);
    // These are 70 seconds in which the file cannot be written. The player gets two complaints for
    // them, not one per frame.
    for (int frame = 0; frame < 4 * 70; ++frame) Frame(0.25);
    EXPECT_EQ(complaints, 2);

    // The folder becomes writable only after Boot. The file still says 250 then, so the 257 coins
    // come from the mirror, and the outdated file is kept.
    Boot();
    disk.unwritable.clear();
    Start();
    EXPECT_EQ(Coins(), 257);
    EXPECT_THAT(disk.TextsIn(KeptFolder()), testing::ElementsAre(file));
}

// Neither the file nor the kept folder can be written, so the 7 new coins are lost. The start must
// return to the 250 of the file and not take the 100 of the old mirror for progress.
TEST_F(Starting, AnOldMirrorThatCannotBeKeptIsNeverTakenForTheNewerText) {
    Plant({"", file, mirror});
    disk.unwritable = {SaveFile().parent_path(), KeptFolder()};
    Start();
    TokenManager::Instance()->Add(TokenType::Coin, 7);
    for (int second = 0; second < 10; ++second) Frame(1);

    disk.unwritable.clear();
    Start();
    EXPECT_EQ(Coins(), 250);
}

// The preferences contain a copy of the save, so they are larger.
TEST_F(Starting, IfTheDiskHasRoomForTheSaveAloneItIsWrittenAndThePlayerIsWarnedOfTheRest) {
    Plant({"", file, file});
    Start();
    Frame(5);
    int complaints = 0;
    SaveDataService::Instance()->onSavingFails.Add(&Game(), [&] { ++complaints; });
    // There is room for one more copy of the file and 100 bytes, which is too little for the
    // preferences.
    disk.room = disk.BytesInUse() + FileText().size() + 100;
    const auto earnTwice = [this] {
        for (int time = 0; time < 2; ++time) {
            TokenManager::Instance()->Add(TokenType::Coin, 7);
            for (int second = 0; second < 10; ++second) Frame(1);
        }
    };
    earnTwice();
    EXPECT_EQ(complaints, 1);

    Start();
    EXPECT_EQ(Coins(), 264);
    // The room is still short after the new start, so the file alone has to carry the coins from
    // 264 to 278.
    earnTwice();
    disk.room = std::string::npos;
    Start();
    EXPECT_EQ(Coins(), 278);
}

// The preferences still hold the older text then, and say that it is newer than the file was.
TEST_F(Starting, AFileThatCouldBeWrittenAgainIsLoadedEvenIfThePreferencesCouldNot) {
    Plant({"", file, file});
    Start();
    // In the first round only the mirror can be written and gets 257 coins. In the second only the
    // file can, and gets 264.
    for (const Path& full : {SaveFile().parent_path(), folder.Path()}) {
        disk.unwritable = {full};
        TokenManager::Instance()->Add(TokenType::Coin, 7);
        for (int second = 0; second < 10; ++second) Frame(1);
    }
    Start();
    EXPECT_EQ(Coins(), 264);
}

// The file keeps its 250 coins unseen while the mirror moves on to 257. Once it can be read again,
// it must not win just because it is whole.
TEST_F(Starting, AFileThatCanNeitherBeReadNorReplacedIsOutdatedAfterwards) {
    Plant({"", file, file});
    Start();
    disk.unreadable = {SaveFile()};
    disk.unwritable = {SaveFile().parent_path()};
    TokenManager::Instance()->Add(TokenType::Coin, 7);
    for (int second = 0; second < 10; ++second) Frame(1);

    disk.unreadable.clear();
    disk.unwritable.clear();
    Start();
    EXPECT_EQ(Coins(), 257);
}

// The unfinished file holds a whole text with 250 coins, so 100 shows that the mirror was taken.
TEST_F(Starting, AnUnfinishedNewFileIsNeverRead) {
    Plant({"", std::nullopt, mirror});
    disk.Plant(Path(SaveFile()) += ".new", file);
    Start();
    EXPECT_EQ(Coins(), 100);
}

}  // namespace
}  // namespace tallivar
