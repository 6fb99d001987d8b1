// Ten modules at their last level, and 60 creatures that burn.
#include <chrono>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/run/VSBattleManager.h"
#include "game/run/VSTimer.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {

// Two costs are measured: first the clock and the buffs while creatures burn under ten modules,
// then a bare tick raised by hand. The health is set so high that the creatures should last
// through all 600 frames.
BENCH(Rules) {
    constexpr int burning = 1, frames = 600;
    constexpr float frameTime = 1.f / 60, lastingHealth = 1e7f;
    const bool wasPrinted = Log::SetPrinted(false);
    App app(AppOptions::ForGame(Display::None));
    PlayScript(app, "begin neva 101 1 calm\nqa \"/tgm 1\"\nspawn sigh 60 5 -3");
    for (const int id : {102, 103, 104, 105, 202, 203, 204, 303, 304, 305}) PlayScript(app, Format("qa \"/adde {0} 5\"", id));

    BattleSession& session = *VSBattleManager::CurrentSession();
    // This is a copy of the list, so the loops below don't depend on changes to the session's own.
    const auto creatures = session.Total->totalList;
    for (const auto& creature : creatures) {
        creature->status->GetStatusByType(CharacterStatusType::maxHP)->SetBaseValue(lastingHealth);
        creature->status->SetHP(lastingHealth);
    }

    // The run's clock and the buffs stand in each frame of the game too, so here they are moved on once more, and timed.
    std::chrono::duration<double, std::micro> spent{};
    for (int frame = 0; frame < frames; ++frame) {
        app.Step();
        const auto start = std::chrono::steady_clock::now();
        // One creature a frame is set alight in turn. With 60 creatures each gets the buff again
        // every 60 frames, ten times in all. An empty list would divide by zero here, so the spawn
        // must have worked.
        creatures[frame % creatures.size()]->buffManager->AddBuff(burning, RoleAssetManager::Hero());
        session.Timer->HandleUpdate(frameTime);
        for (const auto& creature : creatures) creature->buffManager->UpdateAction(frameTime);
        // Only the three calls since start are added up. The app's whole step stays outside, and
        // the sum is later divided by the 600 frames.
        spent += std::chrono::steady_clock::now() - start;
    }
    Log::SetPrinted(wasPrinted);
    bench.Figure("µs a frame for the ticks and the buffs, with the hurts that they deal", spent.count() / frames, 300);

    const auto raise = [] { RaiseAffixEvent(AffixesEffectTriggerType::OnBattleTenMillisecondsTick); };
    bench.Time("a tick that 60 fires hear and none answers", raise);
    // Counting starts after the timing, so what the first ticks may set up once isn't counted.
    const int64_t before = AllocationsSoFar();
    for (int i = 0; i < 100; ++i) raise();
    bench.Figure("allocations in 100 such ticks", static_cast<double>(AllocationsSoFar() - before), 0);
}

}  // namespace tallivar
