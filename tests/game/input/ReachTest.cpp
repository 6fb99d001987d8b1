/*
 * Opens screens and asks Unreachable which of their controls cannot be got at without a mouse,
 * expecting an empty list except for one window that is built to contain such controls. The Reach
 * tests share the running game of InputTest, while the sample scene starts an App of its own. A
 * screen has to be open and have had time to settle before it is asked.
 */
#include "game/ui/components/press/UIComponent.h"
#include "tests/game/input/InputTest.h"
#include "tests/screens/hands/UI_Win_LostProperty.h"
#include "tests/screens/hands/Unreachable.h"
#include "tests/screens/sample/SampleScreens.h"

namespace tallivar {
namespace {

using Reach = InputTest;

TEST_F(Reach, EverythingInTheLostPropertyOfficeIsReachable) {
    Play("press E\nrun 0.5s");
    EXPECT_THAT(Unreachable(*UI_Win_LostProperty::Instance()), testing::IsEmpty());
}

TEST_F(Reach, ControlsThatOnlyAMouseReachesAreListed) {
    const auto window = Open(
        ButtonAt("Shut out", 0, 200) + "," + ButtonAt("Back", 0, -200, R"(, "Action2Form": {})") + "," + ButtonAt("First", 0, 0) + "," +
        ButtonAt("Decoration", 0, 100, R"(, "IgnoreForm": {})") + "," +
        R"({ "name": "Dead end", "size": [40, 40], "position": [200, 0], "Picture": {}, "Button": { "neighbours": {} } },)" +
        ButtonAt("Beyond", 400, 0) + R"(, { "name": "Tile", "size": [40, 40], "position": [-200, 0], "Picture": {}, "UIComponent": {} })");
    Find<UIComponent>("Tile").onUIBeClick.Add(window.get(), [] {});
    // The list keeps the order of the children. "Dead end" can be reached itself, but its empty
    // neighbours lead nowhere, so "Beyond" to its right is listed. "Back" with its Action2Form and
    // "Decoration" with its IgnoreForm stay out.
    EXPECT_THAT(Unreachable(*window), testing::ElementsAre("Shut out", "Beyond", "Tile"));
}

TEST_F(Reach, EverythingOnTheTryOutPageIsReachable) {
    Play("open UI_View_TryOut");
    for (const std::string tab : {"Press", "Lists", "Words", "Pages", "Motion", "Numbers", "Overlays", "Sound"}) {
        Play("click " + tab + "Tab\nrun 0.5s");
        EXPECT_THAT(Unreachable(*Visitor::View()->CurrentView()), testing::IsEmpty()) << tab;
    }
}

TEST(ReachInTheSample, EverythingIsReachable) {
    App app({.firstScene = "SampleScene", .withTestScreens = true});
    app.RunWhileLoading();
    const auto look = [&](const KeshScreen& screen) {
        app.Run(1);
        EXPECT_THAT(Unreachable(screen), testing::IsEmpty()) << screen.Asset()->Name();
    };

    const std::shared_ptr<KeshView> views[] = {ExampleMenuView::Instance(), ExampleAudioView::Instance(), ExampleGameView::Instance()};
    for (const std::shared_ptr<KeshView>& view : views) {
        Visitor::View()->ChangeView(view);
        look(*view);
    }
    const std::shared_ptr<KeshWindow> windows[] = {ExampleOptionWindow::Instance(), ExampleTestWindow::Instance()};
    for (const std::shared_ptr<KeshWindow>& window : windows) {
        // Nothing closes the first window, so the second is opened and asked while the first is
        // still open.
        Visitor::Window()->Open(window, nullptr, std::make_shared<ExampleTestWindow::TestParam>("Ahoy"));
        look(*window);
    }
}

}  // namespace
}  // namespace tallivar
