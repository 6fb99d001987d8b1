/*
 * Plays runs without a display and checks what must hold across them: a limit on loaded texture
 * pages, a haze that belongs to the tide, and weather that leaves the outcome alone.
 */
#include "engine/core/scene/Scenes.h"
#include "engine/core/text/Format.h"
#include "engine/render/gpu/Page.h"
#include "game/presentation/screen/ScreenPasses.h"
#include "tests/game/run/ShortRun.h"

namespace tallivar {
namespace {

using testing::ContainsRegex;
using testing::Each;
using testing::Not;

using AcrossARun = ShortRun;

TEST_F(AcrossARun, AtMostTwelveTexturePagesAreLoaded) {
    // Holds the largest set of page names seen in each of two runs. The second may not need more
    // than the first, which would mean that pages pile up.
    std::vector<std::string> most[2];
    for (std::vector<std::string>& ofRun : most) {
        BeginOn({{plain}, {plain}, {plain}});
        EXPECT_THAT(The<PageStack>().Names(), Each(Not(ContainsRegex("menu|hub"))));
        ASSERT_TRUE(GoOnUntil([&] {
            // The condition is used to sample the pages as the run goes on, before it tells
            // whether the run has ended.
            if (std::vector<std::string> now = The<PageStack>().Names(); now.size() > ofRun.size()) ofRun = std::move(now);
            return IsOnSquare();
        }));
    }
    RecordProperty("pages", testing::PrintToString(most[0]));
    EXPECT_LE(The<PageStack>().MostAtOnce(), 12) << testing::PrintToString(most);
    EXPECT_LE(most[1].size(), most[0].size()) << testing::PrintToString(most);
}

class EachNight : public testing::TestWithParam<int> {};

TEST_P(EachNight, NeedsNoMorePagesThanThat) {
    App app(AppOptions::ForGame(Display::None));
    // Starts a fresh app on the night given by the parameter, so pages of other nights do not
    // count.
    PlayScript(app, Format("begin neva 101 1 night {0} calm\nrun 1s", GetParam()));
    for (const int firstWaveOfRoom : {5, 9}) {
        PlayScript(app, Format("qa \"/setwave {0}\"\nrun 9s", firstWaveOfRoom));
        EXPECT_LE(The<PageStack>().MostAtOnce(), 12) << testing::PrintToString(The<PageStack>().Names());
    }
}
INSTANTIATE_TEST_SUITE_P(, EachNight, testing::Values(1001, 1002, 1003, 1004, 1005, 1006, 3003, 3004, 3005, 3006, 6003, 6004, 6005, 6006));

TEST_F(AcrossARun, TheHazeIsOnlyShownDuringATide) {
    BeginOn({{plain}, {boss}});
    const DesertHeatHaze& haze = *Scenes::Find<DesertHeatHaze>();
    ASSERT_TRUE(GoOnUntil([&] { return haze.IsActive(); }));
    EXPECT_TRUE(Session().Wave->isSurviveTide());
    // Leaves time for the haze to reach its full intensity. The same wait below lets it fade
    // before it is checked.
    app.Run(1.5);
    EXPECT_FLOAT_EQ(haze.settings.intensity, 0.006f);

    ASSERT_TRUE(GoOnUntil([] { return Session().Wave->CurrentWave == 1; }));
    app.Run(1.5);
    EXPECT_FALSE(haze.IsActive());
}

TEST(TheWeather, DoesNotAffectTheOutcomeOfARun) {
    const auto reportAfterFight = [](bool withWeather) {
        // Declared before the app and therefore destroyed after it.
        const LogTrace log;
        App app(AppOptions::ForGame(Display::None));
        PlayScript(app, "begin neva 101 1");
        Ref(Scenes::FindNamed("Weather"))->SetActive(withWeather);
        return PlayScript(app, "pilot average 15s\nreport").output;
    };
    const std::string report = reportAfterFight(true);
    // Two empty reports would be equal too, so the report must first show that shots were
    // recorded.
    EXPECT_THAT(report, testing::HasSubstr("neva_shot"));
    EXPECT_EQ(reportAfterFight(false), report);
}

}  // namespace
}  // namespace tallivar
