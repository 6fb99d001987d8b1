// The square on consecutive evenings: which places are open, and what is kept after a restart.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <optional>

#include "engine/app/PlayScript.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/Visible.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/state/progress/PlayerManager.h"
#include "game/ui/hub/square/UI_Win_GeneralFunctionUnlockShow.h"
#include "game/world/hub/BaseMapInitter.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

struct Place {
    Vec3 before;
    std::string_view entry, window;
};
const Place bar{{-8.5f, 0, 4.2f}, "BtnDrink", "UI_Win_Drink"}, kiosk{{7.2f, 0, -2.6f}, "BtnBattlePass", "UI_Win_BattlePass"};
const Place bookshop{{8.2f, 0, 4}, "BtnHandbook", "UI_Win_Handbook"}, machine{{-4.7f, 0, 3.6f}, "BtnGambling", "UI_Win_LaoHuJi"};
const Place board{{4.9f, 0, 4}, "BtnAchievement", "UI_Win_Achievement"}, school{{3.6f, 0, -2.8f}, "", "UI_Win_TalentChoice"};
const Place ferry{{0, 0, 5.9f}, "", "UI_Win_LevelChoice"};

class Evenings : public testing::Test {
protected:
    ~Evenings() override {
        EXPECT_THAT(log.errors, testing::IsEmpty());
        app.reset();
        std::filesystem::remove_all(folder);
    }

    // Restarts the program with the same save.
    void Start() {
        app.reset();
        AppOptions options = AppOptions::ForGame(Display::None);
        options.dataFolder = folder;
        app.emplace(options);
        Play("skip-tutorial\nrun 8s\nclick Start\nexpect walk 20s\nrun 3s");
    }

    void Play(const std::string& script) { ASSERT_EQ(PlayScript(*app, script).failure, ""); }
    static std::string OpenWindow() { return std::string(Visitor::Window()->TopWindowName()); }

    void Use(const Place& place) {
        BaseMapInitter::CurrentInstance()->CurrentRole()->GetObject().SetPosition(place.before);
        Play("run 0.6s\npress E\nrun 0.8s");
    }

    // Checks the place's door, and its menu entry if it has one.
    void ExpectOpen(const Place& place) {
        Use(place);
        EXPECT_EQ(OpenWindow(), place.window);
        Play("press Escape\nrun 0.8s");
        if (place.entry.empty()) return;
        Play("click " + std::string(place.entry) + "\nrun 0.8s");
        EXPECT_EQ(OpenWindow(), place.window) << place.entry;
        Play("press Escape\nrun 0.8s");
    }

    void ExpectShut(const Place& place) {
        Use(place);
        EXPECT_EQ(OpenWindow(), "") << place.window;
        EXPECT_FALSE(FindVisible(place.entry)) << place.entry;
    }

    // Counts the presentations after the next window is closed.
    int Presentations() {
        int count = 0;
        Play("press Escape\nrun 0.5s\npress Escape");
        for (bool wasOpen = false, isOpen; const int frame : std::views::iota(0, 360)) {
            app->Step();
            isOpen = frame > 0 && UI_Win_GeneralFunctionUnlockShow::Instance()->IsOpen();
            if (isOpen && !std::exchange(wasOpen, isOpen)) ++count;
            wasOpen = isOpen;
        }
        return count;
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("tallivar-evenings-" + std::to_string(getpid()));
    LogTrace log;
    std::optional<App> app;
};

TEST_F(Evenings, EachPlaceIsPresentedOnceAndStaysOpenAfterARestart) {
    Start();
    for (const Place& place : {ferry, school, board}) ExpectOpen(place);
    for (const Place& place : {bar, kiosk, bookshop, machine}) ExpectShut(place);
    EXPECT_EQ(Presentations(), 0);

    const std::vector<std::pair<int, std::vector<Place>>> evenings = {{1, {bar}}, {2, {bookshop}}, {3, {kiosk}}, {4, {}}, {5, {machine}}};
    std::vector<Place> open;
    for (const auto& [achievement, places] : evenings) {
        Play("achieve " + std::to_string(achievement));
        EXPECT_EQ(Presentations(), std::ssize(places)) << achievement;
        std::ranges::copy(places, std::back_inserter(open));

        Start();
        EXPECT_EQ(Presentations(), 0) << "after a restart";
        for (const Place& place : open) ExpectOpen(place);
    }
}

}  // namespace
}  // namespace tallivar
