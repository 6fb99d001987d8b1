/*
 * Checks a controller that selects one of several named pages and the bindings that change objects
 * to suit the page. Each test builds a tree, changes the page and reads the result from the
 * objects. Bindings are reached even while their objects are inactive, and ForceSync applies the
 * current page again without a change of selection. The later tests deal with gradual changes and
 * with sizes scaled from a reference resolution.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Catalogue.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/ui/components/pages/SizeBindings.h"
#include "tests/engine/ui/InterfaceTest.h"

namespace tallivar {
namespace {

class PagesTest : public InterfaceTest {
protected:
    // Builds a card of 1920 by 1080 with the pages a, b and c around the given children. Its own
    // braces are doubled because Format reads single ones as placeholders. The children are
    // inserted as an argument, so theirs stay single.
    UIController& Card(std::string_view children) {
        const char* card =
            R"({{ "name": "Card", "size": [1920, 1080], "UIController": {{ "pages": ["a", "b", "c"] }}, "children": [{0}] }})";
        return *Show(Format(card, children)).Get<UIController>();
    }
    bool IsShown(std::string_view name) { return Named(name).IsActive(); }
};

// Writes the object's name and the page for every call, so a test can see the order of calls and
// any repeats. It refers to the fixture's trace, which must outlive it.
struct TracedBinding : PageBinding {
    explicit TracedBinding(Trace& trace) : trace(trace) {}
    void ShowPage(std::string_view pageName, Arrival) override { trace(Format("{0}:{1}", ObjectName(), pageName)); }

    Trace& trace;
};

TEST_F(PagesTest, AChangeIsReportedToListenersAndThenToAllBindingsBelow) {
    UIController& card = Card(R"({ "name": "Asleep", "active": false }, { "name": "Awake" })");
    Named("Asleep").Add<TracedBinding>(trace);
    Named("Awake").Add<TracedBinding>(trace);
    card.onChanged.Add(&log, [this](int index, const std::string& name) { trace(Format("{0}{1}", index, name)); });
    // Throws away anything reported while the bindings were being added.
    trace.Take();

    card.SetSelectedIndex(5);
    // Index 5 is cut to the last page, c. The awake binding hears of the change before the
    // listener does, and then all bindings below are called, including the sleeping one. That is
    // why "Awake:c" appears twice.
    EXPECT_EQ(trace.Take(), "Awake:c 2c Asleep:c Awake:c");
    // Next doesn't wrap around at the last page, and an unknown name changes nothing. The third
    // call cuts -3 to 0 and stays silent, which only the report of page a after ForceSync reveals.
    card.Next();
    card.SetSelectedPage("nowhere");
    card.SetSelectedIndex(-3, true);
    EXPECT_EQ(trace.Take(), "");
    card.ForceSync();
    EXPECT_EQ(trace.Take(), "Awake:a 0a Asleep:a Awake:a");
}

TEST_F(PagesTest, PagesWithoutANameGetOne) {
    UIController& card = Card("");
    card.SetPages({"a", "", "a"});
    // An empty name is replaced by one made from the index, so the page at 1 becomes "p1". For a
    // name that occurs twice the first page counts, and an empty name finds none.
    EXPECT_EQ(card.TryGetIndex("p1"), 1);
    EXPECT_EQ(card.TryGetIndex("a"), 0);
    EXPECT_EQ(card.TryGetIndex(""), std::nullopt);
}

TEST_F(PagesTest, HiddenObjectsAreShownEvenIfTheyWereNeverActive) {
    Show(R"({ "name": "Page", "size": [9, 9], "children": [
        { "name": "Card", "UIController": { "pages": ["a", "b"] }, "children": [
            { "name": "NeverAwake", "active": false, "UIControllerBinding": { "includePages": ["b"] } },
            { "name": "Excluded", "UIControllerBinding": { "includePages": ["b"], "excludePages": ["b"] } }] },
        { "name": "Elsewhere", "UIControllerBinding": { "controller": "../Card", "includePages": ["b"] } }] })");
    // An object that was never active can't have signed up with the controller itself, so the
    // controller must find it. "Elsewhere" lies outside the card and is linked by its path.
    EXPECT_FALSE(IsShown("NeverAwake") || IsShown("Elsewhere") || IsShown("Excluded"));
    Find<UIController>("Card").SetSelectedPage("b");
    EXPECT_TRUE(IsShown("NeverAwake"));
    EXPECT_TRUE(IsShown("Elsewhere"));
    // The page is on both lists, and the exclusion wins.
    EXPECT_FALSE(IsShown("Excluded"));
}

TEST_F(PagesTest, NestedPageChangesWork) {
    UIController& card = Card(R"(
        { "name": "Inner", "active": false, "UIController": { "pages": ["x"] },
          "UIControllerBinding": { "controller": "..", "includePages": ["b"] },
          "children": [{ "name": "Sized", "size": [1, 1], "UIControllerSizeAutoByReference": { "referenceResolution": [1920, 1080],
              "layouts": [{ "pageName": "x", "referenceRect": { "sizeDelta": [40, 40] } }, { "referenceRect": { "sizeDelta": [7, 7] } }] } }] },
        { "name": "After", "active": false, "UIControllerBinding": { "includePages": ["b"] } })");
    // Showing "Inner" wakes a second controller in the middle of the card's own page change. The
    // card must still reach "After", which comes later in the tree.
    card.SetSelectedPage("b");
    EXPECT_TRUE(IsShown("Inner") && IsShown("After"));
    // The layout named x is preferred to the one without a page name, which would give 7 by 7.
    EXPECT_THAT(Find("Sized").Size(), IsAt(40, 40));
}

TEST_F(PagesTest, BindingsSetAlphaInteractableAndText) {
    UIController& card = Card(R"(
        { "include": "button", "name": "Faded", "UIControllerBinding": { "includePages": ["b"], "mode": "CanvasGroupAlpha", "unmatchAlpha": 0.25 } },
        { "name": "Rank", "Label": {}, "UIControllerTextSwap": { "map": [{ "pageName": "a", "text": "I" }, { "pageName": "b", "text": "II" }] } })");
    const auto state = [&] {
        const Group& group = Find<Group>("Faded");
        return Format("{0} {1} {2} {3}", group.Alpha(), group.Blocks(), Find<Button>("Faded").Interactable(), Find<Label>("Rank").Text());
    };
    // On a page that doesn't match, the group gets the alpha 0.25 and also stops blocking and
    // reacting.
    EXPECT_EQ(state(), "0.25 False False I");
    card.Next();
    EXPECT_EQ(state(), "1 True True II");
    card.Next();
    // Page c has no text of its own, so the label keeps the one from page b.
    EXPECT_EQ(state(), "0.25 False False II");
}

TEST_F(PagesTest, BindingsSetSpritesAndStateMachineValues) {
    UIController& card = Card(R"({ "name": "Gem", "size": [1, 1], "Picture": {},
        "UIControllerSpriteSwap": { "map": [{ "pageName": "b", "sprite": "ui/coin", "preserveNativeSize": true }] },
        "UIControllerAnimatorBinding": { "map": [
            { "pageName": "b", "boolParam": "lit", "boolValueWhenMatch": true, "intParam": "rank", "intValueWhenMatch": 3 }] } })");
    StateMachine& machine = Named("Gem").Add<StateMachine>();
    const auto plan = std::make_shared<MachinePlan>();
    plan->Read({}, R"({ "values": { "lit": false, "rank": 0 }, "states": { "Idle": {} } })");
    machine.SetController(plan);
    card.Next();
    // The second step leads to page c, which has no entry in either map. The sprite and the
    // machine's values must stay as page b set them.
    card.Next();
    ASSERT_TRUE(Find<Picture>("Gem").GetSprite());
    EXPECT_EQ(Find("Gem").Size(), Find<Picture>("Gem").GetSprite()->Size());
    EXPECT_TRUE(machine.GetBool("lit"));
    EXPECT_EQ(machine.GetInt("rank"), 3);
}

TEST_F(PagesTest, ACapturedLayoutIsRestoredWithItsPage) {
    UIController& card = Card(R"({ "name": "Profiled", "size": [10, 20], "UIControllerSizeBindingPro": {} },
                                 { "name": "Scaled", "size": [30, 40], "UIControllerSizeAutoByReference": {} })");
    auto& profiled = Find<UIControllerSizeBindingPro>("Profiled");
    profiled.SetOrUpdatePreset("a", "Default", {});
    // The second call uses the same page and profile and so replaces the empty preset from the
    // line above.
    profiled.SetOrUpdatePreset("a", "Default", profiled.CaptureCurrent(SizePresetType::SizeDelta, false));
    Find<UIControllerSizeAutoByReference>("Scaled").SaveCurrentPageLayout();
    for (const char* name : {"Profiled", "Scaled"}) Find(name).SetSize({1, 1});
    // The page is still a, so selecting it would be no change. ForceSync applies the captured
    // layouts again.
    card.ForceSync();
    EXPECT_THAT(Find("Profiled").Size(), IsAt(10, 20));
    EXPECT_THAT(Find("Scaled").Size(), IsAt(30, 40));
}

TEST_F(PagesTest, ColoursAndSizesChangeGraduallyDuringAPause) {
    UIController& card = Card(R"({ "name": "Gem", "Picture": { "colour": "#ffffff80" },
        "UIControllerColorBinding": { "mode": "LerpOverTime", "preserveAlpha": true,
                                      "map": [{ "pageName": "a", "color": "#000000" }, { "pageName": "b", "color": "#ffffff" }] },
        "UIControllerSizeBindingPro": { "mode": "LerpOverTime", "ease": "Linear", "variants": [
            { "pageName": "a", "preset": { "sizeDelta": [100, 100] } }, { "pageName": "b", "preset": { "sizeDelta": [5, 5] } },
            { "pageName": "b", "profile": "Landscape", "preset": { "sizeDelta": [300, 100] } }] } })");
    const Graphic& gem = Find<Graphic>("Gem");
    // Lets the values of the first page settle, so the change below starts from black and 100 by
    // 100.
    app.Run(0.3);
    Time::SetScale(0);
    card.Next();
    app.Run(0.1);
    EXPECT_NEAR(gem.GetColour().r, 0.75, 0.01);
    // After 0.1 s the linear size is halfway from 100 to 300. The colour is already at 0.75, so it
    // doesn't change linearly. The target width is 300 and not 5 because the landscape variant is
    // preferred to the general one.
    EXPECT_THAT(Find("Gem").Size(), IsAt(200, 100));
    app.Run(0.2);
    // The map's colours are opaque, but the alpha 0x80 = 128 from the template is kept.
    EXPECT_EQ(gem.GetColour(), Colour::FromBytes(255, 255, 255, 128));
    EXPECT_THAT(Find("Gem").Size(), IsAt(300, 100));
}

TEST_F(PagesTest, LayoutsAreScaledFromTheReferenceResolution) {
    UIController& card = Card(R"({ "name": "Sized", "size": [1, 1], "UIControllerSizeAutoByReference": {
        "referenceResolution": [3840, 1080], "layouts": [{ "referenceRect": { "sizeDelta": [100, 100] } }] } })");
    using enum ReferenceFitMode;
    // The card has half the reference width and the full height, so the factors are 0.5 and 1.
    // Their geometric mean is 0.7071, their average 0.75, the smaller one 0.5 and the larger one
    // 1. The last mode applies each factor to its own axis.
    const std::pair<ReferenceFitMode, Vec2> cases[] = {{MatchWidthOrHeight, Vec2(70.71f)},
                                                       {MatchWidthOrHeightLinear, Vec2(75)},
                                                       {FitInside, Vec2(50)},
                                                       {Fill, Vec2(100)},
                                                       {AxisIndependent, {50, 100}}};
    for (const auto& [mode, size] : cases) {
        Find<UIControllerSizeAutoByReference>("Sized").fitMode = mode;
        // Changing the mode alone doesn't resize anything here, so the current page is applied
        // again for each case.
        card.ForceSync();
        EXPECT_THAT(Find("Sized").Size(), IsAt(size.x, size.y));
    }
}

}  // namespace
}  // namespace tallivar
