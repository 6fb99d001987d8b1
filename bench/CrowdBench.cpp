// Three hundred Sighs press round a hero who can't be hurt and doesn't shoot.
#include <algorithm>
#include <array>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {

BENCH(Crowd) {
    App app(AppOptions::ForGame(Display::None));
    const auto play = [&](std::string_view script) {
        if (const std::string failure = PlayScript(app, script).failure; !failure.empty()) throw std::runtime_error(failure);
    };
    play("begin neva 101 1 calm");
    RoleAssetManager::Hero()->battleObjectManager->OpenAllBodyInvincible();
    RoleAssetManager::Hero()->castProjectileManager->OpenCantAutoAttack();
    play("spawn sigh 300 0 -3 \n run 8s");

    // The quickest of several stretches, since the machine may be busy. Their meshes are made in the late hooks, and count too.
    constexpr int stretches = 20, frames = 30;
    double quickest = 1;
    const int64_t allocationsBefore = AllocationsSoFar();
    for (int stretch = 0; stretch < stretches; ++stretch) {
        std::array<double, framePlaceCount> seconds{};
        app.GetEngine().placeTimes = &seconds;
        for (int frame = 0; frame < frames; ++frame) app.Step();
        app.GetEngine().placeTimes = nullptr;
        double sum = 0;
        for (const Place place : {Place::Step, Place::StepMachines, Place::Frame, Place::Late}) sum += seconds[static_cast<size_t>(place)];
        quickest = std::min(quickest, sum / frames);
    }
    const int64_t allocations = AllocationsSoFar() - allocationsBefore;

    bench.Figure("ms for the ticks, minds and machines of 300 Sighs", quickest * 1000, 0.7);
    bench.Figure("allocations in ten seconds of that", static_cast<double>(allocations), 0);
    bench.TimePlaces(app.GetEngine(), [&] { app.Step(); });
}

}  // namespace tallivar
