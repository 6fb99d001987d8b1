/*
 * Checks two list components: UIVirtualList, which builds items just for the entries near the
 * view, and UIListComponent, which makes one row per entry. Virtual lists come from MakeList(),
 * whose renderer names items after their entries and traces them, so the trace shows what was
 * rendered and in which order. A list needs its renderer and count before RefreshAll(); a new
 * scroll position takes effect at the next step or ForceLayoutNow(). By default an item is 100
 * high with a gap of 4, so in a vertical list entry n starts at 104 * n. Screen y grows upwards,
 * so max.y is an upper edge.
 */
#include "engine/core/Screen.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "tests/engine/ui/InterfaceTest.h"

namespace tallivar {
namespace {

class VirtualListTest : public InterfaceTest {
protected:
    // The renderer names each item after its entry.
    UIVirtualList& MakeList(std::string_view fields, int count, std::string_view place = R"("size": [500, 250])") {
        // Tests may call this repeatedly, so the earlier list goes first and lookups by name meet
        // the new one.
        DestroyNow(Scenes::FindNamed("List"));
        Show(Format(R"({{ "name": "List", {0}, "Picture": {{}}, "ScrollView": {{ "content": "Content" }},
                          "UIVirtualList": {{ "itemPrefab": "Item", {1} }},
                          "children": [{{ "name": "Content", "size": [0, 0] }},
                                       {{ "name": "Item", "active": false, "size": [1, 1], "Picture": {{}}, "UIComponent": {{}} }}] }})",
                    place, fields));
        UIVirtualList& list = Find<UIVirtualList>("List");
        list.BindRenderer([this](UIComponent& item, int index) {
            item.GetObject().SetName(Format("{0}", index));
            trace(item.ObjectName());
        });
        list.SetDataCount(count);
        list.RefreshAll();
        return list;
    }

    // One column in the 500 by 250 view: entries 0 to 2 start at 0, 104 and 208 and are visible,
    // and entry 3 is built in reserve.
    static constexpr std::string_view column = R"("layoutMode": "Vertical")";
};

// The reserve is one line on either side of the visible ones, cut off at the ends of the data.
// Offset 786 is the end of ten entries: 10 * 100 + 9 * 4 - 250. The padding case leaves 500 - 10 -
// 10 - 30 = 450 of width and 250 - 150 - 60 = 40 of height, enough to see entry 0. In the grid,
// 500 / 4 = 125 wide and 125 / 1.25 = 100 high; rows 1 to 3 are visible, rows 0 to 4 are built,
// and the last row ends at entry 17.
TEST_F(VirtualListTest, CreatesItemsForVisibleLinesAndOneMore) {
    const struct {
        std::string_view fields;
        int count;
        float offset;
        IndexRange seen, built;
        Vec2 itemSize;
    } cases[] = {
        {column, 10, 0, {0, 2}, {0, 3}, {500, 100}},
        {column, 10, 300, {2, 5}, {1, 6}, {500, 100}},
        {column, 10, 786, {7, 9}, {6, 9}, {500, 100}},
        {column, 0, 0, {-1, -1}, {}, {500, 100}},
        {R"("viewBuffer": 0, "padding": [10, 150, 10, 0], "extraSafePadding": [0, 60, 30, 0])", 10, 0, {0, 0}, {0, 0}, {450, 100}},
        {R"("layoutMode": "Grid", "constraintCount": 4, "aspectWH": 1.25)", 18, 110, {4, 15}, {0, 17}, {125, 100}},
        {R"("responsiveMode": "FitWidth_AutoColumns", "spacing": [10, 4])", 100, 0, {0, 8}, {0, 11}, {160, 100}},
        {R"("responsiveMode": "FitWidth_AutoColumns", "spacing": [10, 4], "maxItemWidth": 100)", 100, 0, {0, 11}, {0, 15}, {120, 100}},
        {R"("responsiveMode": "FullWidthCard", "constraintCount": 3, "percentOfViewportWidth": 0.5)", 9, 0, {0, 2}, {0, 3}, {250, 100}},
        {R"("layoutMode": "Horizontal", "responsiveSizing": false, "constraintCount": 2)", 99, 250, {4, 15}, {2, 17}, {100, 100}},
        {R"("layoutMode": "Horizontal", "responsiveMode": "FitHeight_AutoRows", "aspectWH": 2)", 99, 0, {0, 5}, {0, 7}, {246, 123}},
    };
    for (const auto& [fields, count, offset, seen, built, itemSize] : cases) {
        SCOPED_TRACE(Format("{0}, {1} entries at {2}", fields, count, offset));
        UIVirtualList& list = MakeList(fields, count);
        // Scrolling forward moves the content left in a horizontal list and up in a vertical one,
        // hence the opposite signs.
        list.content->SetAnchoredPosition(list.layoutMode == LayoutMode::Horizontal ? Vec2(-offset, 0) : Vec2(0, offset));
        app.Step();

        EXPECT_EQ((IndexRange{list.GetFirstVisibleIndex(), list.GetLastVisibleIndex()}), seen);
        EXPECT_THAT(list.RuntimeItemSize(), IsAt(itemSize.x, itemSize.y));
        // Stops here on a mismatch, because the loop below uses this range to index the children.
        ASSERT_EQ(list.ActiveRange(), built);
        for (int index = built.first; index <= built.last; ++index) {
            // Children must stand in entry order from the first built one: for the range 1 to 6,
            // child 0 is named "1".
            EXPECT_EQ(Named("Content").ChildAt(index - built.first).Name(), Format("{0}", index));
        }
    }
}

