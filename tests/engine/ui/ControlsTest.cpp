/*
 * Works the interface controls with simulated pointer, wheel and key input and checks both what
 * they show and what their events report. Controls adds Watch, which writes an event into the
 * trace as name=value; taking the trace then proves the order of events and, when it is empty,
 * their absence. Scrolling and Typing build on it with a ready scroll view and an input field that
 * is already being edited. Input reaches the controls when the app steps, so a test that needs two
 * strokes in one frame reports them to Devices directly.
 */
#include "engine/assets/Assets.h"
#include "engine/core/System.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/Visible.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "tests/engine/ui/InterfaceTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

class Controls : public InterfaceTest {
protected:
    template <class T>
    void Watch(Event<T>& event, std::string name) {
        // The listener is added with the canvas as its first argument, and uses the fixture's
        // trace through this, so the fixture has to outlive it.
        event.Add(&canvas, [this, name](const T& value) { trace(Format("{0}={1}", name, value)); });
    }
};

TEST_F(Controls, AButtonShowsItsStateAndComesUpWhenSwitchedOff) {
    Button& button = *Show(R"({ "include": "button", "look": "brass" })").Get<Button>();
    const Vec2 rest = button.shifted->AnchoredPosition();
    Press(middle);
    EXPECT_EQ(button.Get<Picture>()->GetSprite()->Name(), "plate_pressed");
    EXPECT_THAT(button.shifted->AnchoredPosition() - rest, IsAt(0, -6));
    Release();
    app.Run(0.15);
    EXPECT_EQ(button.target->GetColour(), Colour::Hex(0xe2bb70));

    Press(middle);
    // No Release comes between the press and the switching off, so the button itself has to drop
    // its pressed sprite and its shift of 6.
    button.GetObject().SetActive(false);
    button.GetObject().SetActive(true);
    EXPECT_EQ(button.shifted->AnchoredPosition(), rest);
    EXPECT_EQ(button.Get<Picture>()->GetSprite()->Name(), "plate");
}

TEST_F(Controls, OneTabIsAlwaysOnAndTheOthersGoOffFirst) {
    Show(
        R"({ "include": "tabs", "name": "Tabs", "children": [{ "include": "tab", "name": "A", "on": true }, { "include": "tab", "name": "B" },
                                              { "include": "tab", "name": "C" }] })");
    for (const char* name : {"A", "B", "C"}) Watch(Find<Toggle>(name).changed, name);
    // The tab that goes off reports before the one that comes on, so a listener never sees two
    // tabs on. The second click changes nothing, because one tab has to stay on.
    Click("B");
    Click("B");
    EXPECT_EQ(trace.Take(), "A=False B=True");
    // A quiet change reports nothing, yet the group still turns B off and hides its mark.
    Find<Toggle>("C").SetQuietly(true);
    EXPECT_EQ(trace.Take(), "");
    EXPECT_FALSE(Find<Toggle>("B").mark->IsActive());

    Find<ToggleGroup>("Tabs").mayAllBeOff = true;
    // C is already on, so with mayAllBeOff set this click turns it off and leaves no tab on.
    Click("C");
    EXPECT_EQ(trace.Take(), "C=False");

    // Switching an object off and on puts its control at the end of Selectable::All, whatever its
    // place among its siblings.
    Named("A").SetActive(false);
    Named("A").SetActive(true);
    EXPECT_THAT(Selectable::All(), testing::ElementsAre(&Find<Toggle>("B"), &Find<Toggle>("C"), &Find<Toggle>("A")));
}

TEST_F(Controls, TheTabChosenWhileItsWindowIsClosedIsOnWhenItOpens) {
    Show(
        R"({ "include": "tabs", "name": "Tabs", "children": [{ "include": "tab", "name": "A", "on": true }, { "include": "tab", "name": "B" }] })");
    // Both directions are tried, so that the result cannot rest on which of the two tabs wakes
    // first when the window opens.
    for (const auto& [before, wanted] : {std::pair{"B", "A"}, {"A", "B"}}) {
        Click(before);
        Named("Tabs").SetActive(false);
        Find<Toggle>(wanted).SetQuietly(true);
        Named("Tabs").SetActive(true);
        EXPECT_TRUE(Find<Toggle>(wanted).IsOn()) << wanted;
        EXPECT_FALSE(Find<Toggle>(before).IsOn() || Find<Toggle>(before).mark->IsActive()) << before;
    }
}

