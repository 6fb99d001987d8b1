/*
 * Builds small trees of objects from JSON, lets simulated time pass with app.Run, and compares
 * sizes, positions and reported words with worked-out values. Listeners write words to a trace,
 * and Take hands over what has gathered and empties it, so each check sees only the events since
 * the one before. Window clips are tested on a real window in a menu scene, the other widgets on
 * trees passed to Show. Many checks interrupt a motion halfway, because the rules about dropped
 * callbacks and kept origins only show there.
 */
#include "engine/assets/Assets.h"
#include "engine/core/time/Time.h"
#include "engine/render/Cutout.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/spare/ui/components/motion/BezierGenerate.h"
#include "game/spare/ui/components/motion/GraphicFade.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/motion/CountUpText.h"
#include "game/ui/components/motion/CustomScroll.h"
#include "game/ui/components/motion/ScaleEffect.h"
#include "game/ui/components/motion/UIDisplay.h"
#include "game/ui/components/motion/UIProgressLerp.h"
#include "tests/engine/ui/InterfaceTest.h"
#include "tests/game/ui/hub/InMenu.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/Near.h"

namespace tallivar {
namespace {

// Holds one window whose sheet stands at (40, 100). The clips move the sheet relative to that
// place, so the tests measure each offset against these two numbers.
class WindowClipTest : public InMenu {
protected:
    WindowClipTest() {
        // Members are initialised before this body runs, so the window and its sheet both exist
        // here. The window receives a sheet that already stands in the scene, which lets the tests
        // read its position and alpha directly.
        window->SetAsset(&sheet);
        window->AddListener(KeshScreen::SHOWED, &log, [this] { trace("shown"); });
        window->AddListener(KeshScreen::CLOSED, &log, [this] { trace("closed"); });
    }

    // Each opening gets a motion of its own. Close passes none, and the closing still takes time
    // as long as the clip for it exists.
    void Open() { Visitor::Window()->Open(window, std::make_shared<AnimationMotion>()); }
    void Close() { Visitor::Window()->Close(window.get()); }
    Vec2 Place() const { return sheet.Get<Rect>()->AnchoredPosition(); }

    std::shared_ptr<KeshWindow> window = Visitor::Logic()->Instance<KeshWindow>();
    SceneObject& sheet =
        Scenes::Adopt(ReadTree(Json::Parse(R"({ "include": "window", "position": [40, 100] })")), Scenes::FindNamed("WindowLayer"));
};

TEST_F(WindowClipTest, AWindowIsDealtToItsOwnPlaceAlsoInAPause) {
    // Gameplay time stands still from here on, so the movement below proves that window clips
    // don't depend on it.
    TimeScaleManager::SetGameplayTimeScale(0, 8);
    Open();
    // The clip starts 24 below the window's own place: 100 - 24 = 76, with x left at 40. This
    // holds directly after Open, before any time has passed, so the window can't flash at its
    // final place first.
    EXPECT_THAT(Place(), IsAt(40, 76));
    EXPECT_EQ(sheet.Get<Group>()->Alpha(), 0);
    app.Run(0.15);
    // The window overshoots its place before it settles. "shown" must wait for the end of the
    // clip, which falls between 0.15 s and 0.22 s.
    EXPECT_GT(Place().y, 100);
    EXPECT_EQ(trace.Take(), "");
    app.Run(0.07);
    EXPECT_EQ(trace.Take(), "shown");
    EXPECT_THAT(Place(), IsAt(40, 100));

    Close();
    app.Run(0.1);
    EXPECT_LT(Place().y, 95);
    app.Run(0.05);
    EXPECT_EQ(trace.Take(), "closed");
}

TEST_F(WindowClipTest, AWindowClosedWhileOpeningIsNeverShown) {
    Open();
    // In the test above, "shown" had not come after 0.15 s, so at 0.1 s the opening is still under
    // way. The 0.3 s after Close would be enough for a leftover "shown" to arrive if closing
    // didn't cancel it.
    app.Run(0.1);
    Close();
    app.Run(0.3);
    EXPECT_EQ(trace.Take(), "closed");
}

TEST_F(WindowClipTest, WithoutItsClipAMotionEndsAtOnce) {
    // Removing the last clip leaves the closing without one. No time passes between Close and
    // Take, so "closed" has to be reported within the call itself.
    sheet.Get<AnimationController>()->clips.pop_back();
    Open();
    app.Run(0.3);
    Close();
    EXPECT_EQ(trace.Take(), "shown closed");
}

class MotionWidgetsTest : public InterfaceTest {
protected:
    // Moves the pointer in 20 equal steps and releases it exactly at from + by. A drag by -700
    // thus moves 35 at a time. The cast matters: in whole numbers step / 20 would be 0 until the
    // last step.
    void Drag(Vec2 from, Vec2 by) {
        Press(from);
        for (int step = 1; step <= 20; ++step) MoveTo(from + by * (static_cast<float>(step) / 20));
        Release();
    }
};

TEST_F(MotionWidgetsTest, AHudWidgetPlaysOneClipForEachChange) {
    Show(R"({ "name": "Map", "Group": {}, "UIDisplay": { "animationController": "." }, "ShakableUI": {},
              "UIAnimationController": { "clips": ["WindowClose", "WindowOpen"], "autoPlay": false }, "DealtSheet": {} })");
    UIDisplay& map = Find<UIDisplay>("Map");
    map.ShowUI();
    // The map is already visible, so ShowUI has nothing to change and must not start a clip.
    EXPECT_EQ(map.animationController->CurrentState(), nullptr);
    map.HideUI();
    EXPECT_FALSE(map.GetObject().IsActive());
    map.ShowUI();
    // Only a real change from hidden to shown plays a clip, here index 1, the "WindowOpen" of the
    // list above.
    EXPECT_EQ(map.animationController->CurrentIndex(), 1);
    app.Run(0.3);

