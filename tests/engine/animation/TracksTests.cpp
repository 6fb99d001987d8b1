#include "engine/animation/figures/Tracks.h"

#include <gmock/gmock.h>

#include "tests/engine/animation/MotionTest.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

constexpr const char* drill = R"({ "drawing": "skeletons/grudge", "mix": 0, "bones": { "jaw": "body", "body": "" },
  "animations": {
    "nod":  { "length": 1, "turn": { "body": [[0, 0], [1, 100]] }, "events": [[0, "up"], [0.5, "mid"], [1, "down"]] },
    "lean": { "length": 1, "turn": { "body": [[0, 340]] } },
    "gape": { "length": 0.5, "turn": { "jaw": [[0, 30]] }, "events": [[0.25, "yawn"]] } } })";

class TracksTest : public MotionTest {
protected:
    TracksTest() { Start(); }

    void Start() {
        tracks.Reset(skeleton);
        pose.Rest(2);
        tracks.onEvent.Add(&owner, [this](TrackEntry&, const KeyedEvent& event) { trace(event.name); });
        tracks.onComplete.Add(&owner, [this] { trace("complete"); });
        tracks.onEnd.Add(&owner, [this](TrackEntry& entry) { trace("end:" + entry.Animation().name); });
    }

    std::string After(float seconds) {
        tracks.Update(seconds, pose);
        return trace.Take();
    }
    float Body() const { return pose.bones[skeleton->FindBone("body")].turn; }
    float Jaw() const { return pose.bones[skeleton->FindBone("jaw")].turn; }

    AssetRef<Skeleton> skeleton = FromText<Skeleton>(drill, "drill");
    Object owner;
    Tracks tracks;
    Pose pose;
};

TEST_F(TracksTest, ALoopPassedTwiceInAFrameReportsBothRounds) {
    const TrackEntry& entry = *tracks.Play(0, "nod", true);
    EXPECT_EQ(After(0), "up");
    EXPECT_EQ(After(2.25f), "mid down complete up mid down complete up");
    EXPECT_FLOAT_EQ(entry.Time(), 2.25f);
    EXPECT_FLOAT_EQ(Body(), 25);
}

TEST_F(TracksTest, AnEntryKeepsItsLastPoseAndReportsEventsSkippedByAJump) {
    TrackEntry& entry = *tracks.Play(0, "nod", false);
    entry.SetTime(0.75f);
    EXPECT_EQ(After(0), "up mid");
    EXPECT_EQ(After(5), "down complete");
    EXPECT_EQ(After(5), "");
    EXPECT_TRUE(entry.IsComplete() && tracks.Current(0) == &entry);
    EXPECT_FLOAT_EQ(Body(), 100);
}

TEST_F(TracksTest, PlayingBackwardsStopsAtZero) {
    TrackEntry& entry = *tracks.Play(0, "nod", false);
    entry.speed = -1;
    entry.SetTime(entry.PartEnd());
    EXPECT_EQ(After(0.25f), "");
    EXPECT_FLOAT_EQ(Body(), 75);
    After(2);
    EXPECT_EQ(entry.Time(), 0);
}

TEST_F(TracksTest, QueuedEntryStartsAtTheLoopsNextEnd) {
    tracks.Play(0, "gape", true);
    After(0.6f);
    tracks.Queue(0, "nod", false)->end = 0.6f;
    EXPECT_EQ(After(0.5f), "yawn complete end:gape up");
    EXPECT_NEAR(Body(), 10, 1e-3f);
    EXPECT_EQ(Jaw(), 0);
    EXPECT_EQ(After(1), "mid end:nod");
    EXPECT_NEAR(Body(), 60, 1e-3f);
    EXPECT_EQ(tracks.Current(0), nullptr);
}

TEST_F(TracksTest, BlendingTurnsTheShortWayAndTheOldEntryRaisesNoEvents) {
    tracks.SetMix("nod", "lean", 1);
    tracks.Play(0, "nod", false)->speed = 0;
    After(0);
    tracks.Play(0, "lean", false);
    tracks.SetMix("nod", "lean", 0);
    EXPECT_EQ(After(0.5f), "end:nod");
    EXPECT_FLOAT_EQ(Body(), -10);
}

TEST_F(TracksTest, ClearingLeavesThePoseAndTheEmptyAnimationRests) {
    const LogTrace log;
    tracks.Play(0, "lean", true);
    tracks.Play(1, "gape", true);
    After(0);
    tracks.Play(0, "", false);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(tracks.Play(1, "sneeze", false), nullptr);
    EXPECT_EQ(After(0), "end:lean");
    EXPECT_EQ(Vec2(Body(), Jaw()), Vec2(340, 30));
    tracks.PlayEmpty(0, 0);
    After(0);
    EXPECT_EQ(Vec2(Body(), Jaw()), Vec2(0, 30));
    EXPECT_THAT(log.warnings, testing::ElementsAre("drill has no animation \"sneeze\""));
}

TEST_F(TracksTest, ListenersMayDoAnything) {
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { tracks.Play(0, "gape", false), tracks.Update(0, pose); }, "up end:nod yawn complete"},
        {[&] { tracks.ClearAll(); }, "up end:nod"},
        {[&] { tracks.Play(9, "lean", false); }, "up mid down complete complete"},
        {[&] { tracks.Reset(skeleton = FromText<Skeleton>(drill)); }, ""},
    };
    for (const auto& [answer, expected] : cases) {
        Start();
        tracks.Play(0, "nod", false)->onEvent.Add(&owner, [&](TrackEntry&, const KeyedEvent& event) {
            if (event.name == "up") answer();
        });
        tracks.Update(1, pose);
        EXPECT_EQ(After(1), expected);
    }
}

TEST_F(TracksTest, AListenerMayAnswerEveryEndWithAPlay) {
    tracks.onEnd.Add(&owner, [&] { tracks.Play(0, "lean", false); });
    tracks.Play(0, "lean", false);
    tracks.Play(0, "lean", false);
    for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(After(0.1f), "end:lean end:lean");
}

TEST_F(TracksTest, APartOfAnAnimationLoopsByItself) {
    tracks.Play(0, "nod", true)->SetPart(0.25f, 0.75f);
    EXPECT_EQ(After(0.625f), "mid complete");
    EXPECT_FLOAT_EQ(Body(), 37.5f);
}

}  // namespace
}  // namespace tallivar
