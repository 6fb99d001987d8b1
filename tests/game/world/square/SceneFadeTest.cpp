#include "game/world/rooms/SceneFade.h"

#include <gtest/gtest.h>

#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {
namespace {

TEST(SceneFade, ObjectsComeInTurnsAndLeaveTheWayTheyCame) {
    Engine engine;
    SceneObject& set = Scenes::Adopt(ReadTree(Json::Parse(R"({ "name": "Set",
        "SceneFadePos": { "transArr": ["Crate", "Barrel"], "posOffset": [0, 5, 0],
                          "totalDelay": 0.1, "isFixedTime": true, "isTurnPlay": true, "tweenTime": 0.1 },
        "children": [{ "name": "Crate", "position": [0, 1, 0] }, { "name": "Barrel" }] })")));
    const auto heights = [&] { return Vec2(set.ChildAt(0).Position().y, set.ChildAt(1).Position().y); };
    SceneFadeBase& fade = *set.Get<SceneFadeBase>();

    EXPECT_FLOAT_EQ(fade.Play(), 0.7f);
    EXPECT_EQ(heights(), Vec2(6, 5));
    engine.Run(0.6);
    EXPECT_EQ(heights(), Vec2(1, 5));
    engine.Run(0.3);
    EXPECT_EQ(heights(), Vec2(1, 0));

    fade.isTurnPlay = false;
    EXPECT_FLOAT_EQ(fade.Play(false), 0.4f);
    engine.Run(0.6);
    EXPECT_EQ(heights(), Vec2(6, 5));
}

}  // namespace
}  // namespace tallivar
