/*
 * Measures how much 500 coins lying about add to a frame. The same running battle is timed before
 * and after they are created, and the difference is reported, so the order of the steps matters.
 */
#include <algorithm>
#include <chrono>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

// The best of several seconds, so that other programs on the machine don't count.
double MillisecondsAFrame(App& app) {
    double best = 1e9;
    for (int round = 0; round < 20; ++round) {
        const auto start = std::chrono::steady_clock::now();
        app.Run(0.5);
        // Half a second is 30 frames of a sixtieth, so the division gives the time of one frame.
        best = std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / 30);
    }
    return best;
}

}  // namespace

BENCH(Pickups) {
    App app(AppOptions::ForGame(Display::None));
    PlayScript(app, "begin neva 101 1 calm");
    const double withoutPickups = MillisecondsAFrame(app);

    // The coins form 10 rows of 50, spaced 0.28 apart. Seen from the hero they reach from x -7 to
    // 6.72 and from z -9 to -6.48.
    const Vec3 corner = RoleAssetManager::Hero()->Position() + Vec3(-7, 0, -9);
    for (int i = 0; i < 500; ++i) {
        VSBattleManager::CurrentSession()->Reward->CreateRewardObjectAt(RewardInfoType::Coin, 1, 1,
                                                                        corner + Vec3(i % 50, 0, i / 50) * 0.28f);
    }
    // The coins get two seconds to come to rest, so that their creation isn't measured.
    app.Run(2);
    bench.Figure("ms that 500 settled pickups add to a frame", MillisecondsAFrame(app) - withoutPickups, 0.1);
}

}  // namespace tallivar
