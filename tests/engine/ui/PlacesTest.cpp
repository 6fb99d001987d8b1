#include "engine/core/Screen.h"
#include "engine/core/scene/Copy.h"
#include "engine/ui/Skin.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Layout.h"
#include "engine/ui/places/LayoutElement.h"
#include "engine/ui/places/LayoutGroups.h"
#include "tests/engine/ui/InterfaceTest.h"

namespace tallivar {
namespace {

using Places = InterfaceTest;

TEST_F(Places, ANewPivotMovesTheRectangle) {
    Rect& rect = Show(R"({ "anchor": "top left", "size": [100, 50], "position": [10, -20] })");
    EXPECT_THAT(rect.WorldCorners(), testing::ElementsAre(IsAt(10, 1010), IsAt(10, 1060), IsAt(110, 1060), IsAt(110, 1010)));
    rect.SetPivot({0.5f, 0.5f});
    EXPECT_THAT(rect.WorldCorners()[0], IsAt(-40, 1035));
    EXPECT_THAT(rect.WorldCorners()[2], IsAt(60, 1085));

    rect.GetObject().SetPosition({200, 1000, 0});
    EXPECT_THAT(rect.AnchoredPosition(), IsAt(200, -80));
    EXPECT_THAT(Copy(rect, &canvas).WorldCorners()[0], IsAt(150, 975));
    EXPECT_THAT(Show(R"({ "pivot": [1, 1], "anchor": "left" })").Pivot(), IsAt(1, 1));
}

TEST_F(Places, SizesAndOffsetsKeepTheAnchors) {
    Rect& rect =
        Show(R"({ "anchor": "fill", "size": [-40, -20], "children": [{ "name": "Inner", "anchor": "right edge", "size": [10, 0] }] })");
    EXPECT_THAT(rect.Size(), IsAt(1880, 1060));
    rect.SetSize(Horizontal, 500);
    EXPECT_THAT(rect.SizeDelta(), IsAt(-1420, -20));

    rect.SetOffsetMin({5, 100});
    EXPECT_THAT(rect.OffsetMax(), IsAt(-710, -10));
    EXPECT_THAT(Find("Inner").ScreenBox().min, IsAt(1200, 100));
    EXPECT_THAT(Find("Inner").Size(), IsAt(10, 970));
}

TEST_F(Places, OnlyTheFlatPartOfATransformIsInverted) {
    Rect& rect = Show(R"({ "size": [100, 100], "rotation": [60, 0, 0], "scale": [2, 1, 0] })");
    EXPECT_THAT(*rect.FromScreen(middle + Vec2(20, 20)), IsAt(10, 40));
    rect.GetObject().SetLocalScale({0, 1, 1});
    EXPECT_FALSE(rect.FromScreen(middle));
}

TEST_F(Places, LayoutFollowsTheScreenSizeAndTextWrapsTheSame) {
    Rect& corner = Show(R"({ "anchor": "top right", "size": [430, 50],
                             "Label": { "text": "Two bells until the quay is under water. 两声钟响后，码头就要淹了。" } })");
    const Label& label = *corner.Get<Label>();
    const std::pair breaks(label.FirstLetterOfLine(1), label.FirstLetterOfLine(2));
    corner.SetSize(label.PreferredSize(430));

    const std::pair<Vec2Int, Vec2Int> screens[] = {{{1440, 1080}, {1663, 1247}}, {{2400, 1080}, {2147, 966}}, {{1280, 720}, {1920, 1080}}};
    for (const auto& [pixels, units] : screens) {
        The<Screen>().Resize(pixels);
        EXPECT_EQ(Vec2Int(glm::round(Find("Canvas").Size())), units);
        EXPECT_THAT(corner.ScreenBox().max, IsAt(pixels.x, pixels.y));
        EXPECT_EQ(std::pair(label.FirstLetterOfLine(1), label.FirstLetterOfLine(2)), breaks);
    }
}

TEST_F(Places, AVeryWideScreenStillShowsWhatIsTall) {
    EXPECT_FLOAT_EQ(1080 / Canvas::ScaleFor({3840, 1080}), 960);
    EXPECT_FLOAT_EQ(Canvas::ScaleFor({1920, 1080}), 1);
}

TEST_F(Places, ARowDistributesItsSpace) {
    Rect& row = Show(R"({ "anchor": "bottom left", "size": [0, 100], "Row": { "spacing": 10, "padding": [5, 0, 5, 0], "align": "right" },
        "children": [{ "name": "A", "size": [30, 30], "LayoutElement": { "minimum": [20, 0], "preferred": [100, 40] } },
                     { "name": "Off", "active": false, "size": [30, 30] },
                     { "name": "Ignored", "LayoutElement": { "ignored": true, "preferred": [70, 70] } },
                     { "name": "B", "size": [50, 30], "LayoutElement": { "minimum": [40, 0], "preferred": [200, 300] } }] })");
    const auto spans = [&](float width) {
        row.SetSize(Horizontal, width);
        Layout::UpdateNow();
        return Vec4(Find("A").ScreenBox().min.x, Find("A").Width(), Find("B").ScreenBox().min.x, Find("B").Width());
    };
    EXPECT_EQ(spans(420), Vec4(105, 100, 215, 200)) << "aligned as a block";
    EXPECT_EQ(spans(200), Vec4(5, 60, 75, 120)) << "halfway between minimum and preferred";
    EXPECT_EQ(spans(50), Vec4(5, 20, 35, 40)) << "past the end";
    EXPECT_EQ(Vec2(Find("A").ScreenBox().min.y, Find("B").Height()), Vec2(30, 100));

