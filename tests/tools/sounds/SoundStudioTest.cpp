#include "tools/sounds/SoundStudio.h"

#include <gmock/gmock.h>

#include <cmath>
#include <numbers>
#include <sstream>

#include "tools/sounds/Judge.h"
#include "tools/sounds/Tune.h"
#include "tools/sounds/Workbench.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

TEST(SoundStudio, EveryBakedSoundKeepsTheRules) {
    std::ostringstream report;
    EXPECT_TRUE(SoundStudio().Check(report)) << report.str();
}

TEST(SoundStudio, EveryTakeIsKnownToTheGame) {
    const SoundStudio studio;
    const std::string settings = ReadWholeFile(studio.content / "settings/AudioSystemSetting.json");
    for (const Recipe& recipe : Recipe::ReadAll(studio.content))
        for (int take = 0; take < recipe.takes; ++take) EXPECT_NE(settings.find(recipe.FileOf(take)), std::string::npos) << recipe.id;
}

TEST(SoundStudio, TheSameRecipeGivesTheSameBytesAndItsTakesDiffer) {
    const Workbench bench;
    const SoundStudio built, again{.baked = bench.PathOf("sounds")};
    again.Bake(Recipe::Read(again.content / "sounds/StepStone.sco"));
    EXPECT_TRUE(ReadWholeFile(again.baked / "StepStone_2.ogg") == ReadWholeFile(built.baked / "StepStone_2.ogg"));
    EXPECT_FALSE(ReadWholeFile(again.baked / "StepStone_2.ogg") == ReadWholeFile(again.baked / "StepStone_3.ogg"));
}

// A tone that dies away by 80 dB in `ring` seconds, as loud as the interface.
Samples Knock(double seconds, double ring, double delay = 0, double hertz = 600) {
    Samples sound{1, std::vector<float>(Samples::FramesIn(delay))};
    for (std::size_t frame = 0; frame < Samples::FramesIn(seconds); ++frame) {
        const double time = static_cast<double>(frame) / Samples::rate;
        sound.values.push_back(static_cast<float>(std::sin(2 * std::numbers::pi * hertz * time) * std::pow(1e-4, time / ring)));
    }
    sound.Amplify(Family::Named("interface").loudness - sound.Loudness());
    return sound;
}

TEST(SoundJudge, NamesTheOneRuleThatIsBroken) {
    const Recipe click{.family = &Family::Named("interface")};
    const Recipe loop{.family = click.family, .loopSeconds = 1};
    Samples quiet = Knock(0.2, 0.2);
    quiet.Amplify(-2);

    EXPECT_THAT(FaultsOf(Knock(0.2, 0.2), click), ElementsAre());
    EXPECT_THAT(FaultsOf(Knock(0.2, 0.2, 0.01), click), ElementsAre(StartsWith("the silence at the start is 0.01 s")));
    EXPECT_THAT(FaultsOf(Knock(0.05, 0.2), click), ElementsAre(StartsWith("the level at the end")));
    EXPECT_THAT(FaultsOf(Knock(0.5, 0.5), click), ElementsAre("the length is 0.5 s, at most 0.4 s is allowed"));
    EXPECT_THAT(FaultsOf(Knock(0.1, 0.003), click), ElementsAre(StartsWith("the peak")));
    EXPECT_THAT(FaultsOf(quiet, click), ElementsAre(HasSubstr("loudness is 2 LU")));
    EXPECT_THAT(FaultsOf(Knock(1, 1e9, 0, 600.25), loop), ElementsAre(StartsWith("the step at the seam")));
}

TEST(Tune, StepsFollowTheChordsAndVariantsGoRound) {
    const Tune tune(R"(tempo 120
                       key A minor
                       swing 0.75
                       chords Am | E7 | Am   ; the third of E7 is not in the scale
                       reed 3 -10 0.1 0.5 1   1+ _ . 2- . . . .
                                            / 3)");
    EXPECT_EQ(tune.Seconds(), 6);
    EXPECT_EQ(tune.Score(),
              "i \"reed\" 0 0.5 -10 440 0.1 0.5 0 1\n"
              "i \"reed\" 0.875 0.125 -13.5 123.471 0.1 0.5 0 1\n"
              "i \"reed\" 2 2 -10 207.652 0.1 0.5 0 1\n"
              "i \"reed\" 4 0.5 -10 440 0.1 0.5 0 1\n"
              "i \"reed\" 4.875 0.125 -13.5 123.471 0.1 0.5 0 1\n");
}

TEST(Tune, PartsFollowTheirOrderAndAnotherTuneCanTakeThemOver) {
    const Workbench bench;
    WriteWholeFile(bench.PathOf("Waltz.txt"), R"(tempo 60
                       beats 3
                       key A minor
                       voice tune wood 4 -10 0.1 0.5 1
                       part verse
                       chords Am
                       tune 1 . .
                       part chorus like verse
                       tune . . 1+
                       order verse chorus)");
    const Tune faster("like Waltz\ntempo 120\nvoice tune reed 4 -20 0.1 0.5 1", bench.PathOf(""));
    EXPECT_EQ(faster.Seconds(), 3);
    EXPECT_EQ(faster.Score(),
              "i \"reed\" 0 0.5 -20 440 0.1 0.5 0 1\n"
              "i \"reed\" 1.5 0.5 -20 440 0.1 0.5 0 1\n"
              "i \"reed\" 2.5 0.5 -21.5 880 0.1 0.5 0 1\n");
}

TEST(Tune, AMistakeIsNamedWithItsLine) {
    const std::pair<std::string, std::string> cases[] = {
        {"chords Am9", "line 3: no chord \"Am9\""},
        {"chords Bb", "line 3: the root of Bb is not in the key"},
        {"wood 4 loud 1 1 1  1", "line 3: expected a number, found \"loud\""},
        {"wood 4 -10 1 1 1  1 8", "line 3: \"8\" is no step"},
        {"order verse", "line 3: there is no part \"verse\" above"},
        {"like MusicHub", "line 3: no tune can be taken over here"},
        {"", "a tune needs a tempo and chords"},
    };
    for (const auto& [line, message] : cases) {
        const std::string text = "tempo 90\nkey A minor\n" + line;
        EXPECT_THAT([&] { Tune{text}; }, testing::ThrowsMessage<std::runtime_error>(message));
    }
}

}  // namespace
}  // namespace tallivar
