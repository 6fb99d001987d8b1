/*
 * Opens the overlays of the top layer in a running game and checks the order of their events,
 * their timing and what is left when they are reopened or closed early. Most tests start the main
 * scene, open an overlay through the manager with or without a motion, let time pass and compare
 * the trace. Other fixtures send key presses to overlays and texts, or check the focus frame on a
 * bare interface. Without a motion, opening and closing take effect within the call, and several
 * tests rely on that difference.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/app/PlayScript.h"
#include "engine/core/Folders.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/overlays/ActionMasks.h"
#include "game/ui/components/overlays/ComSelector.h"
#include "game/ui/components/overlays/ControlHelp.h"
#include "game/ui/components/overlays/PlainOverlays.h"
#include "game/ui/components/overlays/UI_Top_EmotionImage.h"
#include "game/ui/components/overlays/UI_Top_NetworkMask.h"
#include "game/ui/components/overlays/UI_Top_UISelector.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "tests/engine/ui/InterfaceTest.h"
#include "tests/game/input/InputTest.h"

namespace tallivar {
namespace {

class OverlayTest : public testing::Test {
protected:
    // The game has to finish loading first, because the tests reach the manager through the
    // layer's instance.
    OverlayTest() { EXPECT_TRUE(app.RunWhileLoading()); }
    // An error logged anywhere in a test makes it fail. A test that expects errors must take them
    // out of the log before it ends. Warnings are not checked here.
    void TearDown() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    static TopUIManager& Top() { return *TopUILayer::instance()->manager; }
    // Opens with a motion. Tests that need the overlay in place at once call OpenTop directly
    // instead.
    void Open(const std::shared_ptr<KeshView>& overlay, UIParam param = nullptr) {
        Top().OpenTop(overlay, std::make_shared<AnimationMotion>(), std::move(param));
    }
    // Traces every stage of one overlay. The overlay is captured by reference and must outlive the
    // listeners. onOpenUI names its screen and is filtered, but onCloseUI names none, so the
    // closing of any overlay is traced.
    void Follow(KeshScreen& overlay) {
        for (const EventKey<>& key : {KeshScreen::SHOWED, KeshScreen::CLOSE, KeshScreen::CLOSED}) {
            overlay.AddListener(key, &log, [this, key] { trace(key.name); });
        }
        // SHOW passes a parameter to its listeners and so can't share the loop above.
        overlay.AddListener(KeshScreen::SHOW, &log, [this](const UIParam&) { trace("SHOW"); });
        Top().onOpenUI.Add(&log, [this, &overlay](KeshScreen& screen) {
            if (&screen == &overlay) trace("onOpenUI");
        });
        Top().onCloseUI.Add(&log, [this] { trace("onCloseUI"); });
    }
    // Makes a parameter of the given type whose button action writes the word. Tests use it to see
    // whether and when an overlay runs its action.
    template <class Argument>
    UIParam Doing(const char* word) {
        const auto argument = std::make_shared<Argument>();
        argument->buttonAction = [this, word] { trace(word); };
        return argument;
    }

    LogTrace log;
    Trace trace;
    // Declared last, so the app is destroyed first and the log and trace still exist while it
    // shuts down.
    App app{{.firstScene = "MainScene"}};
};

TEST_F(OverlayTest, ReportsOpeningAndClosingWithoutWaitingForTheMotion) {
    const auto waves = UI_Top_TeleportOutMask::Instance();
    Follow(*waves);
    Open(waves, Doing<KeshTeleportOutUIParam>("action"));
    EXPECT_TRUE(Top().IsOpened(waves));
    app.Run(0.2);
    // SHOWED is still missing after 0.2 s, although the overlay already counts as opened. The
    // manager reports the opening without waiting for the motion.
    EXPECT_EQ(trace.Take(), "SHOW onOpenUI");
    app.Run(0.3);
    Top().Close(waves);
    // The second call finds the overlay already closing and adds no events. The action and CLOSED
    // follow only after the closing motion.
    Top().Close(waves);
    EXPECT_EQ(trace.Take(), "SHOWED CLOSE onCloseUI");
    app.Run(0.5);
    EXPECT_EQ(trace.Take(), "action CLOSED");
}

TEST_F(OverlayTest, ReopeningCancelsTheClosingAndItsAction) {
    const auto waves = UI_Top_TeleportOutMask::Instance();
    Open(waves, Doing<KeshTeleportOutUIParam>("action"));
    app.Run(0.5);
    Top().Close(waves);
    // The listeners are added after the first Close, so the trace holds only what the reopening
    // causes.
    Follow(*waves);
    // This parameter belongs to another overlay. Neither its action nor that of the cancelled
    // closing may appear in the trace.
    Open(waves, Doing<KeshTeleportInUIParam>("foreign"));
    Top().OpenTop(waves);
    Top().Close(waves);
    // The first three words are SHOW, onOpenUI and the SHOW of the second opening. That one has no
    // motion, so SHOWED comes at once, and the last Close also runs through to CLOSED within its
    // call.
    EXPECT_EQ(trace.Take(), "SHOW onOpenUI SHOW SHOWED onOpenUI CLOSE CLOSED onCloseUI");
    EXPECT_FALSE(Top().IsOpened(waves));
}

TEST_F(OverlayTest, AFadedOverlayIsVisibleWhenReopenedWithoutAMotion) {
    const auto ink = UI_Top_BlackMaskIn::Instance();
    Open(ink);
    app.Run(0.5);
    Top().Close(ink);
    app.Run(0.5);
    Top().OpenTop(ink);
    // Without a motion no fade brings the alpha back after the closing, so opening itself must
    // restore it to 1.
    EXPECT_EQ(ink->GetComponent<Group>()->Alpha(), 1);
}

TEST_F(OverlayTest, ATransitionCoversTheScreenWhenReopenedWithoutAMotion) {
    const auto waves = UI_Top_TeleportOutMask::Instance();
    // 0.5 s lets the closing end before the overlay is reopened, while 0.25 s allows only half
    // that time. In both cases the upper part must return to its covering place.
    for (const double parting : {0.5, 0.25}) {
        Open(waves);
        app.Run(0.5);
        Top().Close(waves);
        app.Run(parting);
        Top().OpenTop(waves);
        app.Run(0.5);
        EXPECT_THAT(waves->GetComponent<Rect>("Above")->AnchoredPosition(), IsAt(0, 0)) << parting;
    }
}

TEST_F(OverlayTest, AnOverlayWithoutATemplateIsClosed) {
    const auto lost = Visitor::Logic()->Instance<KeshView>("UI_Top_Nowhere");
    Top().onCloseUI.Add(&log, [this] { trace("onCloseUI"); });
    Top().OpenTop(lost);
    app.Run(0.2);
    EXPECT_EQ(trace.Take(), "onCloseUI");
    EXPECT_FALSE(Top().IsOpened(lost));
    // The exchange empties the list of errors while checking it, since TearDown would otherwise
    // fail the test for an error that is expected here.
    EXPECT_THAT(std::exchange(log.errors, {}), testing::Contains(testing::HasSubstr("UI_Top_Nowhere")));
}

TEST_F(OverlayTest, TheNetworkMaskCountsThreeRealSecondsFromEachOpening) {
    const auto mask = UI_Top_NetworkMask::Instance();
    const auto pageAfter = [&](double seconds) {
        app.Run(seconds);
        return mask->ViewParam()->ctrlState->SelectedIndex();
    };
    // Time is scaled to 0, so the count can only advance in real seconds.
    Time::SetScale(0);
    Top().OpenTop(mask);
    EXPECT_EQ(pageAfter(2), 0);
    Top().OpenTop(mask);
    // This is 4.9 s after the first opening but 2.9 s after the second, so the page must not have
    // changed. Another 0.2 s makes 3.1 s and passes the limit.
    EXPECT_EQ(pageAfter(2.9), 0);
    EXPECT_EQ(pageAfter(0.2), 1);
    Top().OpenTop(mask);
    Top().Close(mask);
    // Closing stops the count: even 4 s later the page is still the first.
    EXPECT_EQ(pageAfter(4), 0);
}

TEST_F(OverlayTest, TheButtonMaskActsOnceAndCloses) {
    const auto mask = UI_Top_ButtonMask::Instance();
    Open(mask, Doing<KeshButtonMaskUIParam>("action"));
    app.Run(0.1);
    mask->ViewParam()->button_Click->clicked.Raise();
    // The second click comes before any time has passed. The mask must already ignore it, or the
    // action would run twice.
    mask->ViewParam()->button_Click->clicked.Raise();
    EXPECT_EQ(trace.Take(), "action");
    EXPECT_FALSE(Top().IsOpened(mask));
}

TEST_F(OverlayTest, AnEmotionPictureTremblesAndReturnsToItsPlace) {
    const auto feeling = UI_Top_EmotionImage::Instance();
    Open(feeling);
    app.Run(0.1);
    Rect& picture = *Ref(feeling->GetComponent<Rect>("Feeling"));
    const Vec2 rest = picture.AnchoredPosition();
    // Each key starts a new tremble without closing the overlay in between. If the displaced
    // position became the new centre, the distances would add up and pass the limit of 10. The
    // extra 0.01 allows for rounding.
    for (const char* key : {"joy", "street", "fear", "anger"}) {
        Open(feeling, MakeUIParam("KeshEmotionImageUIParam", {{"key", key}}));
        app.Run(1.3);
        EXPECT_THAT(glm::distance(picture.AnchoredPosition(), rest), testing::AllOf(testing::Gt(0), testing::Le(10.01)));
    }
    Top().Close(feeling, false);
    // Closing puts the picture back at once and leaves no tween running on it, as the count of 0
    // shows.
    EXPECT_THAT(picture.AnchoredPosition(), IsAt(rest.x, rest.y));
    EXPECT_EQ(KillTweens(picture), 0);

    // An unknown key causes a warning and not an error, so TearDown still passes.
    Open(feeling, MakeUIParam("KeshEmotionImageUIParam", {{"key", "boredom"}}));
    EXPECT_THAT(log.warnings, testing::Contains(testing::HasSubstr("boredom")));
}

TEST_F(OverlayTest, TheHelpPanelHoldsAllItsLinesInEachLanguage) {
    const auto help = UI_Top_Control::Instance();
    for (const LanguageId language : {LanguageId::English, LanguageId::Chinese}) {
        Open(help);
        app.Run(0.1);
        // The language changes while the panel is open, so its lines have to be replaced and laid
        // out again in the following step.
        LocalizationManager::Instance()->ChangeLanguage(language);
        app.Step();
        const SceneObject& panel = *help->GetChild("Prompts");
        const std::vector<Label*> labels = panel.AllInChildren<Label>();
        // The checks below read the last label, so the test stops here if the count is wrong.
        ASSERT_EQ(labels.size(), 18u);
        // The bottom edge of the last line has to stay above that of the panel, whatever the
        // length of the texts.
        EXPECT_GT(labels.back()->GetRect().ScreenBox().min.y, Rect::Of(&panel)->ScreenBox().min.y);
        EXPECT_EQ(labels.back()->Text(), language == LanguageId::Chinese ? "刷新" : "New goods");
    }
}

TEST_F(OverlayTest, TheFocusFrameStaysAboveTheOthers) {
    UI_Top_UISelector::EnsureOpened();
    app.Run(0.1);
    // This overlay opens later and would normally lie on top. The frame must still be the last
    // child.
    Open(UI_Top_Loading::Instance());
    app.Run(0.1);
    EXPECT_EQ(TopUILayer::instance()->GetObject().Children().back(), UI_Top_UISelector::Instance()->Asset());
}

using OverlayHandsTest = InputTest;

TEST_F(OverlayHandsTest, OverlaysWithAButtonCloseByAKey) {
    // Overlays don't disable the hero's controls. The code that opens them must do so.
    Scenes::FindNamed("Keel")->SetActive(false);
    const auto goOn = std::make_shared<KeshButtonMaskUIParam>();
    // The last one opens a window afterwards.
    const std::shared_ptr<KeshView> overlays[] = {UI_Top_ButtonMask::Instance(), UI_Top_Control::Instance(),
                                                  UI_Top_OperateIntroduce::Instance()};
    for (const std::shared_ptr<KeshView>& overlay : overlays) {
        TopUILayer::instance()->manager->OpenTop(overlay, nullptr, goOn);
        // Gives each overlay time to get ready for input before the key is pressed.
        app.Run(0.6);
        Tap({Key::E});
        EXPECT_FALSE(TopUILayer::instance()->manager->IsOpened(overlay)) << overlay->Asset()->Name();
    }
}

TEST_F(OverlayHandsTest, KeysInTextsAreShownForTheCurrentDevice) {
    const Json tree = Json::Parse(R"({ "include": "caption", "key": "" })");
    auto& label = *Scenes::Adopt(ReadTree(tree), Scenes::FindNamed("WindowLayer")).Get<LocalizationLabel>();
    label.ChangeText("<InputActionId=Dodge>");
    EXPECT_EQ(label.CurrentText(), "Space");
    // Input from a gamepad changes the current device. The label must replace the key name by a
    // sprite on its own, as its text is not set again.
    Play("pad A\nrun 0.2s");
    EXPECT_THAT(std::string(label.CurrentText()), testing::StartsWith("<sprite="));
}

// Runs the script of the test screens without its screenshots.
TEST(OverlayTour, TheScriptForTheTestScreensRuns) {
    std::ifstream file(ProgramFolder() / "tests/screens/tryout/tour.txt");
    std::string script;
    // A screenshot line becomes an empty line instead of disappearing, so the other commands keep
    // their line numbers in the script.
    for (std::string line; std::getline(file, line);) script += (line.starts_with("shot") ? "" : line) + "\n";
    LogTrace quiet;
    AppOptions options = AppOptions::ForGame(Display::None);
    options.withTestScreens = true;
    App app(options);
    EXPECT_EQ(PlayScript(app, script).failure, "");
}

using OverlayFrameTest = InterfaceTest;

TEST_F(OverlayFrameTest, TheFrameFollowsItsTargetAndHidesWithIt) {
    Rect& target = Show(R"({ "name": "Target", "size": [200, 100], "position": [300, -50], "scale": [2, 1, 1], "children": [
        { "name": "Plate", "active": false, "size": [40, 40], "position": [0, -50], "Picture": {} },
        { "name": "Glow", "active": false, "size": [400, 400], "Picture": {} } ] })");
    ComSelector& frame = *Show(R"({ "name": "Frame", "Picture": {}, "ComSelector": {} })").Get<ComSelector>();
    frame.Show(&target, UISelectorVisualState::Adjust);
    // The target's width is doubled by its scale, which makes 400 by 100. The frame adds 46 to the
    // width and 34 to the height.
    EXPECT_THAT(Find("Frame").Size(), IsAt(446, 134));
    // The middle of the screen is (960, 540), and the target lies (300, -50) from it. The frame is
    // there at once on Show, while later changes get a second to settle.
    EXPECT_THAT(MiddleOf("Frame"), IsAt(1260, 490));
    EXPECT_EQ(Find<Graphic>("Frame").GetColour(), frame.adjustColor);

    target.SetAnchoredPosition({0, 0});
    app.Run(1);
    EXPECT_THAT(MiddleOf("Frame"), IsAt(960, 540));
    // The frame includes a plate beyond the edge, but not a glow.
    for (const char* part : {"Plate", "Glow"}) Named(part).SetActive(true);
    app.Run(1);
    // The plate reaches from -30 down to -70, 20 beyond the target's edge at -50, so the height
    // grows from 134 to 154. The glow would have made it far larger.
    EXPECT_THAT(Find("Frame").Size(), IsAt(446, 154));
    target.GetObject().SetActive(false);
    app.Step();
    EXPECT_EQ(Find<Group>("Frame").Alpha(), 0);
}

}  // namespace
}  // namespace tallivar
