/*
 * Finds out what feedback on hits adds to a frame with 300 creatures. The frame with hits plays
 * effects, raises damage numbers and shows health bars, and then calls the plain frame, so that
 * the difference of the two is the feedback alone. Both are timed first and then run again for a
 * count of allocations, where the plain count is subtracted.
 */
#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/assets/Template.h"
#include "engine/render/stage/StagePainter.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/battle/hit/damage/NumType.h"
#include "game/presentation/effects/FXManager.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {

// The creatures belong to no controller and stand still, and the hero doesn't shoot, so that the two frames differ only in their feedback.
BENCH(Feedback) {
    App app(AppOptions::ForGame(Display::None));
    PlayScript(app, "begin neva 101 1 calm");
    RoleAssetManager::Hero()->castProjectileManager->OpenCantAutoAttack();
    std::vector<CharacterTotalController*> creatures;
    for (int i = 0; i < 300; ++i) {
        SceneObject& sigh = *CopyTemplate("sigh");
        // A grid of 20 columns and 15 rows, 0.9 apart. Creature 0 stands at x -8.5 and z 4,
        // creature 299 in column 19 and row 14, at x 8.6 and z -8.6. The row needs the
        // whole-number division.
        sigh.SetPosition({i % 20 * 0.9f - 8.5f, 0, 4 - i / 20 * 0.9f});
        creatures.push_back(&sigh.Need<CharacterTotalController>());
    }

    TallivarEffectManager& effects = *TallivarEffectManager::instance();
    const auto plainFrame = [&] {
        app.Step();
        The<StagePainter>().Paint();
        The<InterfacePainting>().Write();
    };
    size_t next = 0;
    const auto frameWithHits = [&] {
        for (int hit = 0; hit < 5; ++hit) {
            // Steps of seven scatter the hits over the grid: 0, 7, 14, 21, 28. Since 7 and 300
            // have no common divisor, 300 hits in a row reach each creature once before any gets a
            // second.
            const CharacterTotalController* target = creatures[next++ * 7 % creatures.size()];
            FXManager::Play("hit_grief", target->Position());
            NumberShowManager::EnqueueDamage().Raise(target, target->Position(), -123, NumType::damage);
        }
        for (CharacterTotalController* creature : creatures) effects.HPShow(creature, nullptr);
        plainFrame();
    };

    bench.Time("a frame with 300 creatures", plainFrame);
    bench.Time("the same with five hits, 100 numbers and 300 bars", frameWithHits);

    // The run's clock and the weather allocate now and then, with or without feedback.
    const auto allocationsOf = [](const Bench::Work& frame) {
        const int64_t before = AllocationsSoFar();
        for (int i = 0; i < 600; ++i) frame();
        return static_cast<double>(AllocationsSoFar() - before) / 600;
    };
    const double withHits = allocationsOf(frameWithHits);
    // An average over 600 frames: the limit of 0.1 leaves room for 60 allocations in all of them.
    bench.Figure("allocations that the feedback adds to a frame", withHits - allocationsOf(plainFrame), 0.1);
}

}  // namespace tallivar