// Notes at Init() whether its object is already active. The notes are static because the list
// creates the items itself and the test holds no reference to them.
struct InitWitness : UIComponent {
    static void Describe(Fields<InitWitness>& f) { f.Base<UIComponent>(); }
    void Init() override {
        activeAtInit.push_back(GetObject().IsActive());
        UIComponent::Init();
    }
    static inline std::vector<bool> activeAtInit;
};
REGISTER(InitWitness);

TEST_F(VirtualListTest, AnItemIsReadyBeforeItIsSeen) {
    Show(R"({ "name": "List", "size": [500, 250], "Picture": {}, "ScrollView": { "content": "Content" },
              "UIVirtualList": { "itemPrefab": "Item", "layoutMode": "Vertical" },
              "children": [{ "name": "Content", "size": [0, 0] }, { "name": "Item", "active": false, "size": [1, 1], "InitWitness": {} }] })");
    UIVirtualList& list = Find<UIVirtualList>("List");
    list.BindRenderer([](UIComponent&, int) {});
    list.SetDataCount(3);
    list.RefreshAll();
    ASSERT_FALSE(InitWitness::activeAtInit.empty());
    EXPECT_FALSE(InitWitness::activeAtInit.front());
}

// ForceLayoutNow() must build the item without a frame passing, or there would be no box to
// compare. Start comes last, so that the entry is also the first visible one afterwards.
TEST_F(VirtualListTest, ScrollingToAnEntryCreatesItsItemAtOnce) {
    UIVirtualList& list = MakeList(column, 10000);
    const Area view = Find("List").ScreenBox();
    for (const int index : {500, 9000}) {
        const auto boxAt = [&](AlignMode align) {
            list.ScrollToIndex(index, align);
            list.ForceLayoutNow();
            return Ref(list.TryGetActiveItem(index))->GetRect().ScreenBox();
        };
        EXPECT_NEAR(boxAt(AlignMode::End).min.y, view.min.y, 0.2);
        EXPECT_NEAR(boxAt(AlignMode::Center).Centre().y, view.Centre().y, 0.2);
        EXPECT_NEAR(boxAt(AlignMode::Start).max.y, view.max.y, 0.2);
        EXPECT_EQ(list.GetFirstVisibleIndex(), index);
    }
    // An index past the end stops at the last entry. Six children are enough for four visible
    // lines and one in reserve on either side; more would mean that items pile up while scrolling.
    list.ScrollToIndex(20000, true);
    EXPECT_EQ(list.GetLastVisibleIndex(), 9999);
    EXPECT_LE(Named("Content").ChildCount(), 6);
}