    // Five shakes start 0.07 s apart. A shake that took the momentary position for its place of
    // rest would leave the map displaced at the end, so (0, 0) shows that the original place is
    // kept.
    for (int blow = 0; blow < 5; ++blow) {
        Find<ShakableUI>("Map").Shake(0.3f);
        app.Run(0.07);
    }
    app.Run(0.3);
    EXPECT_THAT(Find("Map").AnchoredPosition(), IsAt(0, 0));
}

TEST_F(MotionWidgetsTest, AProgressBarMovesAtConstantSpeed) {
    UIProgressLerp& bar = *Show(R"({ "Rect": {}, "UIProgressLerp": { "lerpSpeed": 24 } })").Get<UIProgressLerp>();
    bar.onValueChanged.Add(&log, [this](float value) { trace(Format("{0:0.#}", value)); });
    bar.SetProgressSmooth(1.5f);
    app.Run(0.2);
    // Each step adds 0.4, which is the speed 24 times a sixtieth of a second. The target 1.5 is
    // cut to 1, and after the bar arrives 1 is reported once more and then nothing.
    EXPECT_EQ(trace.Take(), "0.4 0.8 1 1");

    bar.SetProgressSmooth(0);
    bar.SetProgressInstant(0.3f);
    app.Run(0.2);
    // The smooth change takes its first step, from 1 to 0.6, inside the call. The instant one then
    // sets 0.3 and drops the target 0, otherwise lower values would follow.
    EXPECT_EQ(trace.Take(), "0.6 0.3 0.3");
}

TEST_F(MotionWidgetsTest, APagedViewRestsOnPagesAndTakesOverTheSwipesOfAListInside) {
    // The view is 400 wide and its content 1200, which makes three pages with 800 of travel. The
    // list covers all the pages, so every drag from the middle starts on the list and not on the
    // book.
    Show(R"({ "name": "Book", "size": [400, 400], "Picture": {},
              "CustomScrollRect": { "content": "Pages", "vertical": false }, "CustomScroll": { "pageNum": 3, "moveSpeed": 5 },
              "children": [{ "name": "Pages", "anchor": "left", "size": [1200, 400],
                "children": [{ "name": "List", "anchor": "fill", "size": [0, 0], "Picture": {},
                               "CustomScrollRect": { "content": "Rows", "horizontal": false },
                               "children": [{ "name": "Rows", "anchor": "top", "size": [1200, 900] }] }] }] })");
    CustomScroll& book = Find<CustomScroll>("Book");
    book.onBeginDrag.Add(&log, [this](int page) { trace(Format("from{0}", page)); });
    book.onEndDrag.Add(&log, [this](int page) { trace(Format("at{0}", page)); });

