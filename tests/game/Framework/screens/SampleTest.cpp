/*
 * Plays the sample screens from "SampleScene" on an offscreen display, as a user would: scripts
 * click on labels and wait for text, pictures of the pages are saved, and the sound is recorded
 * and measured. Each test starts once the menu is there and must end with an empty error log.
 */
#include <gmock/gmock.h>

#include "engine/app/PlayScript.h"
#include "engine/audio/SoundRecording.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/settings/UserData.h"
#include "tests/screens/sample/SampleScreens.h"
#include "tests/support/KeptPictures.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

struct Sample : testing::Test {
    void SetUp() override { Play("expect \"Go ashore\""); }
    // A test that provokes errors has to empty log.errors itself before it ends.
    void TearDown() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    // ASSERT leaves just this helper when a script fails; the calling test goes on.
    void Play(const std::string& script) { ASSERT_EQ(PlayScript(app, script).failure, ""); }
    void Look(const std::string& page) { app.Shoot().Save(KeptPicture("sample_" + page)); }
    // By its path on the current page: the names of the sound page repeat.
    void Click(std::string_view path) {
        const Vec2 middle = Visitor::View()->CurrentView()->GetComponent<Rect>(path)->ScreenBox().Centre();
        // The script counts y from the other edge than ScreenBox does: with a height of 720, a
        // middle at y = 100 is clicked at 620.
        Play(Format("click {0:0} {1:0}", middle.x, size.y - middle.y));
    }
    // Of the next moment, after what was sounding has had time to die away.
    float Loudness() {
        // The recording starts after the pause of 0.2 s, and the run that follows fills it, since
        // the loudest value of an empty range is undefined.
        app.Run(0.2);
        const SoundRecording recording;
        app.Run(0.5);
        return std::ranges::max(recording.Heard());
    }

    static constexpr Vec2Int size{1280, 720};
    LogTrace log;
    App app{{.display = Display::Offscreen, .size = size, .firstScene = "SampleScene", .withTestScreens = true}};
};

TEST_F(Sample, PlaysFromTheMenuThroughALevelAndBack) {
    Look("menu");
    Play("click \"Go ashore\"");
    EXPECT_TRUE(Visitor::View()->IsCurrentView<ExampleLoadingView>());
    Play("expect \"Go home\"");
    EXPECT_EQ(Scenes::MainName(), "TestLevel");
    Look("game");

    Visitor::Window()->Open(ExampleOptionWindow::Instance());
    const auto note = ExampleTestWindow::Instance();
    Visitor::Window()->Open(note, nullptr, std::make_shared<ExampleTestWindow::TestParam>("Bring a lantern."));
    Play("expect \"接受到传参：Bring a lantern.\"");
    Look("windows");

    // Escape takes the uppermost window alone. The options stay open, and their backdrop catches
    // the click on the page's back button.
    Play("press Escape");
    EXPECT_TRUE(note->IsDistroyed());
    EXPECT_TRUE(Visitor::Window()->IsTopWindow<ExampleOptionWindow>());
    Click("BackBtn");
    EXPECT_TRUE(Visitor::View()->IsCurrentView<ExampleGameView>()) << "the backdrop shields the page";

    Play("click \"Close\"\nclick \"Go home\"\nexpect \"Go ashore\"\nrun 0.2s");
    EXPECT_FALSE(Visitor::Window()->HasOpened());
    EXPECT_EQ(Scenes::MainName(), "Empty");
}

TEST_F(Sample, TheSoundPageIsHeard) {
    Play("click \"Sound check\"\nexpect \"Switch\"");
    Look("sound");
    constexpr float silence = 1e-3f;
    // The order matters, as each press builds on the state before it. Stopping Bgm2 while Bgm1
    // plays, for instance, must leave the music audible.
    const std::pair<const char*, bool> presses[] = {{"Bgm1/PlayBtn", true}, {"Bgm1/PauseBtn", false}, {"Bgm1/UnPauseBtn", true},
                                                    {"Bgm2/StopBtn", true}, {"Bgm1/StopBtn", false},  {"Bgm/PlayBtn", true},
                                                    {"Bgm/StopBtn", false}, {"Bgm/SwitchBtn", true}};
    for (const auto& [button, isHeard] : presses) {
        Click(button);
        EXPECT_EQ(Loudness() > silence, isHeard) << button;
    }
    EXPECT_EQ(Visitor::Audio()->Music().DefaultBgmTrack().Clip()->Name(), "MusicHub");

    Click("SoundSlider/Slider");
    EXPECT_NEAR(Visitor::UserData()->GetSEValue(), 0.5f, 0.01f);
    Play("click \"Back\"\nexpect \"Go ashore\"");
}

TEST_F(Sample, ALevelThatFailsIsLoggedAndOneThatWasOvertakenIsNot) {
    Visitor::Level()->LoadScene("Atlantis");
    Visitor::Level()->LoadScene("Lemuria");
    app.Run(0.5);
    // Only now does the loading page stand long enough to be seen.
    EXPECT_TRUE(Visitor::View()->IsCurrentView<ExampleLoadingView>());
    Look("loading");
    // Other errors are dropped first, then the exchange empties the list for TearDown. "Atlantis"
    // was overtaken by the second load and must not show up.
    std::erase_if(log.errors, [](const std::string& line) { return !line.starts_with("关卡加载错误："); });
    EXPECT_THAT(std::exchange(log.errors, {}), testing::ElementsAre(testing::HasSubstr("Lemuria")));
}

}  // namespace
}  // namespace tallivar