// Scrolling to entry 2 shows 208 to 458, so entries 1 to 5 are built. Entries 1 to 3 existed
// already, and just 4 and 5 are rendered. RefreshItem(9) does nothing because entry 9 has no item.
TEST_F(VirtualListTest, RendersAnItemAgainOnlyOnRequest) {
    UIVirtualList& list = MakeList(column, 10);
    EXPECT_EQ(trace.Take(), "0 1 2 3");
    list.ScrollToIndex(2, true);
    list.ForceLayoutNow();
    app.Run(0.1);
    EXPECT_EQ(trace.Take(), "4 5");
    list.RefreshItem(3);
    list.RefreshItem(9);
    list.RefreshAll();
    EXPECT_EQ(trace.Take(), "3 1 2 3 4 5");
}

// Twenty entries are 20 * 100 + 19 * 4 = 2076 high, so the furthest offset is 1826. Entry 17, from
// 1768 to 1868, is the first one visible there, and 16 is the reserve.
TEST_F(VirtualListTest, AListThatShrinksWhileAtItsEndShowsItsNewEnd) {
    UIVirtualList& list = MakeList(column, 1000);
    list.ScrollToIndex(999, false);
    list.SetDataCount(20);
    app.Step();
    EXPECT_EQ(list.ActiveRange(), (IndexRange{16, 19}));
    EXPECT_NEAR(Find("19").ScreenBox().min.y, Find("List").ScreenBox().min.y, 0.1);
}

// Three entries take 308 and five take 516 of the 900 high screen, so the middle entry sits at its
// centre. Fifty do not fit, and the list then starts at the upper edge.
TEST_F(VirtualListTest, AShortListStaysCentredThroughNewSizesAndCounts) {
    UIVirtualList& list = MakeList(R"("mainAxisDefaultAlign": "Center")", 3, R"("anchor": "fill", "size": [0, 0])");
    The<Screen>().Resize({1200, 900});
    app.Step();
    EXPECT_THAT(MiddleOf("1"), IsAt(600, 450));
    list.SetDataCount(5);
    app.Step();
    EXPECT_THAT(MiddleOf("2"), IsAt(600, 450));
    list.SetDataCount(50);
    app.Step();
    EXPECT_NEAR(Find("0").ScreenBox().max.y, 900, 0.1);
}

// The renderer runs in the middle of a refresh. A smaller count must end that refresh at once, and
// a nested ForceLayoutNow() must not render again; otherwise the trace would hold more than "0 1".
TEST_F(VirtualListTest, ARendererMayChangeTheCountOrCloseTheList) {
    UIVirtualList& list = MakeList(column, 0);
    list.BindRenderer([&](UIComponent&, int index) {
        trace(Format("{0}", index));
        if (index == 1) list.SetDataCount(2);
        list.ForceLayoutNow();
    });
    list.SetDataCount(10);
    list.RefreshAll();
    EXPECT_EQ(trace.Take(), "0 1");
    EXPECT_EQ(list.ActiveRange(), (IndexRange{0, 1}));

    list.BindRenderer([&](UIComponent&, int) { list.GetObject().SetActive(false); });
    list.SetDataCount(10);
    list.RefreshAll();
    EXPECT_EQ(list.ActiveRange().Count(), 0);
}

// The first renderer replaces itself while it runs, so its captured words must live until it
// returns. The next entry then goes to the destroyer, and the refresh must not touch the list
// after that.
TEST_F(VirtualListTest, ARendererMayBindAnotherOrDestroyTheList) {
    UIVirtualList& list = MakeList(R"("clearOnDisable": false)", 0);
    const auto destroyer = [&](UIComponent&, int) { DestroyNow(list.GetObject()); };
    list.BindRenderer([&, words = std::make_shared<std::string>("still here")](UIComponent&, int) {
        list.BindRenderer(destroyer);
        trace(*words);
    });
    list.SetDataCount(10);
    list.RefreshAll();
    EXPECT_EQ(trace.Take(), "still here");
}

