// What the battle view adds to a frame in which its numbers change, undrawn.
#include "engine/app/App.h"
#include "engine/core/Log.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {

// The same frame is measured first with the view and then without it, so that the difference is
// the view's own share. The log is silent only while the battle is set up.
BENCH(BattleView) {
    const bool wasPrinted = Log::SetPrinted(false);
    App app(AppOptions::ForGame(Display::None));
    Script script([&] { app.Step(); });
    script.Run("start", "begin neva 101 1 calm\nbuff 401 hero");
    for (const int id : {101, 103, 201, 301, 302, 401, 2001, 2002}) script.Run("modules", Format("qa \"/adde {0} 1\"", id));
    Log::SetPrinted(wasPrinted);

    int health = 0;
    const auto frame = [&] {
        // Health runs from 50 to 89 and differs from the frame before: call 39 sets 89, call 40
        // sets 50.
        RoleAssetManager::Hero()->status->SetHP(static_cast<float>(50 + ++health % 40));
        app.Step();
    };
    const auto allocationsInASecond = [&] {
        const int64_t before = AllocationsSoFar();
        for (int i = 0; i < 60; ++i) frame();
        return static_cast<double>(AllocationsSoFar() - before);
    };

    bench.Time("a calm frame with the view", frame);
    const double withView = allocationsInASecond();
    // The view stays hidden from here on, so whatever needs it must be measured above.
    ShowBattleHud(false);
    bench.Time("the same without it", frame);
    bench.Figure("allocations of the view in a second", withView - allocationsInASecond(), 0);
}

}  // namespace tallivar
