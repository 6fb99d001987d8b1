/*
 * Times a frame in which 300 creatures carry two buffs each and a few of these are added again.
 * All buffs are put on before the clock starts, and the frame lambda then renews five of them and
 * updates each carrier. The same lambda serves the timing and the count of allocations, and its
 * turn counter runs on between the two.
 */
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {

BENCH(Buffs) {
    constexpr int slowed = 2, inFlight = 201;
    Engine engine;
    std::vector<BuffManager*> carriers;
    for (int i = 0; i < 300; ++i) {
        BuffManager& buffs = *CopyTemplate("sigh")->Need<CharacterTotalController>().buffManager;
        for (const int id : {slowed, inFlight}) buffs.AddBuff(id, nullptr);
        carriers.push_back(&buffs);
    }

    // Each buff's turn comes every two seconds; the clocks run at half speed, so that none ends.
    size_t turn = 0;
    const auto frame = [&] {
        // Two turns in a row go to one carrier: turn 0 renews buff 201 of carrier 0, turn 1 its
        // buff 2, turn 2 goes on to carrier 1. The 600 buffs take 120 frames at five a frame.
        for (int i = 0; i < 5; ++i, ++turn) carriers[turn / 2 % carriers.size()]->AddBuff(turn % 2 ? slowed : inFlight, nullptr);
        for (BuffManager* buffs : carriers) buffs->UpdateAction(0.5f / 60);
    };
    bench.Time("300 creatures with two buffs each, five of them renewed (100 µs are allowed)", frame);

    // 240 frames renew each buff twice.
    const int64_t before = AllocationsSoFar();
    for (int i = 0; i < 240; ++i) frame();
    bench.Figure("allocations in 240 such frames", static_cast<double>(AllocationsSoFar() - before), 0);
}

}  // namespace tallivar
