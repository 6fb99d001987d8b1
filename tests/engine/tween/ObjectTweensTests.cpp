/*
 * Plays tweens on scene objects, named component fields and materials, then reads the objects back
 * to see how far each tween has come. Signboard gives the field test three kinds of value to
 * tween, and gives the await test a component that can run a routine. Each test makes its Engine
 * before it makes objects or tweens, and moves time on only through Run or Step.
 */
#include "engine/tween/ObjectTweens.h"

#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/materials/Material.h"
#include "engine/tween/MaterialTweens.h"

namespace tallivar {
namespace {

class Signboard : public Component {
public:
    static void Describe(Fields<Signboard>& f) {
        f("count", &Signboard::count);
        f("paint", &Signboard::paint);
        f("words", &Signboard::words);
    }

    int count = 0;
    Colour paint;
    std::string words;
};
REGISTER(Signboard);

TEST(ObjectTweens, PunchAndShakeEndExactlyWhereTheyBegan) {
    for (const Jolted what : {Jolted::Position, Jolted::Angles, Jolted::Scale}) {
        for (const bool shakes : {false, true}) {
            Engine engine;
            SceneObject& card = SceneObject::Make("Card");
            // Numbers such as 0.1 and 3.3 have no exact binary form, so a jolt that merely took
            // its last offset away again could miss the first matrix by a rounding error, and the
            // comparison at the end is exact.
            card.SetLocalPosition({0.1f, 0.7f, 3.3f});
            card.SetLocalAngles({10, 20, 33});
            const Mat4 before = card.Matrix();
            shakes ? Shake(card, what, Vec3(2), 0.31f) : Punch(card, what, Vec3(2), 0.31f);
            engine.Run(0.1);
            EXPECT_NE(card.Matrix(), before);
            engine.Run(0.3);
            EXPECT_EQ(card.Matrix(), before);
        }
    }
}

TEST(ObjectTweens, TurnGoesThroughTheFullAngle) {
    Engine engine;
    SceneObject& wheel = SceneObject::Make("Wheel");
    Turn(wheel, {0, 0, 720}, 0.8f).Ease(Ease::Linear);
    engine.Run(0.5);
    // After 0.5 of 0.8 seconds the wheel has turned 450 degrees, which reads as 90. A turn by the
    // shortest way would see no difference between 0 and 720 and stay put.
    EXPECT_NEAR(wheel.LocalAngles().z, 90, 0.01f);
}

TEST(ObjectTweens, FieldsAreFoundByName) {
    Engine engine;
    auto& sign = SceneObject::Make("Sign").Add<Signboard>();
    TweenField(sign, "count", 9, 0.2f);
    TweenField(sign, "paint.a", 0, 0.2f);
    TweenField(sign, "words", "open", 0.2f);
    EXPECT_FALSE(TweenField(sign, "colour", 0, 1));
    engine.Step(0.1);
    // Half the time under the default ease is 1 - 0.5 * 0.5 = 0.75 of the way: 6.75 rounds to 7,
    // alpha falls from 1 to 0.25, and three of four letters are there.
    EXPECT_EQ(sign.count, 7);
    EXPECT_NEAR(sign.paint.a, 0.25f, 1e-5f);
    EXPECT_EQ(sign.words, "ope");
}

TEST(ObjectTweens, AMaterialsValueIsInterpolated) {
    Engine engine;
    Material glow;
    glow.Set("_LightIntensity", Vec4(1, 0, 0, 0));
    TweenMaterial(glow, "_LightIntensity", 5, 0.2f);
    engine.Step(0.1);
    EXPECT_FLOAT_EQ(glow.Value("_LightIntensity").vector.x, 4);
}

Routine ArriveAndLeave(SceneObject& ferry) {
    co_await Move(ferry, {4, 0}, 0.2f);
    ferry.SetName("Arrived");
    co_await Move(ferry, {0, 0}, 0.2f);
}

TEST(ObjectTweens, CanBeAwaitedAndEndWithTheirObject) {
    Engine engine;
    SceneObject& ferry = SceneObject::Make("Ferry");
    ferry.Add<Signboard>().Start(ArriveAndLeave(ferry));
    engine.Run(0.15);
    EXPECT_EQ(ferry.Name(), "Ferry");
    engine.Run(0.1);
    EXPECT_EQ(ferry.Name(), "Arrived");

    // The routine is still waiting for its second Move at this point, so the object goes with both
    // a routine and a tween under way.
    const Tween growing = Scale(ferry, Vec3(2), 1);
    Destroy(ferry);
    engine.Run(0.1);
    EXPECT_FALSE(growing);
}

}  // namespace
}  // namespace tallivar
