/*
 * Lets a test play a run on waves it has chosen, without a player, and compare what happened as a
 * sequence of words. BeginOn writes the waves over the shared plan and only then starts the run.
 * Entering the run makes Watch subscribe to its controllers, whose events are added to the trace
 * along with those of rooms and results. The run advances through GoOnUntil, which steps the app
 * and clears windows and tides out of the way until a condition holds. The plan is shared by all
 * tests, so it's copied at construction and put back at destruction.
 */
#pragma once

#include <vector>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/run/RunEvents.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/run/waves/SurvivalTide.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/TokenManager.h"
#include "game/ui/battle/flow/UI_Win_SecneEnter.h"
#include "game/ui/battle/shop/UI_Win_Shop.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/Trace.h"

namespace tallivar {

// A run on a plan of the test's own. Nobody can be hurt, windows are closed as soon as they open, and tides are left after two seconds. The
// trace contains its waves, shops, tides, rooms and its result.
class ShortRun : public RunTest {
protected:
    // Waves from the game's own table. In the second one, the boss appears within six seconds
    struct Wave {
        // SetPlan writes the two numbers into separate lists of the plan, which have to stay
        // equally long.
        int id, seconds;
    };
    // The boss wave lasts 10 seconds, which leaves the boss time to appear before the wave is
    // over.
    static constexpr Wave plain{1101, 2}, boss{1104, 10};

    // Subscribing here, before a test can begin a run, makes sure that the first entry isn't
    // missed.
    explicit ShortRun(const AppOptions& options = AppOptions::ForGame(Display::None)) : RunTest(options) {
        The<RunEvents>().onEntered.Add(&listener_, [this](BattleSession& run) { Watch(run); });
        The<RunEvents>().onSettled.Add(&listener_, [this](bool isWon) { trace(isWon ? "won" : "lost"); });
        Visitor::EventCenter()->AddListener(ON_ENTER_NEW_ROOM, &listener_, [this] { trace("room"); });
    }

    // The tables are also used by the next test.
    ~ShortRun() override { Plan() = gamesPlan_; }

    // This is the row of the table itself and not a copy, so a change is seen by everyone who
    // reads plan 1001.
    static BattlePlanVO& Plan() { return const_cast<BattlePlanVO&>(*BattlePlanCfg::Instance().GetData(1001)); }

    static void SetPlan(const std::vector<std::vector<Wave>>& stages) {
        // All three stages are rewritten, so nothing of the game's plan remains. {{plain, boss}}
        // gives the first stage the ids 1101 and 1104 with the times 2 and 10, and leaves the
        // others empty. Stages after the third are ignored.
        for (size_t stage = 0; stage < 3; ++stage) {
            Plan().waveStageToID[stage].clear();
            Plan().waveStageToTime[stage].clear();
            for (const Wave& wave : stage < stages.size() ? stages[stage] : std::vector<Wave>()) {
                Plan().waveStageToID[stage].push_back(wave.id);
                Plan().waveStageToTime[stage].push_back(wave.seconds);
            }
        }
    }

    void BeginOn(const std::vector<std::vector<Wave>>& stages) {
        SetPlan(stages);
        Begin("neva 101 1");
        Qa("/tgm 1");
    }

    // Like `RunUntil`, but windows are closed and tides are left meanwhile.
    bool GoOnUntil(const auto& holds, float patience = 120) {
        // GoOn returns false, so it can't end the wait. It isn't called once the condition holds,
        // which leaves a window or tide the test has waited for untouched.
        return RunUntil([&] { return holds() || GoOn(); }, patience);
    }
    bool GoOnToSquare() { return GoOnUntil(IsOnSquare); }

    static bool IsOnSquare() { return Visitor::View()->IsCurrentView<UI_View_OutSide>(); }
    static bool IsInMenu() { return Visitor::View()->IsCurrentView<UI_View_Menu>(); }
    static int Coin() { return TokenManager::Instance()->GetToken(TokenType::Coin); }
    // Null while there is no current room, so callers check it or wait for IsTideRunning first.
    static SurvivalTide* Tide() { return VSBattleManager::currentRoom() ? VSBattleManager::currentRoom()->survivalTide.Get() : nullptr; }
    static bool IsTideRunning() { return Tide() && Tide()->running; }

    void KillBoss() {
        // A boss of an earlier wave may still be noted here, hence the check for death. A failed
        // assertion leaves only this function, not the test that called it.
        ASSERT_TRUE(GoOnUntil([this] { return bossNow && !bossNow->IsDead(); }));
        // Noted before the health changes, so that "kill" precedes all that the death sets off.
        trace("kill");
        bossNow->status->SetHP(0);
    }

    Trace trace;
    Loan<CharacterTotalController> bossNow;

private:
    void Watch(BattleSession& run) {
        // Waves count from 0 in the controller and from 1 in the trace, so the first one is
        // "wave1".
        run.Wave->onWaveStart.Add(&listener_, [this, &run] { trace(Format("wave{0}", run.Wave->CurrentWave + 1)); });
        run.Wave->onShopOpened.Add(&listener_, [this] { trace("shop"); });
        run.Spawn->onSpawnTotal.Add(&listener_, [this](CharacterTotalController* enemy) {
            // With invincible creatures, the hero's attacks don't decide when a boss dies.
            // KillBoss therefore sets the health directly.
            enemy->battleObjectManager->OpenAllBodyInvincible();
            if (enemy->status->IsBoss()) bossNow = enemy;
        });
    }

    static void Dismiss(KeshWindow& window) {
        // The title of a room is closed by its own timeline.
        if (!window.IsShowed() || dynamic_cast<UI_Win_SecneEnter*>(&window)) return;
        // The shop is left through its own cancel action, other windows are closed by the manager.
        if (auto* shop = dynamic_cast<UI_Win_Shop*>(&window)) {
            shop->TryHandleCancelAction();
        } else {
            Visitor::Window()->Close(&window);
        }
    }

    bool GoOn() {
        // At most one window is dismissed per call. Those beneath it have their turn in later
        // rounds.
        if (Visitor::Window()->HasInputBlocker()) Dismiss(*Visitor::Window()->WindowInCharge());

        // The exchange stores the new state and returns the previous one, so a tide is traced
        // once, in the round where it is first seen running.
        const bool wasTide = std::exchange(isTide_, IsTideRunning());
        if (isTide_ && !wasTide) trace(Tide()->bossClearState ? "tide" : "tide-with-boss");
        if (isTide_ && Tide()->CurrentTime() > 2) Tide()->OnEnd();
        return false;
    }

    // A copy, made before the body of the constructor and so before SetPlan can change the row. A
    // reference would change along with it.
    const BattlePlanVO gamesPlan_ = Plan();
    Object listener_;
    bool isTide_ = false;
};

}  // namespace tallivar
