/*
 * Measures what flying shots and their hits cost, with a plain physics crowd as the yardstick.
 * Barrage builds the scene once. Each of its steps then fires five new shots and advances the
 * engine, while a callback on the shooter counts the hits. The bench warms both crowds up,
 * compares and times their steps, and at the end counts allocations and hits over 100 steps.
 */
#include "bench/PlainCrowd.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

// 300 bodies in 15 rows that stand still, and shots that fly the lanes between the rows for 100 steps and then turn into a body.
class Barrage {
public:
    Barrage() {
        engine.draws = false;
        BattleFlags::Now() = {.isStartBattle = true, .isRunning = true};
        shooter_ = &Put("Player", {0, 0, -20});
        // The callback holds this, so a Barrage has to stay where it was built.
        shooter_->battleObjectManager->onDamageHit.Add(shooter_, [this] { ++hits; });
        for (int i = 0; i < PlainCrowd::size; ++i) Put("Enemy", PlainCrowd::StartOf(i));
        // The targets stand half a unit off the rows, at z -7.5 to 6.5, one at the end of each
        // lane. The rows themselves lie at -7 to 7.
        for (int row = 0; row < rows; ++row) Put("Enemy", {10.5f, 0, row - 7.5f});
    }

    void Step() {
        for (int i = 0; i < 5; ++i) {
            ProjectileBase& shot = *ProjectileLoadManager::CreateAssetProjectileBase("spit", shooter_);
            shot.Init(*shooter_);
            // The lane comes from the running count: shot 1 flies at z -6.5, shot 15 at -7.5. Five
            // shots a step serve all 15 lanes in three steps.
            shot.ComponentManager().InitMoveComponent(
                {.Position = {-10, 0.8f, ++shots_ % rows - 7.5f}, .Direction = {1, 0, 0}, .Speed = 12});
        }
        engine.Step();
    }

    Engine engine;
    int hits = 0;

private:
    static constexpr int rows = 15;

    static CharacterTotalController& Put(std::string_view tag, Vec3 position) {
        const std::string json = R"({ "CharacterStatus": { "statusID": 20101, "attackList": ["Enemy"] },
            "CharacterTotalController": { "entityTags": [")" +
                                 std::string(tag) + R"("] },
            "BattleObjectManager": { "bodyList": [ { "battleTrigger": "." } ] }, "BattleObjectTrigger": {},
            "BeDamagedBattleComponent": {}, "Collider": { "shape": "Capsule", "volume": true, "radius": 0.3, "height": 2.4, "centre": [0, 0.8, 0] } })";
        // The pointer is followed unchecked, so the JSON above must keep its
        // CharacterTotalController.
        auto& body = *Scenes::Adopt(ReadTree(Json::Parse(json))).Get<CharacterTotalController>();
        body.GetObject().SetPosition(position);
        body.status->GetStatusByType(CharacterStatusType::maxHP)->SetBaseValue(1e7f);
        body.status->SetHP(1e7f);
        return body;
    }

    CharacterTotalController* shooter_;
    int shots_ = 0;
};

}  // namespace

BENCH(Hits) {
    PlainCrowd plain;
    Barrage barrage;
    // A shot needs about 100 steps to its target, so after 300 steps as many hit as are fired, and
    // about 500 are in flight.
    for (int i = 0; i < 300; ++i) {
        plain.Step();
        barrage.Step();
    }
    bench.Compare(
        "500 shots among 300 bodies, five hits and five new shots a step", [&] { barrage.Step(); }, "the plain library's step",
        [&] { plain.Step(); }, 0.6);
    bench.TimePlaces(barrage.engine, [&] { barrage.Step(); });

    const int64_t allocations = AllocationsSoFar();
    // The steps before have counted hits too. From zero, 100 steps with five hits each should give
    // 500.
    barrage.hits = 0;
    for (int i = 0; i < 100; ++i) barrage.Step();
    bench.Figure("allocations in 100 steps", AllocationsSoFar() - allocations, 0);
    bench.Figure("hits that are missing of 500", 500 - barrage.hits, 0);
}

}  // namespace tallivar
