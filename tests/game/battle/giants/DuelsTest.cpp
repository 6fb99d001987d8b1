// A player who reacts to the warnings can defeat each boss.

#include "tests/game/battle/giants/CreatureTest.h"

namespace tallivar {
namespace {

class Duels : public CreatureTest, public testing::WithParamInterface<std::string> {
protected:
    // Returns the health that the fight costs.
    float Fight(std::string_view pilot) {
        Begin();
        MakeTough(Hero());
        Hero().status->ExpExtraAddRate.SetBaseValue(0);
        const Loan<Character> boss = Spawn(GetParam(), 5, 0);
        float lost = 0;
        for (int seconds = 0; seconds < 200 && boss && !boss->IsDead(); seconds += 2) {
            const float before = Health();
            Play(Format("pilot {0} 2s", pilot));
            lost += std::max(before - Health(), 0.f);
        }
        EXPECT_TRUE(!boss || boss->IsDead()) << pilot;
        return lost;
    }
};

TEST_P(Duels, CostAGoodPlayerLessThanOneLife) { EXPECT_LT(Fight("good"), 100); }

INSTANTIATE_TEST_SUITE_P(, Duels, testing::Values("unsent_letter", "empty_chair", "last_ferry"),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace tallivar
