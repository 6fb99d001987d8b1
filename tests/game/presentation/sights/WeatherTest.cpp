/*
 * Checks the weather from the sliders of its panel down to single streaks of wind. The panel test
 * follows slider values into particle rates and into the shared wind acceleration, which the next
 * test lets act on a particle. The path tests give a WindForm its data and count the points it
 * makes. The last test runs whole weather templates and makes sure that they leave the game's
 * random numbers alone.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Random.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/Particles.h"
#include "engine/render/effects/WindZone.h"
#include "engine/ui/controls/Slider.h"
#include "game/presentation/weather/WeatherControllers.h"
#include "game/presentation/weather/WindSpawner.h"
#include "tests/game/presentation/sights/SightsTest.h"
#include "tests/support/TestScreens.h"

namespace tallivar {
namespace {

using Weather = SightsTest;

TEST_F(Weather, ThePanelDrivesRainMistAndWind) {
    SceneObject& panel = Make(R"({
        "WeatherController": { "rain": "Rain", "mist": "Mist", "wind": "Wind", "rainController": "Rain", "mistController": "Mist", "windController": "Wind" },
        "children": [
          { "name": "Rain", "Slider": { "value": 0.1 }, "Particles": { "loops": true }, "RainController": { "rain1": ".", "maxEmission": 2 } },
          { "name": "Mist", "Slider": { "value": 1 }, "Particles": { "playsWhenEnabled": false }, "MistController": { "rain2": "." } },
          { "name": "Wind", "Slider": {}, "WindZone": {}, "WindController": {} } ] })");
    app.Step();
    // No slider has been moved yet, so the starting values must reach the controllers by
    // themselves within the first step.
    EXPECT_FLOAT_EQ(panel.Child("Rain")->Need<Particles>().rate, 100);
    EXPECT_TRUE(panel.Child("Mist")->Need<Particles>().IsEmitting());
    // The middle of the slider is calm, and the two sides are not equally strong: 1 pushes by 7 to
    // the right and 0 by only 2.5 to the left.
    for (const auto& [value, push] : {std::pair{1.f, 7.f}, {0.f, -2.5f}, {0.5f, 0.f}}) {
        panel.Child("Wind")->Need<Slider>().changed.Raise(value);
        EXPECT_THAT(WindZone::Acceleration(), LiesAt(Vec3(push, 0, 0)));
    }
}

TEST_F(Weather, ParticlesTakeTheirShareOfTheWind) {
    Make(R"({ "WindZone": {}, "WindController": { "isLeft": true, "force": 4 } })");
    const auto& leaf = Make(R"({ "Particles": { "bursts": [{ "count": 1 }], "life": [9, 9], "windShare": 0.5 } })").Need<Particles>();
    app.Run(1);
    // A force of 4 to the left with a share of 0.5 accelerates the leaf by -2, and half of that
    // times one second squared is -1. Its life of 9 seconds keeps it there to be measured.
    EXPECT_NEAR(leaf.WorldBounds().min.x, -1, 0.05);
}

TEST_F(Weather, PathsHaveAPointForEachStepAndALimit) {
    WindForm& form = SceneObject::Make("Streak").Add<WindForm>();
    struct Case {
        WindType type;
        float steps;
        size_t points;
    };
    // Fifty steps give 50 points, and a circle adds two. The limit of 1000 holds for both kinds,
    // and one and a half steps leave a single point.
    for (const auto& [type, steps, points] : {Case{WindType::Normal, 50, 50},
                                              {WindType::Tortuous, 50, 50},
                                              {WindType::Circle, 50, 52},
                                              {WindType::Normal, 1e6, 1000},
                                              {WindType::Circle, 1e6, 1000},
                                              {WindType::Normal, 1.5, 1}}) {
        form.SetWindInfo({{}, {10, 0, 0}, {5, -2.5, 0}, type, steps * Time::step});
        ASSERT_EQ(form.Path().size(), points);
        // A path of one point stays at its start and does not jump to the target.
        EXPECT_THAT(form.Path().back(), LiesAt(Vec3(points > 1 ? 10 : 0, 0, 0)));
    }

    const auto& spawner = Make(R"({ "WindSpawner": { "limitOverSize": [9, 9, 9] } })").Need<WindSpawner>();
    form.SetWindInfo({{}, {10, 0, 0}, {5, 0, 0}, WindType::Normal, 11 * Time::step});
    form.SetLimitSizePath(spawner);
    // Eleven points from 0 to 10 lie one unit apart. A box of 9 around the origin reaches 4.5, so
    // the path is cut at 5, the first point beyond it.
    EXPECT_THAT(form.Path().back(), LiesAt(Vec3(5, 0, 0)));
}

TEST_F(Weather, AnAnimatedStreakTellsItsMachineWhileItMoves) {
    AddTestScreens();
    SceneObject& streak = Make(R"({ "WindFormAnimator": { "parameterStr": "Move" }, "StateMachine": { "controller": "fighter" } })");
    streak.Need<WindForm>().SetWindInfo({{}, {10, 0, 0}, {5, 0, 0}, WindType::Normal, 0.2f});
    streak.Need<WindForm>().StartMove();
    // The machine is told at once, before any step. The move takes 0.2 seconds, so the parameter
    // is back at 0 after 0.3.
    EXPECT_EQ(streak.Need<StateMachine>().GetFloat("Move"), 1);
    app.Run(0.3);
    EXPECT_EQ(streak.Need<StateMachine>().GetFloat("Move"), 0);
}

TEST_F(Weather, StreaksAreUsedAgainAndNoWeatherTakesTheGamesDice) {
    // This is a copy of the generator's state. If the weather drew even one number from the shared
    // one, the two would give different next values.
    Random untouched = The<Random>();
    CopyTemplate("saltmarket_weather");
    CopyTemplate("glass_arcade_weather");
    const SceneObject& streaks = *CopyTemplate("last_slip_weather")->Child("Streaks");
    app.Run(20);
    // Streaks start again and again in 20 seconds, so a count that stays at 5 or below shows that
    // they are reused.
    EXPECT_THAT(streaks.ChildCount(), testing::AllOf(testing::Ge(3), testing::Le(5)));
    EXPECT_EQ(The<Random>().Next(), untouched.Next());
}

}  // namespace
}  // namespace tallivar