// With no size there is nothing to lay out, so the request has to wait. The trace proves that
// nothing was rendered before the list got its size: it holds just the visible entries 500 to 502
// and their neighbours.
TEST_F(VirtualListTest, AScrollWithoutALayoutIsDoneLater) {
    UIVirtualList& list = MakeList(column, 1000, R"("size": [0, 0])");
    list.ScrollToIndex(500, AlignMode::Start);
    Find("List").SetSize({500, 250});
    app.Step();
    EXPECT_EQ(list.GetFirstVisibleIndex(), 500);
    EXPECT_EQ(trace.Take(), "499 500 501 502 503");
}

TEST_F(VirtualListTest, ReportsClicksWithTheCurrentEntryOfAnItem) {
    UIVirtualList& list = MakeList(column, 100);
    list.onItemClick.Add(&log, [&](int index, UIComponent& item, UIEventClickContext&) {
        trace(Format("{0}={1}", index, list.TryGetActiveItemIndex(&item.GetRect())));
        // Empties the list while it is still reporting the click. The index is traced first, as
        // long as the item still belongs to entry 50.
        list.SetDataCount(0);
        list.RefreshAll();
    });
    list.ScrollToIndex(50, AlignMode::Center);
    app.Step();
    // Drops the names written by rendering, so that the click stands alone.
    trace.Take();
    Click(middle);
    EXPECT_EQ(trace.Take(), "50=50");
}

class PlainListTest : public InterfaceTest {
protected:
    UIListComponent& list = *Show(R"({ "include": "list", "UIListComponent": { "listItemPrefab": "Row", "listParent": "Content" },
                                       "children": [{ "include": "list_row", "active": false }] })")
                                 .Get<UIListComponent>();
};

// Item 4 is fetched before the list shrinks, so that its state can be checked afterwards. Clear()
// from within a binding ends the rebuild, so Row_1 is not bound.
TEST_F(PlainListTest, BindsInOrderAndDeactivatesRemovedItems) {
    list.Rebuild(5);
    const Ref<SceneObject> last = list.GetItemGO(4);
    list.Rebuild(3, [this](int, SceneObject& item) { trace(item.Name()); });
    EXPECT_EQ(trace.Take(), "Row_0 Row_1 Row_2");
    EXPECT_FALSE(last->IsActive());

    list.Rebuild(3, [this](int, SceneObject& item) {
        trace(item.Name());
        list.Clear();
    });
    EXPECT_EQ(trace.Take(), "Row_0");
}

// Row 10 lies below the view and moves up until its lower edge meets the view's. Row 9 is then
// visible already and nothing moves, while row 2 comes down to the upper edge. An index past the
// end and a rect that is not in the list are refused.
TEST_F(PlainListTest, ScrollsJustFarEnough) {
    list.Rebuild(20);
    const Area view = Find("View").ScreenBox();
    EXPECT_TRUE(list.EnsureItemVisible(10));
    EXPECT_NEAR(Find("Row_10").ScreenBox().min.y, view.min.y, 0.1);
    EXPECT_TRUE(list.EnsureItemVisible(9));
    EXPECT_NEAR(Find("Row_10").ScreenBox().min.y, view.min.y, 0.1);
    EXPECT_TRUE(list.EnsureItemVisible(2));
    EXPECT_NEAR(Find("Row_2").ScreenBox().max.y, view.max.y, 0.1);
    EXPECT_FALSE(list.EnsureItemVisible(20));
    EXPECT_FALSE(list.EnsureRectVisible(&Find("Scrollbar")));
    list.ScrollToTop();
    // A scroll position of 1 is the top.
    EXPECT_NEAR(list.ResolveScrollRect()->Position().y, 1, 1e-4);
}

}  // namespace
}  // namespace tallivar