TEST_F(Controls, ASliderFollowsThePointerInItsDirection) {
    Slider& slider = *Show(R"({ "include": "slider", "size": [200, 56], "value": 5, "max": 10, "wholeNumbers": true })").Get<Slider>();
    Watch(slider.changed, "v");
    // The handle stands at the middle for 5 of 10. Grabbing it 15 to the right must keep that
    // distance rather than jump the handle to the pointer.
    Press(middle + Vec2(15, 0));
    EXPECT_EQ(trace.Take(), "") << "taking the handle at its edge moves nothing";
    // The track is 200 wide, so a step of 1 is 20. The pointer has gone 56 - 15 = 41, which is
    // 2.05 steps and gives 7; without the kept distance, 56 / 20 = 2.8 would give 8. The height of
    // 300 does not count. At 58 the value is still 7 and nothing is reported, and 500 is held at
    // 10.
    MoveTo(middle + Vec2(56, 300));
    MoveTo(middle + Vec2(58, 300));
    MoveTo(middle + Vec2(500, 0));
    Release();
    EXPECT_EQ(trace.Take(), "v=7 v=10");

    // Values now grow to the left. A click 60 right of the middle is 0.2 of the way from the right
    // end, so 2, and a move to the left raises it to 3. The handle then stands at 0.3 from the
    // right, 40 right of the middle, and the fill is 0.3 * 200 = 60 long.
    slider.SetDirection(SlideDirection::Left);
    Click(middle + Vec2(60, 40));
    Send(&slider.GetObject(), Signal::Move, {.direction = {-1, 0}});
    EXPECT_EQ(trace.Take(), "v=2 v=3");
    EXPECT_THAT(slider.handle->ScreenBox().Centre(), IsAt(1000, 540));
    EXPECT_THAT(slider.fill->Size(), IsAt(60, 16));
}

TEST(Looks, AControlWithClipsPlaysTheOneOfEachState) {
    const ContentRoot root(
        {{"settings/Skin.json", R"({ "looks": { "jumpy": { "normal": { "clip": "Rest" }, "selected": { "clip": "Swell" } } } })"},
         {"clips/Rest.json", R"({ "length": 0.1, "keys": { "": { "Rect.scale": [[0, 1, 1]] } } })"},
         {"clips/Swell.json", R"({ "length": 0.1, "keys": { "": { "Rect.scale": [[0, 1, 1], [0.1, 2, 2]] } } })"}});
    App app;
    // The root has to be there before the tree is read, since the tree names a look and clips that
    // come from it.
    The<Assets>().AddRoot(root.Path());
    SceneObject& button = Scenes::Adopt(
        ReadTree(Json::Parse(R"({ "Rect": {}, "Button": { "look": "jumpy" }, "ClipPlayer": { "clips": ["Rest", "Swell"] } })")));
    for (const auto& [signal, scale] : {std::pair{Signal::Select, 2.f}, {Signal::Deselect, 1.f}}) {
        Send(&button, signal);
        // Longer than the 0.1 seconds of either clip, so the scale read is the clip's last key.
        app.Run(0.2);
        EXPECT_EQ(button.LocalScale().x, scale);
    }
}

// ---- Lists

class Scrolling : public Controls {
protected:
    // Ten items of 100 with gaps of 4.
    ScrollView& view = *Show(R"({ "size": [200, 250], "Picture": {},
        "ScrollView": { "content": "Content", "verticalBar": "Bar" },
        "children": [{ "name": "Content", "anchor": "top left", "size": [200, 1036] },
                     { "include": "scrollbar", "name": "Bar", "anchor": "right edge", "size": [12, 0], "position": [40, 0] }] })")
                            .Get<ScrollView>();
    // Members are initialised in the order they are declared, so view has to stay above this line.
    Rect& content = *view.content;
    // How far the content has been pushed up: 0 at the top of the list, 786 at its end, below 0
    // when it is pulled down past the top.
    float Offset() const { return content.AnchoredPosition().y; }
};

