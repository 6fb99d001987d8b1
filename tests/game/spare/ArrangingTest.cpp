// Small widgets that arrange objects: snapping scroll views, hands of cards, grids of copies, charts.
#include "engine/ui/drawing/Label.h"
#include "game/spare/ui/components/charts/MeshPictures.h"
#include "game/spare/ui/components/lists/GridTweener.h"
#include "game/spare/ui/components/lists/GroupScroll.h"
#include "game/spare/ui/components/lists/KeshInstanceList.h"
#include "game/spare/ui/components/lists/RectInfo.h"
#include "game/spare/ui/components/lists/ScrollRectOnCenter.h"
#include "tests/engine/ui/InterfaceTest.h"

namespace tallivar {
namespace {

using ArrangingTest = InterfaceTest;

// A property without surrounding braces, meant to be inserted into an object by Format.
constexpr std::string_view fiveItems =
    R"("children": [{ "name": "A", "Label": {} }, { "name": "B", "Label": {} }, { "name": "C", "Label": {} },
                                                       { "name": "D", "Label": {} }, { "name": "E", "Label": {} }])";

// Doubled braces become single ones in the result. The text for the view gets its comma from the
// template, but the text for the content has to end with its own comma unless it is empty, because
// the children follow it directly.
std::string ScrollingRow(std::string_view onView, std::string_view onContent) {
    return Format(R"({{ "name": "View", "size": [240, 100], "Picture": {{}}, {0}, "children": [
        {{ "name": "Content", "anchor": "left", "size": [500, 100], "Row": {{ "controlsWidth": false, "controlsHeight": false }}, {1} {2} }}] }})",
                  onView, onContent, fiveItems);
}

TEST_F(ArrangingTest, ADraggedViewIsLimitedAndSnapsBack) {
    Show(ScrollingRow(
        R"("ScrollRectOnCenter": { "content": "Content", "vertical": false, "inertia": false }, "ScrollRectOnCenterShow": {})", ""));
    Press(middle);
    MoveTo(middle - Vec2(900, 0));
    app.Step();
    // The content starts at the view's left edge, 960 - 120 = 840, and so ends at 1340. The full
    // drag would take that end to 440, but the limit holds it at 930.
    EXPECT_NEAR(RectInfo(Find("Content")).maxX, 930, 0.1);
    Release();
    app.Run(1);
    // After the release the last item is drawn back to the middle of the view, which is also the
    // middle of the screen.
    EXPECT_THAT(MiddleOf("E"), IsAt(960, 540));
    // D is one place away from the middle, so it is slightly faded and turned, unlike an item at
    // rest in the centre.
    EXPECT_NEAR(Find<Label>("D").Alpha(), 0.9, 0.01);
    EXPECT_NEAR(Named("D").LocalAngles().x, 45, 0.1);

    // Removing the centred item must make the view choose among those that are left, so a stored
    // list of children would fail here.
    DestroyNow(Named("E"));
    app.Run(1);
    EXPECT_THAT(MiddleOf("D"), IsAt(960, 540));
}

TEST_F(ArrangingTest, AGroupScrollsToItsChosenChildAndHidesGraphicsOutOfView) {
    Show(ScrollingRow(R"("ScrollView": { "content": "Content", "limits": "none" })",
                      R"("GroupScrollOnCenter": {}, "GroupScrollShowHelper": {},)"));
    GroupScrollOnCenter& group = Find<GroupScrollOnCenter>("Content");
    group.ButtonChooseSelf("C");
    app.Run(1);
    // Five items share 500 units, so the middle of C lies 250 from the content's left end. The
    // shift puts it on the view's left edge, where the content is anchored.
    EXPECT_EQ(Find("Content").AnchoredPosition().x, -250);
    // With this shift C covers -50 to 50, D 50 to 150 and E 150 to 250 of a view that is 240 wide.
    // Being partly in view is enough to stay enabled, while A and B lie wholly outside.
    for (const char* name : {"A", "B", "C", "D", "E"}) trace(Find<Label>(name).Enabled() ? name : "-");
    EXPECT_EQ(trace.Take(), "- - C D E");

    // An object that isn't a child leaves the choice at 2, but an unknown name resets it to 0.
    group.ButtonChooseSelf(canvas);
    EXPECT_EQ(group.CurrentChildIndex(), 2);
    group.ButtonChooseSelf("Z");
    EXPECT_EQ(group.CurrentChildIndex(), 0);
}

TEST_F(ArrangingTest, ADraggedCardGetsAGapAndIsAdded) {
    Rect& hand = Show(
        Format(R"({{ "name": "Hand", "size": [0, 100], "HorizontalGridTweener": {{ "spacing": 10, "padding": [20, 30, 0, 0] }}, {0} }})",
               fiveItems));
    GridTweener& tweener = *hand.Get<GridTweener>();
    // Inactive children take no room in the layout, though they still count in the sibling indexes
    // used below.
    Named("B").SetActive(false);
    Named("E").SetActive(false);
    app.Step();
    // Three cards remain: 20 + 3 * 100 + 2 * 10 + 30 = 370.
    EXPECT_EQ(hand.Width(), 370);
    // C is the second visible card and covers 130 to 230. Its middle at 180 is measured from the
    // middle of the hand, at 185.
    EXPECT_THAT(Find("C").AnchoredPosition(), IsAt(180 - 185, 0));

    Rect& card = Show(R"({ "name": "Card", "size": [50, 100], "position": [60, 0] })");
    tweener.DisposeItem(card);
    app.Step();
    // The usual distance is 110. The gap adds the card's width of 50 and one more spacing of 10.
    EXPECT_EQ(MiddleOf("D").x - MiddleOf("C").x, 170);
    // The card gets index 3, the place of D, because the hidden B still counts: A 0, B 1, C 2, D
    // 3.
    EXPECT_THAT(tweener.GetIndexItem(3), testing::ElementsAre(&card));
    EXPECT_THAT(tweener.GetIndexItem(2), testing::IsEmpty());
    EXPECT_TRUE(tweener.AddItemToChild(card));
    EXPECT_EQ(card.GetObject().SiblingIndex(), 3);
}

