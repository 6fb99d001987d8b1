// Kills real programs on the real disk in the middle of their work. The result doesn't depend on the speed of the machine: the moment of a
// kill is counted from something that the victim has printed, and a kill must be harmless at every moment.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <future>
#include <sstream>
#include <thread>

#include "engine/core/Folders.h"
#include "engine/core/System.h"
#include "engine/core/files/FileWriter.h"
#include "game/common/text/Text.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/saving/SaveCondition.h"
#include "game/state/saving/SaveDataService.h"
#include "tests/game/state/progress/Ledger.h"
#include "tests/game/state/saving/Evenings.h"
#include "tests/support/Child.h"

namespace tallivar {
namespace {

constexpr int sideBySide = 8;
constexpr int stepFodder = 99;  // the number of the step is saved as the amount of this item

void Print(const std::string& line) {
    std::puts(line.c_str());
    std::fflush(stdout);
}

void Pause(int microseconds) { std::this_thread::sleep_for(std::chrono::microseconds(microseconds)); }

// Each lane returns the fault that it has found, if any.
void RunSideBySide(std::string (*lane)(int number, int kills), int killsInAll) {
    std::vector<std::future<std::string>> lanes;
    for (int number = 0; number < sideBySide; ++number) {
        lanes.push_back(std::async(std::launch::async, lane, number + 1, (killsInAll + number) / sideBySide));
    }
    for (std::future<std::string>& result : lanes) EXPECT_EQ(result.get(), "");
}

// The victim continues the ledger from the state of the save, one step per frame, and prints "loaded STEP", "saved STEP" and "fault: ...".
// If nobody kills it, it ends with its next line after the test has ended, or after its last step.
void PlayTheLedger(const Path& folder, int seed) {
    TableSet tables(LedgerTables());
    const TableSet::Use inUse(tables);
    Engine engine;
    Log::SetPrinted(false);
    The<System>().Begin({{}, folder});
    The<FileWriter>().InsistOnThread();
    SetLedgerAchievements();
    GameManager::instance()->EnterSinglePlayerGame();

    const int loaded = FodderManager::Instance()->Owned(stepFodder);
    Ledger ledger(seed, loaded);
    std::string fault = ledger.Disagreement();
    Print(Format("loaded {0}", loaded));

    // From here on, each frame saves one text.
    const std::int64_t textsBefore = SaveDataService::Instance()->NewestNumber();
    const Subscription listening =
        SaveDataService::Instance()->onSaved.Add([&](std::int64_t number) { Print(Format("saved {0}", loaded + number - textsBefore)); });
    while (fault.empty() && ledger.Steps() < loaded + 1'000'000) {
        fault = ledger.PlayStep();
        FodderManager::Instance()->Add(stepFodder, 1);
        engine.Step(0.25);  // so that the mirror is written in every twentieth frame
        Pause(500);
    }
    Print(Format("fault: step {0}: {1}", ledger.Steps(), fault));
}

// The victim is this same program. Started with these two settings, it runs no tests.
class AsVictim : public testing::Environment {
    void SetUp() override {
        const char *folder = std::getenv("LEDGER_FOLDER"), *seed = std::getenv("LEDGER_SEED");
        if (!folder || !seed) return;
        PlayTheLedger(folder, ToInt32(seed));
        std::exit(1);
    }
};
const testing::Environment* const asVictim = testing::AddGlobalTestEnvironment(new AsVictim);

// What the victim has printed until it was killed.
struct Life {
    void Hear(const std::string& line) {
        if (line.starts_with("loaded ")) loaded = ToInt32(line.substr(7));
        if (line.starts_with("saved ")) saved = ToInt32(line.substr(6));
        if (line.starts_with("fault: ")) fault = line;
    }

    int loaded = -1, saved = -1;
    std::string fault;
};

Life LiveAndDie(const Path& folder, int seed, int microsecondsAfterFirstSave) {
    Child victim({std::filesystem::read_symlink("/proc/self/exe")}, {"LEDGER_FOLDER=" + folder.string(), Format("LEDGER_SEED={0}", seed)});
    Life life;
    while (const std::optional<std::string> line = victim.ReadLine()) {
        const bool hadSaved = life.saved >= 0;
        life.Hear(*line);
        if (hadSaved || life.saved < 0) continue;
        Pause(microsecondsAfterFirstSave);
        victim.Kill();
    }
    return life;
}

// Whether a damaged text was kept. An outdated mirror is also kept, but is whole.
bool HoldsDamage(const Path& keptFolder) {
    if (!exists(keptFolder)) return false;
    return std::ranges::any_of(std::filesystem::directory_iterator(keptFolder), [](const std::filesystem::directory_entry& kept) {
        if (kept.path().extension() == ".new") return false;  // a copy that the kill cut short
        return ConditionOfSave((std::ostringstream() << std::ifstream(kept.path()).rdbuf()).str()) != SaveCondition::Whole;
    });
}

std::string KillTheLedger(int seed, int kills) {
    const ContentRoot folder{};
    Random dice(seed);
    int lastSaved = 0;
    // Starts the victim once more after the last kill, to check what that has left.
    for (int kill = 0; kill <= kills; ++kill) {
        const Life life = LiveAndDie(folder.Path(), seed, kill < kills ? dice.Range(0, 100'000) : 0);
        const std::string where = Format("seed {0}, after kill {1}: ", seed, kill);
        if (!life.fault.empty()) return where + life.fault;
        if (life.saved < 0) return where + "it never saved";
        if (life.loaded < lastSaved) return where + Format("step {0} was reported saved, but {1} was loaded", lastSaved, life.loaded);
        if (HoldsDamage(folder.Path() / "GameSave" / "kept")) return where + "something was found damaged";
        lastSaved = life.saved;
    }
    return {};
}

TEST(Kills, EverythingReportedAsSavedIsLoadedAfterAKill) { RunSideBySide(KillTheLedger, 300); }

// Runs the real program until it ends, or kills it this long after it has begun to load the player's game.
std::string RunPlayer(const Path& folder, std::optional<int> killAfterMicroseconds) {
    Child player({ProgramFolder() / "player", folder / "script", "--data", folder / "data", "--size", "320x180"}, {"LP_NUM_THREADS=1"});
    bool entered = false;
    while (const std::optional<std::string> line = player.ReadLine()) {
        if (!line->ends_with("Start-up: the player's game")) continue;
        entered = true;
        if (!killAfterMicroseconds) continue;
        Pause(*killAfterMicroseconds);
        player.Kill();
    }
    return entered ? "" : "the player never entered the game";
}

std::string KillThePlayer(int seed, int kills) {
    Random dice(seed);
    for (int kill = 0; kill < kills; ++kill) {
        const ContentRoot folder{{"script", "run 10s\n"}};
        const Path saves = folder.Path() / "data" / "GameSave";
        const auto condition = [&] { return ConditionOfSave(Disk::Real().Read(saves / "game_manager_save.json").value_or("")); };

        if (std::string fault = RunPlayer(folder.Path(), dice.Range(0, 15'000)); !fault.empty()) return fault;
        if (condition() != SaveCondition::Empty && condition() != SaveCondition::Whole) return "a kill has left half a save";
        if (std::string fault = RunPlayer(folder.Path(), std::nullopt); !fault.empty()) return fault;
        if (condition() != SaveCondition::Whole || exists(saves / "kept")) return "the start after a kill wasn't clean";
    }
    return {};
}

TEST(Kills, AKillDuringTheFirstStartDamagesNothing) { RunSideBySide(KillThePlayer, 20); }

}  // namespace
}  // namespace tallivar
