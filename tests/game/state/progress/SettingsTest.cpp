/*
 * Checks that player settings keep their defaults, ranges and older key names, and that they reach
 * the preferences file. Tests write through `UserData` or `LocalSettings`, or plant a file and
 * boot, then read the values back. A plain `Boot` drops whatever is still pending, while
 * `QuitAndStart` saves it first, so the choice between them decides what a test proves.
 */
#include "engine/core/Screen.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/time/Time.h"
#include "game/state/settings/SaveDataManager.h"
#include "game/state/settings/UserData.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

using testing::HasSubstr;
using Mode = DisplayModePreference;

class Settings : public Evenings {
protected:
    // The file has to be planted before the boot, because the new engine starts with nothing
    // loaded and reads it from the disk.
    void BootWith(const std::string& preferences) {
        disk.Plant(Preferences::File(), preferences);
        Boot();
    }
    std::string StoredText() const { return disk.Peek(Preferences::File()).value_or(""); }
    static UserData& User() { return *Visitor::UserData(); }
};

TEST_F(Settings, DefaultsComeFromTheRegistryNotFromTheFirstCall) {
    // The registered default 1 wins over the 0.5 that the caller passes.
    EXPECT_EQ(LocalSettings::GetFloat(SettingKey::musicVolume, 0.5f), 1);
    EXPECT_EQ(User().GetHPShowType(), 0);
    EXPECT_TRUE(User().GetCameraImpulse());
    EXPECT_EQ(User().LanguageId(), LanguageId::None);
}

TEST_F(Settings, AVolumeBeyondItsRangeIsClampedAndReportedOnce) {
    std::vector<float> heard;
    // The listener reads the setting again instead of getting a value, so it also proves that the
    // clamped 1 is in place before the event is sent.
    User().AddBGMValueEvent(&log, [&] { heard.push_back(User().GetBGMValue()); });
    User().SetBGMValue(1.5f);
    EXPECT_THAT(heard, testing::ElementsAre(1));
    EXPECT_EQ(The<Preferences>().Float("global_MusicVolum"), 1);
}

TEST_F(Settings, EachTypeSurvivesARestart) {
    User().SetSEValue(0.3f);
    User().SetCameraImpulse(false);
    User().SetHPShowType(3);
    LocalSettings::SetString("Profile", "{\"跳\":\n1}");
    LocalSettings::SetEnum("Tongue", LanguageId::Faroese);
    QuitAndStart();

    EXPECT_EQ(User().GetSEValue(), 0.3f);
    EXPECT_FALSE(User().GetCameraImpulse());
    EXPECT_EQ(User().GetHPShowType(), 3);
    EXPECT_EQ(LocalSettings::GetString("Profile"), "{\"跳\":\n1}");
    EXPECT_EQ(LocalSettings::GetEnum("Tongue", LanguageId::None), LanguageId::Faroese);
    LocalSettings::ResetToDefault(SettingKey::soundVolume);
    EXPECT_EQ(User().GetSEValue(), 1);
}

TEST_F(Settings, OldAndEditedValuesAreClampedToTheirRange) {
    // A key without the "global_" prefix is still read, as the 0.3 shows. 7 is cut to 3 and -2 to
    // 0, while the text "no" is no boolean and leaves the default true.
    BootWith(R"({"MusicVolum": 0.3, "SaveHPShowType": 7, "global_SoundVolume": -2, "global_SaveCameraImpulse": "no", "UseMouseMove": 1})");
    EXPECT_EQ(User().GetBGMValue(), 0.3f);
    EXPECT_EQ(User().GetHPShowType(), 3);
    EXPECT_EQ(User().GetSEValue(), 0);
    EXPECT_TRUE(User().GetCameraImpulse());
    EXPECT_FALSE(User().GetUseMouseMove());
}

TEST_F(Settings, TheDisplayModeComesFromTheFirstPlaceThatHasOne) {
    // The order is Game.DisplayMode, global_DisplayMode, Game.DisplayFullScreen,
    // global_DisplayFullScreen, then full screen. A value out of range doesn't pass the search on:
    // 7 gives full screen although the next key says 1.
    const std::pair<const char*, Mode> cases[] = {
        {"{}", Mode::FullScreen},
        {R"({"Game.DisplayMode": 2, "global_DisplayMode": 1})", Mode::BorderlessWindowed},
        {R"({"Game.DisplayMode": 7, "global_DisplayMode": 1})", Mode::FullScreen},
        {R"({"global_DisplayMode": 1, "Game.DisplayFullScreen": 1})", Mode::Windowed},
        {R"({"Game.DisplayFullScreen": 0, "global_DisplayFullScreen": 1})", Mode::Windowed},
        {R"({"global_DisplayFullScreen": 0})", Mode::Windowed},
    };
    for (const auto& [stored, mode] : cases) {
        BootWith(stored);
        EXPECT_EQ(LocalSettings::GetDisplayModePreference(), mode) << stored;
        EXPECT_EQ(LocalSettings::GetInt(SettingKey::displayMode), static_cast<int>(mode)) << stored;
        // The older key follows the chosen mode. In the fourth case it is planted as 1, but the
        // mode is windowed, so it must become 0.
        EXPECT_EQ(The<Preferences>().Int("Game.DisplayFullScreen"), mode != Mode::Windowed) << stored;
    }
}

TEST_F(Settings, AListenerSeesTheNewDisplayModeAndItIsSavedAtOnce) {
    std::vector<Mode> heard;
    LocalSettings::AddListener(SettingKey::displayMode, &log, [&] { heard.push_back(LocalSettings::GetDisplayModePreference()); });
    LocalSettings::SetDisplayModePreference(Mode::BorderlessWindowed);
    EXPECT_THAT(heard, testing::ElementsAre(Mode::BorderlessWindowed));

    // This boot saves nothing that is pending, so the mode survives only if the setter has already
    // written it.
    Boot();
    LocalSettings::ApplyDisplayModeFromPreference();
    EXPECT_EQ(The<Screen>().Mode(), WindowMode::FullScreenWindow);
}

TEST_F(Settings, AFailedSaveIsRepeatedAfterFiveRealSeconds) {
    BaseSaveData& store = Visitor::SaveData()->Global();
    std::string reports;
    store.OnSaveSuccessHandle.Add(&log, [&] { reports += Format("saved at {0:0}; ", Time::UnscaledNow()); });
    store.OnSaveErrorHandle.Add(&log, [&] { reports += Format("failed at {0:0}; ", Time::UnscaledNow()); });
    // Game time stands still from here on, so the delays can pass only if they are counted in real
    // time.
    Time::SetScale(0);
    disk.unwritable.insert(folder.Path());
    store.SetInt("AutoLogin", 1);
    engine->Run(7);
    disk.unwritable.clear();
    // The change at 0 is first written at 5 and fails. The retry at 10 succeeds, and no other save
    // follows until 27.
    engine->Run(20);
    EXPECT_EQ(reports, "failed at 5; saved at 10; ");
    EXPECT_THAT(StoredText(), HasSubstr("\"global_AutoLogin\": 1"));
}

}  // namespace
}  // namespace tallivar