    Find<LayoutElement>("A").SetFlexible({3, 0});
    row.Get<Row>()->SetExpands(Horizontal, true);
    EXPECT_EQ(spans(420), Vec4(5, 175, 190, 225));
    row.Get<Row>()->SetReversed(true);
    EXPECT_EQ(spans(420), Vec4(240, 175, 5, 225));

    Find("A").SetSizeDelta({30, 30});
    Find("B").SetSizeDelta({50, 30});
    row.Get<Row>()->SetControls(Horizontal, false);
    EXPECT_EQ(spans(200), Vec4(165, 30, 55, 50)) << "each at the right of its cell";
}

TEST_F(Places, TextsWithoutEnoughSpaceExtendBelowTheBox) {
    Rect& panel = Show(R"({ "anchor": "bottom left", "size": [420, 280], "position": [40, 44],
                            "Column": { "padding": [18, 16, 18, 16], "spacing": 6, "expandsWidth": true } })");
    std::vector<Rect*> texts;
    for (const float height : {34, 28, 24, 24, 24, 24, 24, 24, 24, 24}) {
        SceneObject& text = SceneObject::Make("Text", &panel.GetObject());
        text.Add<Label>().SetText("Move");
        text.Add<LayoutElement>().SetMinimum({-1, height});
        texts.push_back(text.Get<Rect>());
    }
    Layout::Rebuild(panel);
    EXPECT_THAT(texts, testing::Each(testing::Property(&Rect::Width, 384)));
    EXPECT_EQ(texts[0]->ScreenBox().max.y, 308);
    EXPECT_THAT(texts[2]->ScreenBox().min, IsAt(58, 210));
    EXPECT_THAT(texts[2]->ScreenBox().max, IsAt(442, 234));
    EXPECT_GE(texts[7]->ScreenBox().min.y, 44);
    EXPECT_LT(texts[8]->ScreenBox().min.y, 44);
}

TEST_F(Places, NestedGroupsFollowTextAndChildrenInTheSameFrame) {
    Rect& box = Show(R"({ "size": [200, 0], "Column": { "expandsWidth": true }, "FitContent": { "height": true }, "children": [
        { "name": "Line", "Row": {}, "children": [{ "name": "Text", "Label": { "size": 50, "text": "一二三" } }] },
        { "name": "Cells", "Grid": { "cell": [60, 20], "gap": [10, 5] },
          "children": [{ "name": "C1", "Rect": {} }, { "name": "C2", "Rect": {} }, { "name": "C3", "Rect": {} }, { "name": "C4", "Rect": {} }] }] })");
    EXPECT_THAT(box.Size(), IsAt(200, 64 + 45));
    EXPECT_THAT(Find("C4").BoxIn(Find("Cells")).min - Find("Cells").Box().min, IsAt(0, 0));

    Find<Label>("Text").SetText("一二三四五");
    Named("C2").SetActive(false);
    app.Step();
    EXPECT_THAT(box.Size(), IsAt(200, 128 + 20));

    Destroy(Named("Line"));
    app.Run(2.0 / 60);
    EXPECT_THAT(box.Size(), IsAt(200, 20));
}

// Wants more whenever it got something.
class Greedy : public Component, public SizeListener {
public:
    void OnResized() override { Get<LayoutElement>()->SetPreferred(Get<Rect>()->Size() + 1.f); }
};

TEST_F(Places, AnEndlessLayoutIsLoggedAndContinuesInTheNextFrame) {
    Rect& rect = Show(R"({ "name": "Greedy", "size": [10, 10], "FitContent": { "width": true }, "LayoutElement": {} })");
    rect.GetObject().Add<Greedy>().OnResized();
    app.Step();
    EXPECT_EQ(rect.Width(), 4);
    EXPECT_THAT(log.warnings, testing::ElementsAre(testing::HasSubstr("Canvas/Greedy")));
    app.Step();
    EXPECT_EQ(rect.Width(), 8);
}

TEST_F(Places, APositionThatAGroupIgnoresIsReported) {
    const DetachedTree tree = ReadTree(Json::Parse(R"({ "Row": {}, "children": [
        { "name": "Left", "Rect": {} },
        { "name": "Moved", "Rect": {}, "position": [5, 0] },
        { "name": "Free", "Rect": {}, "LayoutElement": { "ignored": true }, "position": [5, 0] } ] })"));
    Row& row = *tree->Get<Row>();
    std::vector<std::string> faults;
    row.Check(faults);
    EXPECT_THAT(faults, testing::ElementsAre(testing::StartsWith("its Row ignores the position of Moved")));
    row.SetEnabled(false);
    row.Check(faults);
    EXPECT_EQ(faults.size(), 1u);
}

TEST_F(Places, ALabelReportsChangesAtOnceAndKeepsOverriddenStyles) {
    Label& label = *Show(R"({ "Rect": {}, "Label": { "size": 20, "colour": "brass", "style": "big" } })").Get<Label>();
    EXPECT_EQ(Copy(label).Size(), 20);
    EXPECT_EQ(label.GetColour(), Colour::Hex(0xd9a441));
    const Label& faint = *Show(R"({ "Rect": {}, "Label": { "alpha": 0.5, "style": "caption" } })").Get<Label>();
    EXPECT_EQ(faint.GetColour(), Skin::Get().StyleNamed("caption").colour.value.WithAlpha(0.5f));

    const Subscription heard = Label::Changed().Add([&](Label& changed) { trace(Format("{0:0}", changed.RenderedSize().y)); });
    label.SetText("1");
    label.SetText("1");
    label.SetStyle("display");
    label.PreferredSize("another text");
    EXPECT_EQ(trace.Take(), "24 67");
}

}  // namespace
}  // namespace tallivar