TEST_F(ArrangingTest, AColumnOfCardsFitsItsRectangle) {
    Rect& column = Show(Format(R"({{ "name": "Pile", "size": [100, 0], "VerticalGridTweener": {{}}, {0} }})", fiveItems));
    // The first child starts at the top edge; reversing the order puts it at the bottom edge
    // instead.
    EXPECT_EQ(Find("A").ScreenBox().max.y, column.ScreenBox().max.y);
    column.Get<GridTweener>()->isReverse = true;
    app.Step();
    EXPECT_EQ(Find("A").ScreenBox().min.y, column.ScreenBox().min.y);
}

TEST_F(ArrangingTest, AnInstanceGridConvertsBetweenCellsAndPositions) {
    InstanceList& grid = SceneObject::Make("Grid").Add<InstanceList>();
    grid.prefab = SceneObject::Make("Crate");
    grid.hCount = 3;
    grid.vCount = 2;
    // The copies are made during the first step, so until then a lookup finds nothing.
    EXPECT_EQ(grid.GetGameObject({0, 0}), nullptr);
    app.Step();

    for (const SceneObject* copy : grid.GetObject().Children()) trace(copy->Name());
    EXPECT_EQ(trace.Take(), "0_0 1_0 2_0 0_1 1_1 2_1");
    // Cells are 1.1 apart and rows go downwards: 2 * 1.1 = 2.2 and -1 * 1.1 = -1.1.
    EXPECT_THAT(grid.GetGameObject({2, 1})->LocalPosition(), IsAt(2.2f, -1.1f));
    // A cell outside the grid is moved to the nearest one inside, here from (5, -2) to (2, 0).
    EXPECT_THAT(grid.GetLocalPosition({5, -2}), IsAt(2.2f, 0));
    EXPECT_EQ(grid.GetIndexByPosition({-0.5f, -1.5f, 0}), KeshPoint2(0, 1));
    // Rounding goes down: -0.5 / 1.1 gives column -1, and 1.5 / 1.1 gives row 1. By default the
    // column is then limited to 0, which the false argument turns off.
    EXPECT_EQ(grid.GetIndexByPosition({-0.5f, -1.5f, 0}, false), KeshPoint2(-1, 1));
    EXPECT_EQ(grid.GetGameObject(grid.GetLeft({0, 1})), nullptr);

    using enum KeshDirection;
    // Neighbours aren't limited to the grid: down gives row 2 although the last row is 1. No
    // direction gives (0, 0), not the starting cell.
    const std::pair<KeshDirection, KeshPoint2> neighbours[] = {
        {left, {0, 1}}, {right, {2, 1}}, {up, {1, 0}}, {down, {1, 2}}, {none, {0, 0}}};
    for (const auto& [direction, cell] : neighbours) EXPECT_EQ(grid.GetPointByDirection({1, 1}, direction), cell);
    for (const KeshPoint2 corner : {grid.GetRightMost(1), grid.GetDownMost(2)}) EXPECT_EQ(corner, KeshPoint2(2, 1));
    for (const KeshPoint2 corner : {grid.GetLeftMost(0), grid.GetUpMost(0)}) EXPECT_EQ(corner, KeshPoint2(0, 0));
    grid.SetGameObject(nullptr, {2, 1});
    EXPECT_EQ(grid.GetGameObject({2, 1}), nullptr);
}

TEST_F(ArrangingTest, ARadarChartIsClockwiseAndARibbonBends) {
    const DimensionImage& radar = *Show(R"({ "DimensionImage": { "dimensionList": [1, 2, 3, 4] } })").Get<DimensionImage>();
    // Each corner lies as far from the middle as its value: the second points right by 2 and the
    // third down by 3, hence clockwise.
    EXPECT_THAT(radar.Corner(1), IsAt(2, 0));
    EXPECT_THAT(radar.Corner(2), IsAt(0, -3));

    const GraphicLine& ribbon = *Show(R"({ "GraphicLine": { "begin": "From", "middle": "Via", "end": "To", "num": 3 }, "children": [
        { "name": "From" }, { "name": "Via", "position": [50, 80, 0] }, { "name": "To", "position": [100, 0, 0] }] })")
                                     .Get<GraphicLine>();
    app.Run(0.1);
    // The ribbon bends towards the middle object without touching it, reaching a quarter of its
    // height: 80 / 4 = 20.
    EXPECT_THAT(ribbon.PosArr()[1], IsAt(50, 20));
}

}  // namespace
}  // namespace tallivar
