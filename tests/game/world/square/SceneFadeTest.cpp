/*
 * Reads small sets with fade components from JSON, plays the fades and compares where the objects
 * stand before, during and after. Play puts the objects at their starting values at once and
 * returns the length of the whole fade; engine.Run then moves them on. The fades are reached
 * through SceneFadeBase, so position, alpha and blend are played in the same way.
 */
#include "game/spare/world/rooms/SceneFade.h"

#include <gtest/gtest.h>

#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/drawing/Group.h"

namespace tallivar {
namespace {

TEST(SceneFade, ObjectsAppearInTurnAndLeaveInTheOppositeDirection) {
    Engine engine;
    SceneObject& set = Scenes::Adopt(ReadTree(Json::Parse(R"({ "name": "Set",
        "SceneFadePos": { "transArr": ["Crate", "Barrel"], "posOffset": [0, 5, 0],
                          "totalDelay": 0.1, "isFixedTime": true, "isTurnPlay": true, "tweenTime": 0.1 },
        "children": [{ "name": "Crate", "position": [0, 1, 0] }, { "name": "Barrel" }] })")));
    const auto heights = [&] { return Vec2(set.ChildAt(0).Position().y, set.ChildAt(1).Position().y); };
    SceneFadeBase& fade = *set.Get<SceneFadeBase>();

    EXPECT_FLOAT_EQ(fade.Play(), 0.7f);
    // Each object starts at its own height plus the offset of 5: the crate at 1 + 5, the barrel at
    // 0 + 5.
    EXPECT_EQ(heights(), Vec2(6, 5));
    engine.Run(0.6);
    // The crate is home while the barrel still waits for its turn. After 0.9 seconds in all, more
    // than the 0.7 promised, both are home.
    EXPECT_EQ(heights(), Vec2(1, 5));
    engine.Run(0.3);
    EXPECT_EQ(heights(), Vec2(1, 0));

    fade.isTurnPlay = false;
    // Without turns both move together, so the fade is shorter, and played backwards it ends at
    // the raised heights.
    EXPECT_FLOAT_EQ(fade.Play(false), 0.4f);
    engine.Run(0.6);
    EXPECT_EQ(heights(), Vec2(6, 5));
}

TEST(SceneFade, RotationAndAlphaAreAnimatedToo) {
    Engine engine;
    SceneObject& sign = Scenes::Adopt(ReadTree(Json::Parse(R"({ "name": "Sign", "Group": {},
        "SceneFadeAlpha": { "transArr": ["."], "fromAlpha": 0.2, "tarAlpha": 0.8, "isFixedTime": true, "interval": 0, "tweenTime": 0.1 },
        "SceneFadeBlend": { "transArr": ["."], "rotateOffset": [0, 90, 0], "isFixedTime": true, "interval": 0, "tweenTime": 0.1 } })")));
    // Alpha and angle travel in one Vec2, so a single matcher checks that both fades ran side by
    // side on the same object.
    const auto look = [&] { return Vec2(sign.Need<Group>().Alpha(), sign.LocalAngles().y); };
    const auto isNear = [](Vec2 expected) { return testing::Truly([=](Vec2 seen) { return glm::distance(seen, expected) < 0.01f; }); };
    for (SceneFadeBase* fade : sign.GetAll<SceneFadeBase>()) fade->Play();
    EXPECT_THAT(look(), isNear({0.2f, 90}));
    engine.Run(0.3);
    EXPECT_THAT(look(), isNear({0.8f, 0}));
}

}  // namespace
}  // namespace tallivar
