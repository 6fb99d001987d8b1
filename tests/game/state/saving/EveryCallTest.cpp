// Plays one short evening again and again. Each time another call to the disk fails, or a call fails after another byte.
#include "engine/core/files/FileWriter.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/ShopManager.h"
#include "game/state/saving/SaveCondition.h"
#include "game/state/saving/SaveDataService.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

// Coin and tickets after each frame of the story. Frame n saves the text with the running number n + 1.
const std::vector<std::pair<int, int>> states = {{0, 0}, {200, 0}, {140, 1}, {80, 2}};

class EveryCall : public Evenings {
protected:
    // Registers only two modules, so that the save is small enough to test every byte.
    void StartSmall() {
        Boot();
        Game().Register("TokenManager", &TokenManager::Instance);
        Game().Register("FodderManager", &FodderManager::Instance);
        Game().BootstrapAfterLogin();
    }

    // Returns the last state that was reported as saved.
    int PlayStory(TrialDisk::Mishap mishap) {
        disk = TrialDisk(folder.Path());
        disk.mishap = mishap;
        StartSmall();
        int saved = 0;
        const Subscription listening = SaveDataService::Instance()->onSaved.Add([&saved](std::int64_t number) { saved = number - 1; });

        Frame();
        TokenManager::Instance()->Add(TokenType::Coin, 200);
        Frame();
        ShopManager::Instance()->RequestPurchaseCommodity(1, nullptr, nullptr);
        Frame(5);  // long enough for the mirror to be written, so that it is older than the file from here on
        ShopManager::Instance()->RequestPurchaseCommodity(1, nullptr, nullptr);
        Frame();
        Frame();
        The<FileWriter>().SaveWhatIsPending();
        engine.reset();
        return saved;
    }

    // Returns -1 if the loaded state isn't part of the story.
    int LoadedState() {
        StartSmall();
        const std::pair loaded{TokenManager::Instance()->GetToken(TokenType::Coin), FodderManager::Instance()->Owned(15)};
        const auto found = std::ranges::find(states, loaded);
        return found == states.end() ? -1 : static_cast<int>(found - states.begin());
    }

    std::vector<std::size_t> CallsOfTheStory() {
        EXPECT_EQ(PlayStory({}), 3);
        return disk.Calls();
    }

    void ExpectWholeAndNotOlderThan(int saved) {
        EXPECT_GE(LoadedState(), saved);
        // An outdated mirror is also kept, but is whole.
        for (const std::string& kept : disk.TextsIn(KeptFolder()))
            EXPECT_EQ(ConditionOfSave(kept), SaveCondition::Whole) << "a torn file was read";
    }
};

TEST_F(EveryCall, AKillAtAnyByteLeavesAWholeState) {
    const std::vector<std::size_t> calls = CallsOfTheStory();
    for (int call = 1; call <= std::ssize(calls) && !HasFailure(); ++call) {
        for (std::size_t bytes = 0; bytes <= calls[call - 1] && !HasFailure(); ++bytes) {
            SCOPED_TRACE(Format("call {0}, after {1} bytes", call, bytes));
            const int saved = PlayStory({call, bytes, true});
            disk.Restart();
            ExpectWholeAndNotOlderThan(saved);
        }
    }
}

TEST_F(EveryCall, APowerCutLosesNothingThatWasReportedSaved) {
    const std::vector<std::size_t> calls = CallsOfTheStory();
    for (int call = 1; call <= std::ssize(calls) + 1 && !HasFailure(); ++call) {
        for (int seed = 1; seed <= 32 && !HasFailure(); ++seed) {
            SCOPED_TRACE(Format("call {0}, seed {1}", call, seed));
            const int saved = PlayStory({call, seed * 13u, true});
            disk.CutPower(seed);
            ExpectWholeAndNotOlderThan(saved);
        }
    }
}

TEST_F(EveryCall, AfterAFailedDiskCallTheNextSaveIsComplete) {
    const std::vector<std::size_t> calls = CallsOfTheStory();
    for (int call = 1; call <= std::ssize(calls) && !HasFailure(); ++call) {
        for (int seed = 1; seed <= 8 && !HasFailure(); ++seed) {
            SCOPED_TRACE(Format("call {0}, seed {1}", call, seed));
            EXPECT_EQ(PlayStory({call, seed * 29u}), 3);
            disk.CutPower(seed);
            ExpectWholeAndNotOlderThan(3);
        }
    }
}

}  // namespace
}  // namespace tallivar
