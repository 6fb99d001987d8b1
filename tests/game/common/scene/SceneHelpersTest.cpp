#include "engine/core/Engine.h"
#include "engine/physics/Body.h"
#include "engine/ui/drawing/Group.h"
#include "game/common/ObjectLayers.h"
#include "game/common/SceneObjects.h"
#include "game/common/ScreenPoints.h"
#include "game/common/Transforms.h"
#include "game/spare/common/CheckActionList.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"

namespace tallivar {
namespace {

struct SceneHelpersTest : testing::Test {
    Engine engine;
    SceneObject& root = SceneObject::Make("Root");
    SceneObject& panel = SceneObject::Make("Panel", &root);
    SceneObject& deep = SceneObject::Make("Button", &panel);
    SceneObject& late = SceneObject::Make("Button", &root);
};

TEST_F(SceneHelpersTest, PathsAndSearchesGoDepthFirst) {
    EXPECT_EQ(GetHierarchy(&deep), "Root\\Panel\\Button");
    EXPECT_EQ(GetUIHierarchy(&deep, &root), "Panel/Button");
    EXPECT_EQ(GetHierarchy(nullptr), "");
    EXPECT_EQ(FindChild(root, "Button"), &deep);
    EXPECT_THAT(FindChilds(root, "Button"), testing::ElementsAre(&deep, &late));

    std::vector<SceneObject*> visited;
    FunToChilds(root, [&](SceneObject& child) { DestroyNow(visited.emplace_back(&child)); });
    EXPECT_THAT(visited, testing::ElementsAre(&deep, &panel, &late));
}

TEST_F(SceneHelpersTest, ActivatingAnObjectActivatesItsChildrenIfAllAreInactive) {
    for (SceneObject* object : {&root, &panel, &deep}) SetActive(object, false);
    SetActive(&root, true);
    EXPECT_FALSE(panel.IsActive());
    SetActive(&late, false);
    SetActive(&root, true);
    EXPECT_TRUE(deep.IsActive() && late.IsActive());
}

TEST_F(SceneHelpersTest, CleanChildrenDetachesAtOnceAndDestroysLater) {
    const Ref child = panel;
    CleanChildren(&root);
    EXPECT_EQ(root.ChildCount(), 0);
    EXPECT_TRUE(child);
    engine.Step();
    EXPECT_FALSE(child);
}

TEST_F(SceneHelpersTest, AListOfInstancesIsFilledUpAndCutDown) {
    const Group& model = deep.Add<Group>();
    std::vector<Ref<Group>> copies;
    SetInstancesNumber(copies, &model, 3, &late);
    DestroyNow(copies.front()->GetObject());
    SetInstancesNumber(copies, &model, 1, &late);
    engine.Step();
    ASSERT_EQ(copies.size(), 1);
    EXPECT_EQ(copies.front()->ObjectName(), "Button id:1");
    EXPECT_EQ(late.ChildCount(), 1);
}

TEST_F(SceneHelpersTest, OnlyDisplayAlphaChangesTheAlphaOfAGroup) {
    Group& group = panel.Add<Group>();
    DisplayGroup(&group, false);
    EXPECT_FALSE(panel.IsActive() || group.Blocks() || group.Interactable());
    EXPECT_EQ(group.Alpha(), 1);
    DisplayAlpha(&group, false);
    EXPECT_EQ(group.Alpha(), 0);
}

TEST_F(SceneHelpersTest, SetPositionEndsTheMoveOfABody) {
    Body& body = root.Add<Body>();
    body.SetUsesGravity(false);
    body.MoveTo({9, 9, 9});
    SetPosition(root, {1, 2, 3});
    EXPECT_EQ(root.Position(), Vec3(1, 2, 3));
    engine.Run(0.1);
    EXPECT_EQ(root.Position(), Vec3(1, 2, 3));
}

TEST_F(SceneHelpersTest, MovesAndTurns) {
    EXPECT_EQ(DoMoveForSpeed(late, {10, 0, 0}, 5).Duration(), 2);
    EXPECT_EQ(DoMoveForSpeed(late, {}, 0, 1).Duration(), 1);
    DoMoveForSpeed(deep, {10, 0, 0}, 5, 9, true);
    engine.Run(0.7);
    EXPECT_EQ(GetX(deep), 6);

    root.SetLocalAngles({10, 20, 30});
    SetLocalAngleY(root, 90);
    EXPECT_THAT(root.LocalAngles(), LiesAt(Vec3(10, 90, 30)));
    LookAtTarget({0, 0, -2}, root, 1);
    EXPECT_THAT(root.Forward(), LiesAt(Vec3(0, 0, -1)));
}

TEST_F(SceneHelpersTest, PointsAreConvertedBetweenScreenAndWorld) {
    LogTrace log;
    EXPECT_EQ(WorldToScreenPos({}), Vec3(0));
    EXPECT_THAT(log.errors, testing::ElementsAre("Camera can not be null"));

    late.SetPosition({0, 0, -10});
    late.Add<Camera>().lens.projection = Projection::Orthographic;
    EXPECT_THAT(WorldToScreenPos({1, 1, 0}), LiesAt(Vec3(1060, 640, 10)));
    EXPECT_THAT(ScreenToWorldPos({1060, 640}), LiesAt(Vec3(1, 1, 0)));
    EXPECT_THAT(WorldToLocalPoint({1, 1, 2}, *Camera::Main(), Camera::Main(), nullptr), LiesAt(Vec3(1, 1, 2)));
    EXPECT_THAT(GetOutsideScreenPoint({-4.8f, -0.4f}, nullptr), testing::ElementsAre(LiesAt(Vec2(-9.6f, -0.4f)), LiesAt(Vec2(9.6f, 5.4f))));
}

struct Shift : LayerHandle {
    Shift(int order, int by) : LayerHandle(order) { SetValue(by); }
    int LayerHandling(int layer) const override { return layer + Value(); }
};

TEST_F(SceneHelpersTest, TheHighestAndNewestHandleDecidesTheLayer) {
    root.SetLayer(8);
    root.Add<ChangeLayer>();
    const auto layer = [&] {
        RefreshLayer(root);
        return root.Layer();
    };
    Shift older(7, 1), low(2, 2), unsound(10, 4);
    auto newer = std::make_unique<Shift>(7, 3);
    LogTrace log;
    for (Shift* handle : {&older, newer.get(), &low, &unsound}) AddLayerHandleTo(root, *handle);
    RefreshLayer(panel);
    EXPECT_THAT(log.errors, testing::ElementsAre(testing::HasSubstr("0~9"), testing::HasSubstr("请为Panel")));

    EXPECT_EQ(layer(), 11);
    newer.reset();
    EXPECT_EQ(layer(), 9);
    RemoveLayerHandleFrom(root, older);
    EXPECT_EQ(layer(), 10);
    RemoveLayerHandleFrom(root, low);
    EXPECT_EQ(layer(), 8);
}

TEST_F(SceneHelpersTest, ActionsWithTheSameKeyRunOneAfterTheOther) {
    std::string begun;
    std::vector<CheckActionList::CheckActionEnd> ends(4);
    const auto add = [&](const char* key, int number) {
        CheckActionList::AddAction(key, [&, number](auto end) {
            begun += std::to_string(number);
            ends[number] = end;
        });
    };
    for (const int number : {0, 1, 2}) add("notice", number);
    add("other", 3);
    EXPECT_EQ(begun, "03");
    ends[0]();
    ends[0]();
    EXPECT_EQ(begun, "031");
}

}  // namespace
}  // namespace tallivar
