#include <unistd.h>

#include <cmath>

#include "engine/audio/SoundRecording.h"
#include "engine/core/Screen.h"
#include "engine/core/files/Preferences.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Slider.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/state/settings/LocalSettings.h"
#include "game/state/settings/UserData.h"
#include "game/ui/hub/options/display/DisplayResolution.h"
#include "game/ui/hub/options/display/UIDisplayResolutionDropdown.h"
#include "tests/game/ui/options/OptionsTest.h"

namespace tallivar {
namespace {

using OptionSettings = OptionsTest;

TEST_F(OptionSettings, OpeningTheWindowChangesNoSettings) {
    The<Screen>().Resize({1500, 900});
    Visitor::UserData()->SetHPShowType(3);
    Open();
    EXPECT_TRUE(Shows("Never"));
    EXPECT_TRUE(Shows("1500x900"));
    EXPECT_EQ(Visitor::UserData()->GetHPShowType(), 3);
    EXPECT_EQ(Visitor::UserData()->LanguageId(), LanguageId::None);
    EXPECT_EQ(The<Screen>().Mode(), WindowMode::Windowed);
    EXPECT_FALSE(The<Preferences>().Has(SavedWidthKey));
}

TEST_F(OptionSettings, TheDisplayIsShownAsItIsAndNotAsItWasStored) {
    LocalSettings::SetDisplayModePreference(DisplayModePreference::FullScreen);
    The<Preferences>().Set(SavedWidthKey, 1600);
    The<Preferences>().Set(SavedHeightKey, 900);
    Open();
    EXPECT_TRUE(Shows("Window") && Shows("1920x1080"));
    The<Screen>().Resize({1500, 900});
    app->Step();
    EXPECT_TRUE(Shows("1500x900"));
    Do({"click Dropdown_View", "click 1600x900"});
    EXPECT_EQ(The<Screen>().Size(), Vec2Int(1600, 900));
    EXPECT_EQ(The<Screen>().Mode(), WindowMode::Windowed);
}

TEST_F(OptionSettings, AFullScreenTakesThePickedResolutionAndNotTheSizeOfTheWindow) {
    The<Screen>().Resize({1500, 900});
    Open();
    Do({"click Dropdown_WindowType", "click \"Full screen\""});
    EXPECT_EQ(The<Screen>().Size(), The<Screen>().DisplaySize());
    Do({"click Dropdown_View", "click 1600x900", "click Dropdown_WindowType", "click Window"});
    The<Screen>().Resize({1500, 900});
    Do({"click Dropdown_WindowType", "click \"Full screen\""});
    EXPECT_EQ(The<Screen>().Size(), Vec2Int(1600, 900));
}

TEST_F(OptionSettings, ASavedResolutionIsAppliedWithTheListAndNotWhenThePlayerResizesTheWindow) {
    Open();
    SavePickedResolution({1600, 900});
    auto& list = Parts().GetObject().NeedInChildren<UIDisplayResolutionDropdown>();
    list.applySavedOrBestResolutionOnEnable = true;
    list.SetEnabled(false);
    list.SetEnabled(true);
    EXPECT_EQ(The<Screen>().Size(), Vec2Int(1600, 900));
    The<Screen>().Resize({1500, 900});
    app->Step();
    EXPECT_EQ(The<Screen>().Size(), Vec2Int(1500, 900));
}

TEST_F(OptionSettings, ANewLanguageTakesEffectWithinTheCall) {
    Open();
    Parts().dropdown_Language->Set(1);
    for (const char* text : {"音乐", "受伤时", "窗口", "简体中文"}) EXPECT_TRUE(Shows(text)) << text;
    EXPECT_THAT(Parts().dropdown_Language->Options(), testing::ElementsAre("English", "简体中文"));
    Do({"click Tab_Keys", "expect 闪避"});
}

TEST_F(OptionSettings, MouseMovementExplainsItselfWhenSwitchedOn) {
    Open();
    Do({"touch 0 Toggle_UseMouseMove"});
    EXPECT_TRUE(Visitor::UserData()->GetUseMouseMove());
    EXPECT_TRUE(Shows("Hold Alt"));
    LetTheTipPass();
    Do({"touch 0 Toggle_UseMouseMove"});
    EXPECT_FALSE(Visitor::UserData()->GetUseMouseMove());
    EXPECT_FALSE(Shows("Hold Alt"));
}

TEST_F(OptionSettings, SettingsAreKeptAfterARestart) {
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / Format("options-{0}", getpid());
    StartProgram(folder);
    Open();
    Do({"click Dropdown_WindowType", "click Borderless", "click Dropdown_View", "click 1600x900", "click Dropdown_Language",
        "click 简体中文"});
    EXPECT_EQ(The<Screen>().Mode(), WindowMode::FullScreenWindow);
    EXPECT_EQ(The<Screen>().Size(), Vec2Int(1600, 900));
    Do({"click Tab_Keys", "click 闪避", "press F", "click Tab_Settings"});
    // Changed last, so that no other change saves these settings.
    Play("click Toggle_CameraImpulse\nclick Slider_Music");
    Parts().slider_SEValue->Set(0.25f);

    StartProgram(folder);
    Open();
    EXPECT_NEAR(Parts().slider_BGMValue->Value(), 0.5f, 0.01f);
    EXPECT_EQ(Parts().slider_SEValue->Value(), 0.25f);
    EXPECT_FALSE(Visitor::UserData()->GetCameraImpulse());
    EXPECT_TRUE(Shows("音乐"));
    EXPECT_EQ(LocalSettings::GetDisplayModePreference(), DisplayModePreference::BorderlessWindowed);
    EXPECT_EQ(The<Preferences>().Int(SavedWidthKey), 1600);
    EXPECT_EQ(InputBindingManager::GetKeyboardBinding(0, InputActionId::Dodge), Key::F);
    app.reset();
    std::filesystem::remove_all(folder);
}

TEST_F(OptionSettings, TheMusicFollowsItsSlider) {
    // Measures the same second of the same music each time.
    const auto loudnessAt = [&](float volume) {
        StartProgram();
        Open();
        Parts().slider_SEValue->Set(0);
        Parts().slider_BGMValue->Set(volume);
        app->Run(1);
        const SoundRecording recording;
        app->Run(1);
        double energy = 0;
        for (const float sample : recording.Heard()) energy += sample * sample;
        return std::sqrt(energy / recording.Heard().size());
    };
    const double whole = loudnessAt(1);
    EXPECT_GT(whole, 0.01);
    EXPECT_NEAR(loudnessAt(0.5f) / whole, 0.5, 0.01);
    EXPECT_LT(loudnessAt(0), 1e-4);
}

TEST_F(OptionSettings, KeysWalkBothColumnsAndGoUpToTheTabs) {
    Open();
    EXPECT_EQ(Focus(), "Slider_Music");
    const std::pair<const char*, const char*> walk[] = {
        {"press W", "Tab_Settings"},         {"press S", "Slider_Music"},         {"press S", "Slider_Sounds"},
        {"press D", "Dropdown_Language"},    {"press S", "Dropdown_WindowType"},  {"press S", "Toggle_UseMouseMove"},
        {"press A", "Toggle_CameraImpulse"}, {"press S", "Toggle_CameraImpulse"}, {"press W", "Dropdown_HPShow"}};
    for (const auto& [line, focus] : walk) {
        Do({line});
        EXPECT_EQ(Focus(), focus);
    }
    Do({"press E", "press S", "press E"});
    EXPECT_EQ(Visitor::UserData()->GetHPShowType(), static_cast<int>(HPShowType::Always));
}

TEST_F(OptionSettings, CancelLeavesASliderBeforeItCloses) {
    Do({"pad Menu"});
    EXPECT_EQ(Focus(), "Slider_Music");
    Do({"pad A", "pad left", "pad left"});
    EXPECT_TRUE(Shows("Adjusting"));
    Do({"pad B"});
    EXPECT_NEAR(Visitor::UserData()->GetBGMValue(), 0.84f, 1e-4f);
    EXPECT_TRUE(IsOpen() && !Shows("Adjusting"));
    Do({"pad B"});
    EXPECT_FALSE(IsOpen());
}

}  // namespace
}  // namespace tallivar
