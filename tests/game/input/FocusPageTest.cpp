#include "engine/core/text/Format.h"
#include "engine/ui/controls/Slider.h"
#include "game/spare/ui/focus/pages/ScrollRectForms.h"
#include "game/spare/ui/focus/pages/UIVirtualListSelectableProvider.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/focus/pages/ButtonRows.h"
#include "game/ui/focus/pages/ListProviders.h"
#include "game/ui/focus/pages/UIFocusPageScope.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "tests/game/input/InputTest.h"
#include "tests/screens/hands/Unreachable.h"

namespace tallivar {
namespace {

const Vec2 up(0, 1), down(0, -1), left(-1, 0), right(1, 0);

class FocusPage : public InputTest {
protected:
    // Opens a window with a scroll view of 300 × 250 and a button below it.
    std::shared_ptr<PlainWindow> OpenList(const std::string& onList, const std::string& onContent, const std::string& entries) {
        return Open(R"({ "name": "List", "size": [300, 250], "Picture": {}, "ClipRect": {}, )" + onList + R"(,
                         "ScrollView": { "content": "Content", "horizontal": false },
                         "children": [ { "name": "Content", "anchor": "top edge", "size": [0, 0], )" +
                    onContent + R"( "children": [)" + entries + "] } ] }," + ButtonAt("Below", 0, -300));
    }
    void OpenBuiltList(const std::string& layout, int count) {
        OpenList(R"("UIListComponent": { "listItemPrefab": "Entry", "listParent": "Content" },
                    "UIListSelectableProvider": { "listComponent": "." })",
                 layout + R"(, "FitContent": { "height": true },)", pattern);
        Find<UIListComponent>("List").Rebuild(count, [](int index, SceneObject& item) { item.SetName(Format("{0}", index)); });
    }
    // Returns the element that has the focus after each move. Checks that it is visible.
    std::string Walk(std::initializer_list<Vec2> moves) {
        UIFocusPageScope& page = Find<Rect>("List").GetObject().GetOrAdd<UIFocusPageScope>();
        page.SetConfiguration(nullptr, {&Find("Below")}, {&Find<UISelectableProvider>("List")});
        for (const Vec2& move : moves) {
            page.MoveFocus(move);
            trace(Focused());
            EXPECT_TRUE(SelectFormsManager::CheckCurrentSelect(false));
        }
        return trace.Take();
    }
    static std::string Entries(int count, const std::string& more) {
        std::string entries;
        for (int i = 0; i < count; ++i) entries += (i > 0 ? "," : "") + ButtonAt(std::to_string(i), 0, 0, more + size);
        return entries;
    }

    static inline const std::string size = R"(, "LayoutElement": { "preferred": [100, 100] })";
    static inline const std::string column = R"("Column": { "expandsWidth": true }, "FitContent": { "height": true },)";
    static inline const std::string pattern = R"({ "name": "Entry", "active": false, "Picture": {}, "UIButton": {})" + size + " }";
};

TEST_F(FocusPage, AColumnScrollsAndStopsAtItsEnd) {
    OpenBuiltList(R"("Column": { "expandsWidth": true })", 5);
    EXPECT_EQ(Walk({left, down, {1, -1}, down, down, down, up}), "0 1 2 3 4 4 3");
    Find<UIListSelectableProvider>("List").blockOffAxisNavigation = false;
    EXPECT_EQ(Walk({down, down, up}), "4 Below 4");
}

TEST_F(FocusPage, AGridIsNavigatedByRowsEvenIfTheyAreStaggered) {
    OpenBuiltList(R"("Grid": { "columns": 3 })", 8);
    EXPECT_EQ(Walk({down, right, right, right, down, down, left, left, down}), "0 1 2 2 5 7 6 6 Below");

    Find<Rect>("4").SetAnchoredPosition(Find<Rect>("4").AnchoredPosition() + Vec2(0, 20));
    Focus("3");
    EXPECT_EQ(Walk({right, right}), "4 5");
}

TEST_F(FocusPage, TheFocusSkipsLockedChildrenOfAScrollView) {
    OpenList(R"("UIScrollRectSelectableProvider": { "scrollRect": ".", "contentRoot": "Content" })", column, Entries(6, ""));
    Find("1").SetInteractable(false);
    EXPECT_EQ(Walk({up, down, down, down, down, down, up, up, up, up, up}), "0 2 3 4 5 5 4 3 2 0 0");
}

TEST_F(FocusPage, AVirtualListIsNavigatedByIndex) {
    OpenList(R"("UIVirtualList": { "itemPrefab": "Entry", "content": "Content", "responsiveSizing": false, "constraintCount": 3 },
                "UIVirtualListSelectableProvider": { "virtualList": ".", "entryIndexOverride": 5 })",
             "", pattern);
    UIVirtualList& list = Find<UIVirtualList>("List");
    list.BindRenderer([](UIComponent& item, int index) { item.GetObject().SetName(Format("{0}", index)); });
    list.SetDataCount(7);
    EXPECT_EQ(Walk({down, down, down, up, up, up}), "5 6 6 3 0 0");

    list.layoutMode = LayoutMode::Grid;
    EXPECT_EQ(Walk({right, right, right, down, down, down}), "1 2 2 5 6 Below");

