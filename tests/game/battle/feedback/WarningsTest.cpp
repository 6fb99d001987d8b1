/*
 * Checks the signs that mark where an attack will land: circles, lanes and sectors. Each sign
 * fills during its life and then goes, and the sector also calls back when it completes. The tests
 * keep signs in Loans, which turn empty when a sign ends, and search the scenes to be sure that
 * none is left.
 */
#include "engine/core/scene/Scenes.h"
#include "engine/render/effects/GroundSign.h"
#include "game/battle/feedback/AttackSignRangeShowManager.h"
#include "game/presentation/signs/SectorMeshDrawer.h"
#include "tests/game/battle/feedback/FeedbackTest.h"
#include "tests/support/Near.h"

namespace tallivar {
namespace {

class Warnings : public FeedbackTest {
protected:
    // The sector has to stay last, because a test takes it with back(), and it is the only one
    // that counts completions.
    std::vector<Loan<RangeSign>> ShowEachShape(float life) {
        return {signs.ShowSignCircle(place, 2, life), signs.ShowSignLine(place, 6, 2, life, {}),
                SectorMeshDrawer::CreateAtWorldPosition(place, {1, 0, 0}, 5, 60, life, [this] { ++completions; })};
    }

    AttackSignRangeShowManager& signs = *Effects().signRangeShow;
    const Vec3 place{200, 0, 3};
    int completions = 0;
};

TEST_F(Warnings, FillStopDuringAPauseAndEnd) {
    const auto shown = ShowEachShape(1);
    app.Run(0.5);
    Play("open UI_Win_Option");
    // The pause is five times as long as the signs live. Then 0.5 s + 0.55 s of play exceed their
    // life of 1 s.
    app.Run(5);
    for (const Loan<RangeSign>& sign : shown) {
        ASSERT_TRUE(sign);
        EXPECT_NEAR(sign->Sign().fill, 0.5, 0.05);
        EXPECT_THAT(sign->GetObject().Position(), LiesAt(place));
    }
    Play("close UI_Win_Option");
    app.Run(0.55);
    EXPECT_TRUE(Scenes::FindAll<RangeSign>().empty());
    EXPECT_EQ(completions, 1);
}

TEST_F(Warnings, ALaneIsFullAtItsFillTimeAndHidingItDoesNotShortenTheNext) {
    RangeSignLine* lane = signs.ShowSignLine(place, 6, 2, 1, {});
    lane->fillTime = 0.25f;
    app.Run(0.3);
    EXPECT_EQ(lane->Sign().fill, 1);

    signs.HideSign(lane);
    const Loan<RangeSignLine> next = signs.ShowSignLine(place, 6, 2, 2, {});
    // The test is of use only if the hidden lane is handed out again. Neither its fillTime of 0.25
    // nor its old end after 1 s may carry over: the new lane lives 2 s and is half full after 1 s.
    ASSERT_EQ(next, lane);
    app.Run(1);
    ASSERT_TRUE(next);
    EXPECT_NEAR(next->Sign().fill, 0.5, 0.02);
}

TEST_F(Warnings, ASectorEndsWithItsParentWithoutACallback) {
    const Loan<RangeSign> sector = ShowEachShape(0.1f).back();
    SceneObject& carrier = SceneObject::Make("Carrier");
    sector->GetObject().SetParent(&carrier);
    carrier.SetActive(false);
    // This is twice the sector's life, so a completion that was still pending would have been
    // counted.
    app.Run(0.2);
    EXPECT_FALSE(sector);
    EXPECT_EQ(completions, 0);
}

TEST_F(Warnings, OfLargeCreaturesShareOneEdgeOnlyIfTheyCoverTheSameStones) {
    const auto edgesOf = [&](Vec3 otherPlace, Vec3 otherWay) {
        SectorMeshDrawer::CreateAtWorldPosition(place, {1, 0, 0}, 4.5f, 100, 0.2f);
        SectorMeshDrawer::CreateAtWorldPosition(otherPlace, otherWay, 4.5f, 100, 0.2f);
        app.Run(0.1);
        const auto edges = std::ranges::count_if(Scenes::FindAll<GroundSign>(), [](const GroundSign* sign) {
            return sign->rimOf && !sign->stains && sign->IsActiveAndEnabled();
        });
        // Lets both sectors run out, so that the next call counts only its own edges.
        app.Run(0.2);
        return edges;
    };
    EXPECT_EQ(edgesOf(place + Vec3(0, 0, 0.3f), {1, 0, 0}), 1) << "side by side";
    EXPECT_EQ(edgesOf(place + Vec3(4.5f, 0, 0), {-1, 0, 0}), 2) << "from both sides";
}

TEST_F(Warnings, AreRemovedWhenTheRunIsLeft) {
    // With a life of 1000 s, only leaving the run can remove the signs in time.
    ShowEachShape(1000);
    const Task<> leaving = VSBattleManager::instance()->ReturnToBase();
    ASSERT_TRUE(RunUntil([] { return Scenes::MainName() == "Base"; }, 30));
    EXPECT_TRUE(Scenes::FindAll<RangeSign>().empty());
    EXPECT_EQ(completions, 0);
}

}  // namespace
}  // namespace tallivar
