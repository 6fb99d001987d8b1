#include "tests/game/state/progress/Ledger.h"

#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

class LedgerTest : public Evenings {
protected:
    LedgerTest() : Evenings(LedgerTables()) {}

    void Boot() override {
        Evenings::Boot();
        SetLedgerAchievements();
    }

    // Usually the game continues with what it reads back from its own file. From time to time it is quit and started again.
    void SaveAndLoad(std::optional<Ledger>& ledger, int seed) {
        if (ledger->Steps() % 1000 == 0) {
            const int steps = ledger->Steps();
            ledger.reset();
            QuitAndStart();
            ledger.emplace(seed, steps);
        } else {
            // Saves only dirty modules. A full save would hide a module that forgets to mark itself. The draw pool never does, on purpose.
            Game().Save("RandomPoolManager");
            Game().FlushPendingSave();
            Game().LoadAllModules();
        }
    }
};

TEST_F(LedgerTest, TheGameMatchesTheModelInAHundredThousandSteps) {
    for (int seed = 1; seed <= 20; ++seed) {
        disk = TrialDisk(folder.Path());
        Start();
        std::optional<Ledger> ledger(std::in_place, seed, 0);
        for (int step = 1; step <= 5000; ++step) {
            ASSERT_EQ(ledger->PlayStep(), "") << "seed " << seed << ", step " << step;
            if (step % 7 == 0) Frame();
            if (step % 125 != 0) continue;
            SaveAndLoad(ledger, seed);
            ASSERT_EQ(ledger->Disagreement(), "") << "seed " << seed << ", loaded after step " << step;
        }
    }
}

}  // namespace
}  // namespace tallivar
