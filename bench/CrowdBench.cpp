// Three hundred creatures press round a hero who can't be hurt and doesn't shoot.
#include <algorithm>
#include <array>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

class Crowd {
public:
    Crowd() {
        Play("begin neva 101 1 calm");
        CharacterTotalController& hero = *RoleAssetManager::Hero();
        hero.battleObjectManager->OpenAllBodyInvincible();
        hero.castProjectileManager->OpenCantAutoAttack();
        hero.status->ExpExtraAddRate.SetBaseValue(0);
    }

    void Play(std::string_view script) {
        if (const std::string failure = PlayScript(app_, script).failure; !failure.empty()) throw std::runtime_error(failure);
    }
    // Spawns as many as are missing.
    void Fill(std::string_view creature, int count) {
        for (const auto& enemy : VSBattleManager::CurrentSession()->Total->totalList)
            count -= enemy && !enemy->IsDead() && enemy->ObjectName().starts_with(creature);
        if (count > 0) Play(Format("spawn {0} {1} 0 -3", creature, count));
    }

    // The quickest of several stretches, since the machine may be busy. Their meshes are made in the late hooks, and count too.
    void Measure(
        Bench& bench, std::string_view whom, int allocationsAtMost, const std::function<void()>& beforeEach = [] {}) {
        constexpr int stretches = 20, frames = 30;
        double quickest = 1;
        int64_t allocations = 0;
        for (int stretch = 0; stretch < stretches; ++stretch) {
            beforeEach();
            std::array<double, framePlaceCount> seconds{};
            const int64_t allocationsBefore = AllocationsSoFar();
            app_.GetEngine().placeTimes = &seconds;
            for (int frame = 0; frame < frames; ++frame) app_.Step();
            app_.GetEngine().placeTimes = nullptr;
            allocations += AllocationsSoFar() - allocationsBefore;
            double sum = 0;
            for (const Place place : {Place::Step, Place::StepMachines, Place::Frame, Place::Late})
                sum += seconds[static_cast<size_t>(place)];
            quickest = std::min(quickest, sum / frames);
        }
        bench.Figure(Format("ms for the ticks, minds and machines of {0}", whom), quickest * 1000, 0.7);
        bench.Figure("allocations in ten seconds of that", static_cast<double>(allocations), allocationsAtMost);
        bench.TimePlaces(app_.GetEngine(), [&] { app_.Step(); });
    }

private:
    App app_{AppOptions::ForGame(Display::None)};
};

}  // namespace

BENCH(Crowd) {
    Crowd crowd;
    crowd.Play("spawn sigh 300 0 -3 \n run 20s");
    crowd.Measure(bench, "300 Sighs", 0);
}

// The Grins burst, so there are always new ones. Each lane on the ground allocates twice; if each change of a mind's state did, that would
// make thousands.
BENCH(Minds) {
    Crowd crowd;
    const auto fill = [&] {
        for (const char* creature : {"sigh", "grin", "hearsay", "qualm", "grudge"}) crowd.Fill(creature, 60);
    };
    fill();
    crowd.Play("run 20s");
    crowd.Measure(bench, "300 creatures of five kinds", 600, fill);
}

}  // namespace tallivar