TEST_F(Scrolling, PositionsAreUpToDateAtOnceAndReportedOnceAFrame) {
    view.changed.Add(&canvas, [&](Vec2 position) { trace(Format("{0:0.000}", position.y)); });
    EXPECT_THAT(view.Range(), IsAt(0, 786));
    // Setting a position must also stop the glide, or this speed would carry the list on during
    // the Run below.
    view.velocity = {0, 500};
    view.SetPosition({1, 0});
    // Position counts from 1 at the top to 0 at the end, so the offset is (1 - position) * 786,
    // here 520. The content moves at once, but the event waits for the frame and reports just the
    // last of the two settings.
    view.SetPosition(Vertical, 1 - 520.f / 786);
    EXPECT_THAT(content.AnchoredPosition(), IsAt(0, 520));
    EXPECT_NEAR(view.Position().y, 0.338f, 0.001f);
    EXPECT_EQ(trace.Take(), "");
    app.Run(0.2);
    EXPECT_EQ(trace.Take(), "0.338");
    EXPECT_NEAR(view.verticalBar->Value(), 0.338f, 0.001f);

    // The offset of 520 stays while the range grows to 1290 - 250 = 1040, so the position becomes
    // 0.5.
    content.SetSize(Vertical, 1290);
    EXPECT_NEAR(view.Position().y, 0.5f, 0.001f);
    view.verticalBar->Set(0);
    EXPECT_NEAR(Offset(), 1040, 0.01f);
}

TEST_F(Scrolling, PositionSizeAndColourCanBeTweened) {
    auto& back = *view.Get<Picture>();
    ScrollTo(view, {0, 0}, 0.4f).Ease(Ease::Linear);
    Recolour(back, {1, 0, 0, 1}, 0.2f);
    app.Run(0.2);
    // Half the time of a linear scroll over the range of 786.
    EXPECT_NEAR(Offset(), 393, 0.1f);
    EXPECT_EQ(back.GetColour(), (Colour{1, 0, 0, 1}));

    Resize(back.GetRect(), {300, 100}, 0.2f);
    app.Run(0.2);
    EXPECT_THAT(back.GetRect().Size(), IsAt(300, 100));
}

TEST_F(Scrolling, AShortListRestsInsideAndAShrunkenOneIsPulledIn) {
    view.SetPosition(Vertical, 0);
    // The list is now shorter than the view while its offset is still 786, so it has to be drawn
    // back to the top.
    content.SetSize(Vertical, 100);
    app.Run(0.3);
    EXPECT_NEAR(Offset(), 0, 0.01f);

    // A list of 100 in a view of 250 has no range to scroll, but may rest anywhere inside. Neither
    // SetPosition nor a drag may move it from there for good.
    content.SetAnchoredPosition({0, -75});
    view.SetPosition(Vertical, 1);
    Press(middle);
    MoveTo(middle + Vec2(40, 40));
    Release();
    app.Run(0.3);
    EXPECT_THAT(content.AnchoredPosition(), IsAt(0, -75));
}

TEST_F(Scrolling, ListsOvershootGlideAndStopWhenTouched) {
    Press(middle);
    MoveTo(middle - Vec2(0, 500));
    app.Run(0.5);
    // The pull of 500 is damped: the list follows past its end, but by less than half the view's
    // height of 250.
    EXPECT_THAT(Offset(), testing::AllOf(testing::Gt(-125), testing::Lt(-60)));
    Release();
    app.Run(0.14);
    EXPECT_NEAR(Offset(), 0, 0.01f);

    Press(middle);
    // Moves of 4 per frame at 60 frames a second make a speed of 240, which the list keeps on
    // release.
    for (float y = 4; y <= 100; y += 4) MoveTo(middle + Vec2(0, y));
    Release();
    const float speed = view.velocity.y;
    EXPECT_NEAR(speed, 240, 15);
    app.Run(1);
    // A glide keeps 0.135 of its speed after one second.
    EXPECT_NEAR(view.velocity.y, speed * 0.135f, 1);
    Press(middle);
    EXPECT_EQ(view.velocity.y, 0);
    Release();

    The<Devices>().ReportWheel({0, 30});
    app.Step();
    EXPECT_NEAR(Offset(), 0, 0.01f) << "the wheel stretches nothing";
}

