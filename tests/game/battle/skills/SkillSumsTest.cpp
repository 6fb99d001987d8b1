// Tests calculations of skills.
#include <gmock/gmock.h>

#include "engine/app/App.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/skills/abilities/throws/AimTarget.h"
#include "game/battle/skills/entities/pools/PoisonPoolMetaballSource.h"
#include "game/battle/skills/entities/pools/PoolSurface.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

// An expected -1 means that nobody is selected. The last two cases depend on the order: once the
// second candidate has displaced the first by being weaker, the final one can't win by weakness,
// although its 10 is the lowest. In the last case this holds even after a nearer candidate has
// taken over.
TEST(Aiming, SelectsTheNearestAndAtEqualDistanceTheWeaker) {
    const struct {
        const char* name;
        std::vector<AimCandidate> candidates;
        int expected;
    } cases[] = {{"nobody", {}, -1},
                 {"too far", {{10000, 5, 5}}, -1},
                 {"nearer, though stronger", {{9, 1, 1}, {4, 50, 50}}, 1},
                 {"weaker comes second", {{4, 50, 50, true}, {4, 10, 50, false}}, 1},
                 {"weaker comes first", {{4, 10, 50, false}, {4, 50, 50, true}}, 0},
                 {"one that faces away isn't displaced", {{4, 50, 50, true}, {4, 40, 50, true}, {4, 10, 50, false}}, 1},
                 {"the rank outlasts a nearer one", {{9, 50, 50, true}, {9, 40, 50, true}, {4, 50, 50, true}, {4, 10, 50, false}}, 2}};
    for (const auto& each : cases) EXPECT_EQ(SelectEnemy(each.candidates), each.expected) << each.name;
}

class Metaballs : public RunTest {
protected:
    Metaballs() { Begin(); }

    // Replaces the pools of the previous call with a row along x, then runs one step so that the
    // surface gathers their balls.
    std::span<const Vec4> Lay(int count, float apart) {
        for (const Ref<SceneObject>& pool : std::exchange(pools_, {})) DestroyNow(pool);
        for (int index = 0; index < count; ++index) {
            pools_.emplace_back(SceneObject::Make("Pool"))->SetPosition({index * apart, 0, 0});
            pools_.back()->Add<PoisonPoolMetaballSource>();
        }
        app.Step();
        return Balls();
    }
    static std::span<const Vec4> Balls() { return PoolSurface::instance()->Metaballs(); }

private:
    std::vector<Ref<SceneObject>> pools_;
};

TEST_F(Metaballs, MergeAndLoseDetailInACrowd) {
    // A pool has 5 balls while the total stays within 64. Twelve pools give 60, but thirteen would
    // give 65 and fall to 2 each, which is 26; forty get 1 each, and seventy are cut off at 64.
    // Two pools only 0.2 apart merge into one.
    const struct {
        int pools;
        float apart;
        size_t balls;
    } cases[] = {{2, 0.2f, 5}, {2, 0.3f, 10}, {12, 1, 60}, {13, 1, 26}, {32, 1, 64}, {40, 1, 40}, {70, 1, 64}, {0, 1, 0}};
    for (const auto& each : cases) EXPECT_EQ(Lay(each.pools, each.apart).size(), each.balls) << each.pools;
}

TEST_F(Metaballs, ShrinkOverTimeButNotDuringAPause) {
    const float radius = Lay(1, 0)[0].z;
    VSBattleManager::instance()->Pause("test", true);
    app.Run(5);
    VSBattleManager::instance()->Pause("test", false);
    // Half the radius is left after about 3.775 seconds, counting the step that Lay has run. The 5
    // paused seconds mustn't count.
    app.Run(3.55 + 0.225 - 1 / 60.0);
    EXPECT_NEAR(Balls()[0].z / radius, 0.5f, 0.06f);
    app.Run(0.25);
    EXPECT_TRUE(Balls().empty());
}

}  // namespace
}  // namespace tallivar