    // A drag by 150 is 0.375 of a page and falls back to page 0. One by 700 is 1.75 pages but
    // still lands on page 1. The vertical one belongs to the list, so the book reports nothing.
    // The last, 260 or 0.65 of a page, leads back to page 0.
    const std::pair<Vec2, std::string> drags[] = {
        {{-150, 0}, "from0 at0"}, {{-700, 0}, "from0 at1"}, {{0, 150}, ""}, {{260, 0}, "from1 at0"}};
    for (const auto& [by, told] : drags) {
        Drag(middle, by);
        app.Run(1);
        EXPECT_EQ(trace.Take(), told);
        // With three pages the scroll position runs 0, 0.5, 1, hence the index times 0.5. The
        // second of running time before it lets the view come to rest on its page.
        EXPECT_NEAR(Find<ScrollView>("Book").Position(Horizontal), book.CurrentIndex() * 0.5, 1e-3);
    }
    // The rows are 500 taller than the list (900 - 400), so the vertical drag by 150 covers about
    // 0.3 of the travel.
    EXPECT_LT(Find<ScrollView>("List").Position(Vertical), 0.9);

    // Changing the page from code moves the book without any drag event.
    book.JumpPage(0);
    book.LastPage();
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(MotionWidgetsTest, AScaledPictureStillPassesClicksToItsButton) {
    // The face covers the middle of its parent button and has a picture of its own, so the pointer
    // meets the face first. The click has to reach the button through it.
    Show(R"({ "name": "Button", "Picture": {}, "Button": {},
              "children": [{ "name": "Face", "scale": [2, 2, 2], "Picture": {}, "ScaleEffect": { "enableBreath": true } }] })");
    Find<Button>("Button").clicked.Add(&log, [this] { trace("clicked"); });
    const auto settled = [this](float seconds) {
        app.Run(seconds);
        return Named("Face").LocalScale().x;
    };
    // With time scaled to 0, the effects below can only advance if they run on unscaled time.
    Time::SetScale(0);

    MoveTo(middle);
    // The factors apply to the original scale 2: hovering gives 2 * 1.1 = 2.2, and pressing gives
    // 2 * 1.2 = 2.4, not 1.2 times the hovered size.
    EXPECT_FLOAT_EQ(settled(0.2f), 2.2f);
    Press(middle);
    EXPECT_FLOAT_EQ(settled(0.2f), 2.4f);
    Release();
    EXPECT_EQ(trace.Take(), "clicked");

    // An idle object pulses around its original size, not around the last one.
    MoveTo({0, 0});
    // The pulse peaks at 2 * 1.05 = 2.1 and is back at 2 after another 0.6 s.
    EXPECT_NEAR(settled(0.7f), 2.1, 0.01);
    EXPECT_NEAR(settled(0.6f), 2, 0.01);
}

TEST_F(MotionWidgetsTest, ANewFadeDropsTheCallbackOfTheOld) {
    GraphicFade& fade =
        *Show(R"({ "Group": {}, "GraphicFade": { "openTime": 0.2, "closeTime": 0.2, "isRaycast": true } })").Get<GraphicFade>();
    const Group& group = *fade.Get<Group>();
    fade.CloseFade([this] { trace("closed"); });
    app.Run(0.1);
    // A group that is closing stops blocking the pointer at once, not only when it has become
    // invisible.
    EXPECT_FALSE(group.Blocks());
    // The opening starts halfway through the closing of 0.2 s. The trace must hold "opened" alone,
    // because the interrupted closing loses its callback.
    fade.OpenFadeWithOutCloseA([this] { trace("opened"); });
    app.Run(0.3);
    EXPECT_EQ(trace.Take(), "opened");
    EXPECT_TRUE(group.Blocks() && group.Alpha() == 1);

    // With a duration of 0 each closing ends within its own call. The first callback has therefore
    // run before the second call could drop it, and a fade that is already closed still answers
    // with its callback.
    fade.closeTime = 0;
    fade.CloseFade([this] { trace("closed"); });
    fade.CloseFade([this] { trace("again"); });
    EXPECT_EQ(trace.Take(), "closed again");
    EXPECT_FALSE(fade.GetObject().IsActive());
}