// ---- Drop-downs

TEST_F(Controls, ADropdownPicksOnAnyChangeAndClosesOnAPressElsewhere) {
    // This toggle stands behind the open list's surroundings as a witness: a press on it must
    // close the list without changing the toggle, so "behind" must never turn up in the trace.
    Watch(Show(R"({ "include": "toggle", "name": "Toggle", "position": [400, 0] })").Get<Toggle>()->changed, "behind");
    Dropdown& dropdown = *Show(R"({ "include": "dropdown", "value": 1, "options": ["Low", "Fair", "High"] })").Get<Dropdown>();
    Watch(dropdown.changed, "picked");
    Click(middle);
    ASSERT_EQ(dropdown.Toggles().size(), 3u);
    EXPECT_LT(dropdown.sheet->ScreenBox().max.y, dropdown.GetRect().ScreenBox().min.y);
    Click("Option 2");
    EXPECT_EQ(trace.Take(), "picked=2");
    EXPECT_EQ(dropdown.caption->Text(), "High");

    // Picking the same option again, pressing elsewhere, pressing the drop-down itself and
    // cancelling all close the list and report no change. The press on the drop-down must not open
    // it again at once.
    const std::function<void()> ways[] = {[&] { Click("Option 2"); }, [&] { Click("Toggle"); }, [&] { Click(middle); },
                                          [&] { Send(&dropdown.GetObject(), Signal::Cancel); }};
    for (const auto& close : ways) {
        Click(middle);
        EXPECT_TRUE(dropdown.Expanded());
        close();
        EXPECT_FALSE(dropdown.Expanded());
    }
    EXPECT_EQ(trace.Take(), "");

    // Near the lower edge there is no room below, so the sheet opens above. It is also scrolled to
    // the picked option, which leaves the first one out of sight.
    dropdown.GetRect().SetAnchoredPosition({0, -400});
    dropdown.SetOptions({"1", "2", "3", "4", "5", "6", "7", "8", "9", "Last"});
    dropdown.SetQuietly(9);
    dropdown.Show();
    EXPECT_GT(dropdown.sheet->ScreenBox().min.y, dropdown.GetRect().ScreenBox().max.y);
    EXPECT_TRUE(FindVisible("Option 9") && !FindVisible("Option 0"));
}

// ---- Input fields

class Typing : public Controls {
protected:
    // The field is a member with an initialiser, so it already exists when this body runs.
    // Activating it marks the old text, and the first letters typed replace it.
    Typing() {
        Watch(field.ended, "ended");
        field.Activate();
    }
    void Type(std::string text) { Stroke({.text = std::move(text)}); }
    // One stroke per frame, as the app steps after each.
    void Stroke(KeyStroke stroke) {
        The<Devices>().ReportStroke(std::move(stroke));
        app.Step();
    }

    InputField& field = *Show(R"({ "include": "field", "text": "old" })").Get<InputField>();
};

TEST_F(Typing, ANameIsComposedInPlace) {
    Type("a<b>");
    Stroke({.key = Key::Home});
    // Text being composed appears in the line at the caret but is not yet part of Text().
    // PlainText also shows that a typed <b> stays letters and does not become markup.
    The<Devices>().ReportComposition("ma luo");
    app.Step();
    EXPECT_EQ(field.line->PlainText(), "ma luoa<b>");
    EXPECT_EQ(field.Text(), "a<b>");

    Stroke({.key = Key::Return});
    EXPECT_TRUE(field.Editing()) << "that Return was the input method's";
    The<Devices>().ReportComposition("");
    Type("马洛");
    // Takes away one whole letter, although it has three bytes.
    Stroke({.key = Key::Backspace});
    EXPECT_EQ(field.line->PlainText(), "马a<b>");
}

