#include <gtest/gtest.h>

#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/hub/options/tabs/UITabButton.h"
#include "game/ui/hub/options/tabs/UITabGroup.h"
#include "game/ui/hub/options/tabs/UITabPage.h"

namespace tallivar {
namespace {

class TabGroupTest : public testing::Test {
protected:
    UITabButton& Tab(const std::string& name) { return *root.Child(name)->Get<UITabButton>(); }
    float MarkWidth(const std::string& name) { return root.Child(name + "/Mark")->LocalScale().x; }
    std::string ShownPages() {
        std::string shown;
        for (const UITabPage* page : root.AllInChildren<UITabPage>()) shown += page->ObjectName();
        return shown;
    }

    Engine engine;
    SceneObject& root = Scenes::Adopt(ReadTree(Json::Parse(R"({ "name": "Ledger", "Canvas": {}, "UITabGroup": { "defaultTab": "B" },
        "children": [
            { "include": "page_tab", "name": "A", "page": "../a" }, { "name": "a", "UITabPage": {} },
            { "include": "page_tab", "name": "B", "page": "../b" }, { "name": "b", "UITabPage": {} },
            { "include": "page_tab", "name": "C", "page": "../c" }, { "name": "c", "UITabPage": {} } ] })")));
    UITabGroup& group = *root.Get<UITabGroup>();
};

TEST_F(TabGroupTest, BeginsOnTheDefaultTabOrElseTheFirst) {
    engine.Step();
    EXPECT_EQ(ShownPages(), "b");
    EXPECT_EQ(MarkWidth("B"), 1);
    EXPECT_EQ(MarkWidth("A"), 0);

    Tab("B").SetEnabled(false);
    EXPECT_EQ(group.CurrentTab(), nullptr);
    group.ResetToDefault();
    EXPECT_EQ(group.CurrentTab(), &Tab("A"));
}

TEST_F(TabGroupTest, ASelectionBeforeTheFirstFrameIsKept) {
    group.SelectByPage(Tab("C").TargetPage());
    engine.Step();
    EXPECT_EQ(ShownPages(), "c");
}

TEST_F(TabGroupTest, AClickShowsThePageAtOnceAndAnimatesBothTabs) {
    engine.Step();
    Tab("A").GetButton()->clicked.Raise();
    EXPECT_EQ(ShownPages(), "a");
    EXPECT_LT(MarkWidth("A"), 1);
    EXPECT_GT(MarkWidth("B"), 0);

    engine.Run(0.5);
    Tab("A").GetButton()->clicked.Raise();
    EXPECT_EQ(MarkWidth("A"), 1) << "the current tab doesn't rise again";
    EXPECT_EQ(MarkWidth("B"), 0);
}

TEST_F(TabGroupTest, StepsContinueAtTheOtherEndAndSkipLockedTabs) {
    engine.Step();
    EXPECT_EQ(group.GetRelativeTab(0), nullptr);
    EXPECT_TRUE(group.TryClickRelative(5));
    EXPECT_EQ(ShownPages(), "c");

    Tab("A").GetButton()->SetInteractable(false);
    EXPECT_EQ(group.GetRelativeTab(1), &Tab("B"));
    Tab("B").GetObject().SetActive(false);
    EXPECT_EQ(group.GetRelativeTab(-1), &Tab("C")) << "the current one is the last resort";
    Tab("C").GetButton()->SetInteractable(false);
    EXPECT_FALSE(group.TryClickRelative(1));
}

}  // namespace
}  // namespace tallivar