TEST_F(MotionWidgetsTest, AFadeClosedWhileInactiveStaysClosed) {
    GraphicFade& fade = *Show(R"({ "Group": {}, "GraphicFade": { "openTime": 0.2, "closeTime": 0.2 } })").Get<GraphicFade>();
    fade.OpenFade();
    app.Run(0.1);
    // The opening is stopped at 0.1 s of 0.2 s. On an inactive object CloseFade doesn't wait: it
    // finishes and calls back within the call.
    fade.GetObject().SetActive(false);
    fade.CloseFade([this] { trace("closed"); });
    EXPECT_EQ(trace.Take(), "closed");
    fade.GetObject().SetActive(true);
    // 0.3 s is longer than the rest of the opening. If the old fade went on after the object was
    // reactivated, alpha would rise above 0.
    app.Run(0.3);
    EXPECT_EQ(fade.Get<Group>()->Alpha(), 0);
}

TEST_F(MotionWidgetsTest, ACountCanBeCompletedRestartedAndRetargeted) {
    CountUpText& count = *Show(R"({ "Label": {},
        "CountUpText": { "autoPlay": false, "useStartValue": true, "startValue": 100, "endValue": 700, "useExtraStr": true, "extraStr": "+{0}" } })")
                              .Get<CountUpText>();
    // A reference follows the label as it changes. A copy would keep the text from before the
    // count.
    const std::string& text = count.Get<Label>()->Text();
    count.Restart();
    app.Run(0.5);
    // Half a second brings the count halfway from 100 to 700: 100 + 600 * 0.5 = 400. The extra
    // string then puts the plus sign in front.
    EXPECT_EQ(text, "+400");
    count.GetTween().Complete();
    EXPECT_EQ(text, "+700");
    EXPECT_FALSE(count.GetTween().IsPlaying());

    // Without a start value the count begins at the current value. From 700 towards 100, a quarter
    // of a second gives 700 - 600 * 0.25 = 550.
    count.useStartValue = count.useExtraStr = false;
    count.SetCurrentValue(700);
    count.endValue = 100;
    count.Play();
    app.Run(0.25);
    EXPECT_EQ(text, "550");
}

TEST_F(MotionWidgetsTest, ATemplatesTweensRunTogetherAndEndWithTheLongest) {
    Show(R"({ "name": "Sign", "Label": { "text": "Closed" }, "Cutout": {},
        "ComponentDo": { "variableName": "visibleLetters", "useStartValue": true, "startValue": 0, "endValue": 6,
                         "duration": 0.6, "autoPlay": false },
        "MaterialDo": { "propertyName": "_Color", "endValue": "#000000", "ease": "", "autoPlay": false },
        "MultiInspectorTween": { "doTweens": [".", ".:2"], "autoPlay": false } })");
    // The template only names the variable to change. The object that has this variable is
    // assigned here and must be set before Play.
    Find<ComponentDo>("Sign").component = Find<Label>("Sign");
    MultiInspectorTween& both = Find<MultiInspectorTween>("Sign");
    both.onComplete.Add(&log, [this] { trace("complete"); });
    both.Play();
    app.Run(0.5);
    // The letters need 0.6 s, so after 0.5 s there are 6 * 0.5 / 0.6 = 5. The colour is only
    // halfway to black by then, which makes it the longer tween, and "complete" has to wait for
    // it.
    EXPECT_EQ(Find<Label>("Sign").visibleLetters, 5);
    EXPECT_NEAR(Find<Cutout>("Sign").Value(values::colour).AsColour().r, 0.5, 0.01);
    EXPECT_EQ(trace.Take(), "");
    app.Run(0.5);
    EXPECT_EQ(trace.Take(), "complete");

    Find<ComponentDo>("Sign").ResetTween();
    EXPECT_EQ(Find<Label>("Sign").visibleLetters, 0);
}

