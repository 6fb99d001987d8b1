#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "engine/core/Screen.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Toggle.h"
#include "game/spare/ui/hub/options/display/UIDisplayModeToggle.h"
#include "game/state/settings/LocalSettings.h"
#include "game/ui/hub/options/display/DisplayResolution.h"

namespace tallivar {
namespace {

TEST(Resolutions, ListsCommonResolutionsFirst) {
    const std::vector<Vec2Int> laptop = {{800, 600}, {1680, 1050}, {1920, 1080}, {1920, 1080}, {1280, 800}};
    const struct {
        ScreenResolutions screen;
        bool withOthers;
        std::string listed;
    } cases[] = {
        {{laptop, {1920, 1080}, false}, true, "1920x1080 1600x900 1366x768 1280x800 1680x1050 800x600 "},
        {{laptop, {1920, 1080}, true}, true, "1920x1080 1280x800 1680x1050 800x600 "},
        {{laptop, {1920, 1080}, true}, false, "1920x1080 1280x800 "},
        {{{}, {1400, 780}, false}, true, "1366x768 1400x780 "},
        {{{{600, 800}, {800, 600}}, {600, 800}, false}, true, "800x600 600x800 "},
        {{{}, {0, 0}, false}, true, ""},
    };
    for (const auto& [screen, withOthers, listed] : cases) {
        std::string labels;
        for (const ResolutionOption& option : BuildResolutionOptions(screen, withOthers)) labels += option.Label() + " ";
        EXPECT_EQ(labels, listed);
    }
}

// A simulated display of 2560 x 1440 that records the requested modes.
class NotingDisplay final : public Platform {
public:
    std::vector<Vec2Int> Resolutions() const override { return {{1920, 1080}, {2560, 1440}}; }
    Vec2Int DisplaySize() const override { return {2560, 1440}; }
    float Dpi() const override { return 0; }
    Vec2Int Resolution() const override { return {1280, 720}; }
    void SetResolution(Vec2Int size, WindowMode mode) override {
        asked += ResolutionOption{size.x, size.y}.Label() + (mode == WindowMode::Windowed ? " window" : " full");
    }
    void KeepAwake(bool) override {}
    std::string Clipboard() const override { return {}; }
    void SetClipboard(const std::string&) override {}
    bool OpenAddress(const std::string&) override { return false; }

    std::string asked;
};

TEST(Resolutions, TheStartSetsTheScreenOnceAndSavesNothing) {
    const struct {
        ResolutionOption saved;
        bool isPicked;
        DisplayModePreference mode;
        bool sizeIsPrescribed;
        std::string asked;
    } cases[] = {
        {{}, false, DisplayModePreference::FullScreen, false, "2560x1440 full"},
        {{1920, 1080}, true, DisplayModePreference::FullScreen, false, "1920x1080 full"},
        {{1920, 1080}, false, DisplayModePreference::FullScreen, false, "2560x1440 full"},  // by an earlier version, on a smaller display
        {{1600, 900}, false, DisplayModePreference::Windowed, false, "1600x900 window"},
        {{3840, 2160}, true, DisplayModePreference::BorderlessWindowed, false, "2560x1440 full"},  // picked on a larger display
        {{3840, 2160}, true, DisplayModePreference::FullScreen, true, ""},
    };
    for (const auto& [saved, isPicked, mode, sizeIsPrescribed, asked] : cases) {
        NotingDisplay display;
        Engine engine;
        The<Screen>().Connect(display, sizeIsPrescribed);
        The<Screen>().Resize({1280, 720});
        The<Preferences>().Set(SavedWidthKey, saved.Width);
        The<Preferences>().Set(SavedHeightKey, saved.Height);
        if (isPicked) The<Preferences>().Set(SavedIsPickedKey, 1);
        LocalSettings::SetDisplayModePreference(mode);

        ApplySavedOrBestResolutionAtStartup();
        LocalSettings::ApplyStartupDisplayMode();
        EXPECT_EQ(display.asked, asked);
        EXPECT_EQ(The<Preferences>().Int(SavedWidthKey), saved.Width);
    }
}

TEST(DisplayModeToggle, ShowsTheStoredModeAndChangesTheScreenOnlyByAChoice) {
    Engine engine;
    SceneObject& row = SceneObject::Make("Row");
    SceneObject& full = SceneObject::Make("Toggle_FullScreen", &row);
    const SceneObject& mark = SceneObject::Make("Image_ISon", &full);
    auto& fullScreen = full.Add<Toggle>();
    auto& window = SceneObject::Make("Toggle_Window", &row).Add<Toggle>();
    auto& pair = row.Add<UIDisplayModeToggle>();
    EXPECT_TRUE(window.IsOn() && !mark.IsActive()) << "nothing is stored, and the screen is a window";

    fullScreen.Set(true);
    EXPECT_TRUE(!window.IsOn() && mark.IsActive());
    EXPECT_EQ(The<Screen>().Mode(), WindowMode::FullScreenWindow);
    EXPECT_EQ(LocalSettings::GetDisplayModePreference(), DisplayModePreference::BorderlessWindowed);

    pair.SetEnabled(false);
    LocalSettings::SetDisplayModePreference(DisplayModePreference::Windowed);
    pair.SetEnabled(true);
    EXPECT_TRUE(window.IsOn() && !fullScreen.IsOn());
    EXPECT_EQ(The<Screen>().Mode(), WindowMode::FullScreenWindow);
}

}  // namespace
}  // namespace tallivar
