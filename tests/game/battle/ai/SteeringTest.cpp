/*
 * Checks steering behaviours by where they take a vehicle. Stage builds a small scene from JSON
 * text, with the mover and its targets as siblings, and returns the object that steers. A test
 * then lets time pass and compares the place, the chain of goals or the forces. Targets are given
 * as relative paths such as "../Goal", so each copy of the scene refers to its own objects.
 */
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/scene/Copy.h"
#include "game/battle/ai/steering/Steering.h"
#include "tests/game/battle/ai/MindTest.h"

namespace tallivar {
namespace {

// A vehicle at the origin, a target at (10, 0, 0) that is also a vehicle, and three more points.
class Vehicles : public ActionTest {
protected:
    Vehicles() { Begin(); }

    SceneObject& Stage(std::string_view steering, std::string_view vehicle = R"("LocomotionController": { "maxSpeed": 5 })") {
        const std::string text = R"({ "children": [ { "name": "Goal", "position": [10, 0, 0], "Vechile": { "maxSpeed": 5 } },
            { "name": "A", "position": [0, 0, 4] }, { "name": "B", "position": [4, 0, 4] }, { "name": "Rock", "position": [5, 0, 0.5] },
            { "name": "Mover", )" +
                                 std::string(vehicle) + ", " + std::string(steering) + " } ] }";
        // The number gives each stage its own template name, so a further call in the same test
        // doesn't ask for one that is already loaded. The folder lives until the function returns,
        // which is why loading and copying happen here.
        const ContentRoot folder({{"templates/test_stage" + std::to_string(++stages_) + ".json", text}});
        The<Assets>().AddRoot(folder.Path());
        return Copy(The<Assets>().Load<Template>("test_stage" + std::to_string(stages_))->Root()).NeedInChildren<Steering>().GetObject();
    }

private:
    int stages_ = 0;
};

TEST_F(Vehicles, MoveAsTheirSteeringBehaviourRequires) {
    const struct {
        const char* steering;
        float seconds;
        // With a keepDis of 6, a vehicle fleeing from A at z 4 comes to rest at z -2, since 4 + 2
        // = 6. For interception the aim is (10, 0, 5), 11.18 away, so 0.2 s at speed 5 lead to
        // (0.89, 0, 0.45).
        Vec3 place;
        float within;
    } rows[] = {
        {R"("SteeringForSeek": { "target": "../Goal", "weight": 0.5 })", 4, {9, 0, 0}, 0.1f},
        {R"("SteeringForArrival": { "target": "../Goal" })", 6, {9, 0, 0}, 0.1f},
        {R"("SteeringForArrivalCurve": { "target": "../Goal", "barrierTarget": "../Rock" })", 8, {10, 0, 0}, 1.01f},
        {R"("SteeringForFlee": { "target": "../A", "keepDis": 6 })", 2, {0, 0, -2}, 0.1f},
        {R"("SteeringForDisperse": { "targetList": [".", "../A", "../Goal"], "keepDis": 6 })", 2, {0, 0, -2}, 0.1f},
        {R"("SteeringForEvade": { "target": "../A" })", 1, {0, 0, 0}, 0},
        {R"("SteeringForEvade": { "target": "../A", "keepDis": 6 })", 2, {0, 0, -2}, 0.1f},
        // The vehicle aims for a point 5 m in front of the target.
        {R"("SteeringForIntercept": { "target": "../Goal" })", 0.2f, {0.89f, 0, 0.45f}, 0.15f},
        {R"("SteeringForFollowPath": { "pathPoints": ["../A", "../B"] })", 4, {4, 0, 4}, 1.01f},
        {R"("SteeringForWander": { "circlePoint": "../Goal", "circleRadius": 2 })", 5, {10, 0, 0}, 3.1f},
        {R"("SteeringForRandom": { "target": "../Goal", "size": [2, 2], "speed": 0.5 })", 3, {10, 0, 0}, 3},
    };
    for (const auto& row : rows) {
        const SceneObject& mover = Stage(row.steering);
        Pass(row.seconds);
        EXPECT_LE(glm::distance(mover.Position(), row.place), row.within) << row.steering;
    }
}

TEST_F(Vehicles, WalkAPingPongPathThereAndBack) {
    const SceneObject& mover = Stage(R"("SteeringForFollowPath": { "pathPoints": ["../A", "../B", "../Goal"], "mode": "PingPong" })");
    std::vector<std::string> goals;
    for (int frame = 0; frame < 900 && goals.size() < 6; ++frame) {
        Frames(1);
        const Ref<SceneObject>& goal = mover.Need<Steering>().target;
        // A goal that stays the same over many frames is noted once, so the six entries stand for
        // five changes of goal, including the turn at the far end.
        if (goal && (goals.empty() || goals.back() != goal->Name())) goals.push_back(goal->Name());
    }
    EXPECT_THAT(goals, testing::ElementsAre("A", "B", "Goal", "B", "A", "B"));
}

TEST_F(Vehicles, LimitTheirForceAndTurnTheLookAxisOfFlatObjects) {
    const SceneObject& heavy = Stage(R"("SteeringForSeek": { "target": "../Goal", "speed": 250 })", R"("Vechile": { "mass": 2 })");
    const SceneObject& flat =
        Stage(R"("SteeringForSeek": { "target": "../A", "weight": 0.2 })", R"("PanelmotionController": { "vectorType": "LockY" })");
    Frames(4);
    // The wanted speed of 250 asks for more than the vehicle may use, so the force is cut to 50.
    EXPECT_FLOAT_EQ(glm::length(heavy.Need<Vechile>().finalForce), 50);
    EXPECT_NEAR(flat.Right().z, 1, 0.01f);
    EXPECT_NEAR(flat.Need<PanelmotionController>().LookVector().z, 1, 0.01f);
}

}  // namespace
}  // namespace tallivar