TEST_F(MotionWidgetsTest, ALineRevealsEachOfItsTextsAtTheSamePace) {
    Show(R"({ "name": "Line", "Label": {},
              "ComponentDo": { "variableName": "visibleLetters", "useStartValue": true, "startValue": 0, "autoPlay": false } })");
    ComponentDo& reveal = Find<ComponentDo>("Line");
    reveal.component = Find<Label>("Line");
    for (const int letters : {6, 20}) {
        // A tenth of a second for each letter gives durations of 0.6 s and 2 s. Both texts
        // therefore show 5 letters after 0.5 s.
        reveal.duration = 0.1f * static_cast<float>(letters);
        reveal.endValue = Json(letters);
        // The tween of the previous round was made for another duration and end value. It is
        // dropped so that Play starts from the new ones.
        reveal.DropTween();
        reveal.Play();
        app.Run(0.5);
        EXPECT_EQ(Find<Label>("Line").visibleLetters, 5);
        reveal.GetTween().Complete();
        EXPECT_EQ(Find<Label>("Line").visibleLetters, letters);
    }
}

TEST_F(MotionWidgetsTest, TweenGroupsThatContainEachOtherAreReportedOnce) {
    // The outer group contains the inner one, which names its parent as a member. Following the
    // members would never end, so the loop must be noticed, and exactly one warning may come of
    // it.
    Show(R"({ "Rect": {}, "MultiInspectorTween": { "doTweens": ["Inner"] },
              "children": [{ "name": "Inner", "MultiInspectorTween": { "doTweens": [".."], "autoPlay": false } }] })");
    app.Run(0.1);
    EXPECT_THAT(log.warnings, testing::ElementsAre(testing::HasSubstr("among its own members")));
}

TEST_F(MotionWidgetsTest, APictureCoversItsParentAndKeepsItsShape) {
    Show(R"({ "size": [300, 170], "children": [
        { "name": "Cover", "Picture": { "sprite": "icon/token_1" }, "AutoSizeImage": { "margin": [10, 0] } }] })");
    const Vec2 drawn = Find<Picture>("Cover").GetSprite()->Size();
    // The width is the parent's 300 plus the margin 10. The height follows from the proportions of
    // the sprite and is rounded up.
    EXPECT_THAT(Find("Cover").Size(), IsAt(310, std::ceil(310 * drawn.y / drawn.x)));
}

TEST_F(MotionWidgetsTest, OnePictureKeepsTheSizeOfAnotherHoweverItIsAnchored) {
    Show(R"({ "size": [300, 200], "RectSizeSync": { "image1": "Plate", "image2": "Glow" }, "children": [
        { "name": "Plate", "size": [120, 50] }, { "name": "Glow", "anchor": "fill", "size": [0, 0] }] })");
    // Glow is stretched over its parent, so its real size depends on the parent's 300 by 200. The
    // result must be 120 by 50 all the same.
    EXPECT_EQ(Find("Glow").Size(), Vec2(120, 50));
}

TEST_F(MotionWidgetsTest, PressesPassThroughTransparentPartsOfAPicture) {
    Show(R"({ "name": "Below", "size": [100, 100], "Picture": {}, "Button": {}, "children": [
        { "name": "Disc", "size": [100, 100], "Picture": { "sprite": "ui/disc" }, "ClearAlphaRaycast": {}, "Button": {} }] })");
    // The listener keeps the pointer and not a copy of the name. It stays valid because it points
    // to a string literal.
    for (const char* name : {"Below", "Disc"}) Find<Button>(name).clicked.Add(&log, [this, name] { trace(name); });
    Click(middle);
    // This point lies inside the square of 100 by 100 but about 68 from its middle, beyond the
    // disc's radius of 50. The press falls through to the button below.
    Click(middle + Vec2(48, 48));
    EXPECT_EQ(trace.Take(), "Disc Below");
}

TEST_F(MotionWidgetsTest, TipsAreShownInTheScenesTipLabel) {
    Show(R"({ "name": "Hint", "Label": { "text": "old" }, "TipsText": { "txt_Tips": "." }, "children": [
        { "name": "Lamp", "Picture": {}, "Button": { "clicked": [{ "on": ".", "call": "Tips" }] }, "StartTips": { "context": "Oil first" } }] })");
    Click("Lamp");
    EXPECT_EQ(Find<Label>("Hint").Text(), "Oil first");
}