    list.SetDataCount(1000);
    Find<UIVirtualListSelectableProvider>("List").entryIndexOverride = 5000;
    SelectFormsManager::ClearCurrent();
    EXPECT_EQ(Walk({up, up, up, up, up, up}), "999 996 993 990 987 984");
}

TEST_F(FocusPage, AFollowFormMovesThroughItsEntriesAndScrollsToThem) {
    const auto window = OpenList(R"("ScrollRectFollowForm": {})", column,
                                 Entries(5, R"(, "ScrollActionForm": {})") + R"(, { "include": "slider", "ScrollActionForm": {} })");
    Tap({Key::S, Key::S, Key::S, Key::S, Key::S, Key::E});
    EXPECT_EQ(trace.Take(), "4");
    EXPECT_TRUE(SelectFormsManager::CheckSelectRayEnable(Find("4")));

    Tap({Key::S, Key::E, Key::D, Key::S, Key::E, Key::S});
    EXPECT_FLOAT_EQ(Find<Slider>("Slider").Value(), 0.08f);
    EXPECT_EQ(Focused(), "Below");
    EXPECT_THAT(Unreachable(*window), testing::IsEmpty());
}

TEST_F(FocusPage, AnArrowMovesWhileHeldAndPassesTheFocusOn) {
    Open(ButtonAt("From", -400, 0) + R"(, { "name": "Wire", "size": [1000, 600] },
         { "name": "Arrow", "size": [20, 20], "position": [-300, 0], "Picture": { "hits": false }, "ArrowMoveForm": { "wire": "../Wire" } },)" +
         ButtonAt("To", 300, 0));
    Focus("From");
    Play("hold D 0.3s");
    EXPECT_EQ(Focused(), "Arrow");
    EXPECT_NEAR(Find<Rect>("Arrow").AnchoredPosition().x, -380 + 290, 20);
    Play("hold D 1s");
    EXPECT_EQ(Focused(), "To");
}

TEST_F(FocusPage, ADragFormMovesItsObjectWithinTheScreen) {
    struct Follower : Component, BeginDragHandler, DragHandler, EndDragHandler {
        void OnBeginDrag(const PointerEvent&) override { trace("begin"); }
        void OnDrag(const PointerEvent& event) override { GetObject().SetPosition({event.position, 0}); }
        void OnEndDrag(const PointerEvent&) override { trace("end"); }
        Trace trace;
    };
    for (const char* form : {R"("DragItemForm": {})", R"("Button": {}, "DragItemNoSelectableForm": {})"}) {
        const auto window = Open(R"({ "name": "Parcel", "Picture": {}, )" + std::string(form) + " }");
        Follower& follower = Find("Parcel").GetObject().Add<Follower>();
        Focus("Parcel");
        Play("run 0.5s\npress E\nhold D 1s\nhold W 3s\npress Escape\nhold A 1s");
        EXPECT_EQ(follower.trace.Take(), "begin end") << form;
        EXPECT_EQ(Vec2Int(glm::round(Vec2(follower.GetObject().Position()))), Vec2Int(1260, 1080)) << form;
        Visitor::Window()->Close(window);
        DestroyNow(*window->Asset());
    }
}

TEST_F(FocusPage, ConfirmClicksAPreparedComponent) {
    Open(R"({ "name": "Card", "UIComponent": {}, "children": [ { "Picture": {} } ] })");
    UIComponent& card = Find<UIComponent>("Card");
    card.onUIBeClick.Add(&card, [this] { trace("clicked"); });
    UIRewardFocusUtility::PrepareClickableComponentSelectable(&card);
    Tap({Key::E, Key::E});
    Play("click Card");
    EXPECT_EQ(trace.Take(), "clicked clicked");
}

TEST_F(FocusPage, RowsOfButtons) {
    Open(ButtonAt("0", 0, 0) + "," + ButtonAt("1", 100, 0) + "," + ButtonAt("2", 200, 0) + "," + ButtonAt("3", 300, 0));
    Button* const tabs[] = {&Find<Button>("0"), &Find<Button>("1"), &Find<Button>("2"), &Find<Button>("3")};
    tabs[1]->SetInteractable(false);
    tabs[3]->SetInteractable(false);
    UIButtonTabNavigationUtility::TryNavigate(tabs, 1, 2);
    UIButtonTabNavigationUtility::TryNavigate(tabs, 1, -1);
    UIButtonTabNavigationUtility::TryNavigate(tabs, -1, -1, tabs[2]);
    EXPECT_EQ(trace.Take(), "0 2 0");

    const SelectableData entries[] = {{PadControl::Action1, tabs[0]}, {PadControl::Action2, tabs[1]}, {PadControl::Action3, tabs[2]}};
    ViewInputSelectionUtility::ClearCurrentIfContained(entries);
    ViewInputSelectionUtility::TryMoveSelection(entries, left, tabs[2]);
    EXPECT_EQ(Focused(), "2");
    ViewInputSelectionUtility::TryMoveSelection(entries, left, tabs[2]);
    EXPECT_EQ(Focused(), "0");
}

}  // namespace
}  // namespace tallivar