TEST_F(Typing, MarkingCopyingAndRefusing) {
    field.accepts = [](char32_t letter) { return letter != '`'; };
    Type("night `ferry");
    // Marks the word to the left of the caret, which the cut then moves to the clipboard.
    Stroke({.key = Key::LeftArrow, .shift = true, .control = true});
    Stroke({.key = Key::X, .control = true});
    EXPECT_EQ(The<System>().Clipboard(), "ferry");
    // The line break is dropped on pasting, as this field has one line.
    The<System>().SetClipboard("tide\n");
    Stroke({.key = Key::V, .control = true});
    EXPECT_EQ(field.Text(), "night tide");

    // With a password the copy must leave the clipboard as it was, and without editable neither
    // Delete nor a letter may change the text. The ten dots stand for the ten letters of "night
    // tide".
    field.SetPassword(true);
    field.editable = false;
    Stroke({.key = Key::A, .control = true});
    Stroke({.key = Key::C, .control = true});
    Stroke({.key = Key::Delete});
    Type("x");
    EXPECT_EQ(The<System>().Clipboard(), "tide\n");
    EXPECT_EQ(field.line->Text(), "••••••••••");
}

TEST_F(Typing, AnEditEndsOnceAndKeepsTheKeysForThatFrame) {
    // Added after the watcher, so it writes second. While the end is being told the field still
    // holds the keyboard, and a frame later it has let go. Were an end told twice, the pair of
    // words would appear twice. Escape puts the old text back; the other ends keep the new one.
    field.ended.Add(&canvas, [&] { trace(The<Devices>().IsTyping() ? "keys" : "no keys"); });
    const std::pair<std::function<void()>, const char*> ends[] = {{[&] { Stroke({.key = Key::Escape}); }, "ended=old keys"},
                                                                  {[&] { Stroke({.key = Key::Return}); }, "ended=new keys"},
                                                                  {[&] { Click(Vec2(5, 5)); }, "ended=new keys"},
                                                                  {[&] { field.GetObject().SetActive(false); }, "ended=new keys"}};
    for (const auto& [end, told] : ends) {
        field.Activate();
        Type("new");
        end();
        app.Step();
        EXPECT_EQ(trace.Take(), told);
        EXPECT_FALSE(The<Devices>().IsTyping());
    }
}

TEST_F(Typing, AListenerMayBeginTheNextEdit) {
    field.ended.Add(&canvas, [&] {
        field.Set("");
        field.Activate();
    });
    // Reported without a step, so that Return and "dropped" arrive in the same frame. Letters that
    // follow the end of an edit in its frame must not fall into the edit that the listener begins.
    The<Devices>().ReportStroke({.key = Key::Return});
    Type("dropped");
    Type("kept");
    EXPECT_TRUE(field.Editing() && The<Devices>().IsTyping());
    EXPECT_EQ(field.Text(), "kept");
    // An edit is still open here, and if it ended while the fixture is taken down, the listener
    // would begin another.
    field.ended.RemoveAll();
}

TEST_F(Typing, AFieldThatReactivatesItselfKeepsTheKeyboard) {
    InputField& other = *Show(R"({ "include": "field" })").Get<InputField>();
    const Subscription again = field.ended.Add([&] { field.Activate(); });
    // Activating the other field ends this one's edit, and its listener takes the keyboard back in
    // the middle of that call. Just one of the two may be left editing.
    other.Activate();
    EXPECT_TRUE(field.Editing() && !other.Editing());
}

TEST_F(Typing, ALongTextSlidesSoThatTheCaretIsSeen) {
    Type(std::string(80, 'm'));
    EXPECT_TRUE(field.GetRect().ContainsScreenPoint(MiddleOf("Caret")));
    Click(field.GetRect().ScreenBox().At({0.5f, 0.5f}));
    Type("!");
    // The text has slid left to show its end, so the middle of the field lies near letter 72 of
    // 80. Without the slide a click there would land among the first letters.
    EXPECT_NEAR(static_cast<double>(field.Text().find('!')), 72, 2);
}

}  // namespace
}  // namespace tallivar
