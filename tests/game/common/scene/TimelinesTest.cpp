#include "game/common/Timelines.h"

#include <gtest/gtest.h>

#include "engine/animation/figures/Figure.h"
#include "engine/assets/Assets.h"
#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/timeline/Director.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

TEST(Timelines, TracksAreBoundThroughNestedTimelinesEvenInACircle) {
    const ContentRoot content{{"timelines/Toll.json", R"({ "tracks": [{ "name": "Hero" },
        { "name": "Inner", "clips": [{ "is": "ControlClip", "duration": 1, "source": "other" }] }] })"}};
    Engine engine;
    The<Assets>().AddRoot(content.Path());
    Director& outer = SceneObject::Make("Outer").Add<Director>();
    Director& inner = SceneObject::Make("Inner").Add<Director>();
    outer.timeline = inner.timeline = The<Assets>().Load<Timeline>("Toll");
    outer.SetReference("other", &inner.GetObject());
    inner.SetReference("other", &outer.GetObject());
    SceneObject& neva = SceneObject::Make("Neva");

    BindTracksByNameRecursive(outer, {{"Hero", neva}, {"Nobody", neva}});
    BindTracksByNameRecursive(outer, {{"Hero", nullptr}});
    EXPECT_EQ(inner.Binding("Hero"), &neva);
    EXPECT_EQ(outer.Binding("Nobody"), nullptr);
    BindTracksByNameRecursive(outer, "Hero", nullptr);
    EXPECT_EQ(inner.Binding("Hero"), nullptr);
}

TEST(Timelines, ARewoundAnimationCompletesOnceMore) {
    Engine engine;
    Figure& figure = SceneObject::Make("Neva").Add<Figure>();
    figure.skeleton = The<Assets>().Load<Skeleton>("neva");
    figure.Initialise();
    int completions = 0;
    figure.GetTracks().onComplete.Add(&figure, [&] { ++completions; });
    RewindAnimation(figure);

    figure.SetAnimation("hurt");
    engine.Run(2);
    RewindAnimation(figure);
    EXPECT_EQ(completions, 1);
    engine.Run(2);
    EXPECT_EQ(completions, 2);
}

}  // namespace
}  // namespace tallivar