TEST_F(MotionWidgetsTest, ARoomWipeFollowsItsStateMachine) {
    // The wipe clip raises the amount from 0 to 1 in one second, while the clear clip holds it at
    // 0. The machine changes between them with the value "Switch". The root has to be added before
    // Show, because the tree names the machine it contains.
    const ContentRoot root(
        {{"clips/test_wipe.json", R"({ "length": 1, "keys": { "": { "RoomSwitchTransition.fillAmount": [[0, 0], [1, 1]] } } })"},
         {"clips/test_clear.json", R"({ "length": 1, "keys": { "": { "RoomSwitchTransition.fillAmount": [[0, 0]] } } })"},
         {"machines/test_wipe.json", R"({ "values": { "Switch": false }, "states": {
                                "Clear": { "clip": "test_clear", "to": [{ "state": "Wiped", "if": "Switch" }] },
                                "Wiped": { "clip": "test_wipe", "to": [{ "state": "Clear", "if": "!Switch" }] } } })"}});
    The<Assets>().AddRoot(root.Path());
    Show(
        R"({ "name": "Wipe", "Picture": {}, "RoomSwitchTransition": { "image": ".", "animator": "." }, "StateMachine": { "controller": "test_wipe" },
              "Button": { "clicked": [{ "on": ".", "call": "Play" }] }, "children": [
              { "name": "Back", "Button": { "clicked": [{ "on": "..", "call": "Revers" }] } }] })");
    const auto amountAfter = [&](const char* button) {
        Find<Button>(button).clicked.Raise();
        app.Run(0.5);
        return Find<Picture>("Wipe").values.Find("_Progress")->AsNumber();
    };
    // Half a second of the wipe gives about 0.5, with some tolerance for the change of state.
    // Going back leads to the clear clip, whose only key is exactly 0.
    EXPECT_NEAR(amountAfter("Wipe"), 0.5, 0.1);
    EXPECT_EQ(amountAfter("Back"), 0);
}

TEST_F(MotionWidgetsTest, VisualsAreSortedAStepForEachCentimetre) {
    const SceneObject& pile = Scenes::Adopt(ReadTree(Json::Parse(R"({ "SortLayerController": { "sortDepend": "DependY" },
        "children": [{ "name": "A", "position": [0, 0.125, 0], "Cutout": {} }, { "name": "B", "position": [0, -2, 0], "Cutout": {} }] })")));
    app.Step();
    // The order is the height times -100, so lower objects get higher numbers: -2 gives 200, and
    // 0.125 gives -12.5, which becomes -12.
    EXPECT_EQ(pile.ChildAt(0).Get<Cutout>()->Order(), -12);
    EXPECT_EQ(pile.ChildAt(1).Get<Cutout>()->Order(), 200);
}

TEST(BezierGenerateTest, CurvesOfEachDegreeRunFromTheFirstPointToTheLast) {
    const Vec3 a(0, 0, 0), b(0, 16, 0), c(16, 16, 0), d(16, 0, 0), e(32, 0, 0);
    // Three points are taken at 0, 0.5 and 1. The middle one is a/4 + b/2 + c/4 = (4, 12).
    EXPECT_THAT(BezierGenerate::GeneratePosArr(3, {a, b, c}), testing::ElementsAre(a, Vec3(4, 12, 0), c));
    // The cubic weights at 0.25 are 27, 27, 9 and 1 sixty-fourths, which gives x = 2.25 + 0.25 and
    // y = 6.75 + 2.25. At 0.5 the quartic weights are 1, 4, 6, 4 and 1 sixteenths, giving 192/16 =
    // 12 and 160/16 = 10.
    EXPECT_THAT(BezierGenerate::CreatePoint({a, b, c, d}, 0.25f), LiesAt(Vec3(2.5f, 9, 0)));
    EXPECT_THAT(BezierGenerate::CreatePoint({a, b, c, d, e}, 0.5f), LiesAt(Vec3(12, 10, 0)));
    // A single point can't be spread between two ends, so the result is just the first point
    // given.
    EXPECT_THAT(BezierGenerate::GeneratePosArr(1, {c, b, a}), testing::ElementsAre(c));
}

}  // namespace
}  // namespace tallivar
