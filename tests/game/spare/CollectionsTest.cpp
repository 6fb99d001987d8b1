/*
 * Checks containers and type helpers with small stand-alone data: a dictionary stored as two
 * lists, a list that reports its changes, a set of copies that follows its data, and names and
 * bases of classes. Tests that create scene objects first make an engine of their own, and the
 * order of events is compared through a trace.
 */
#include <gtest/gtest.h>

#include "engine/core/Engine.h"
#include "game/common/data/JsonUtil.h"
#include "game/spare/common/DictionaryCheckList.h"
#include "game/spare/common/InstanceContainer.h"
#include "game/spare/common/SerializableDictionary.h"
#include "game/spare/common/text/ClassNames.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

struct Gull : Component {
    int fish = 0;
};

struct HerringGull : Gull {};

TEST(SerializableDictionary, IgnoresKeysWithoutAValue) {
    Engine engine;
    using Prices = SerializableDictionary<Vec2Int, int>;
    // The third key has no value and is dropped, so looking it up gives the default 0.
    Prices prices = *JsonUtil::FromJson<Prices>(R"({"_keys": [[0, 0], [0, 1], [0, 2]], "_values": [1, 2]})");
    EXPECT_EQ(prices.Item({0, 2}), 0);
    // Add refuses a key that exists, while SetItem replaces its value or adds the key.
    EXPECT_THROW(prices.Add({0, 1}, 9), std::invalid_argument);
    prices.SetItem({0, 1}, 1);
    prices.SetItem({5, 5}, 3);
    prices.Remove({0, 0});
    EXPECT_EQ(JsonUtil::ToJson(prices), R"({"_keys":[[0,1],[5,5]],"_values":[1,3]})");
}

TEST(DictionaryCheckList, ReportsAdditionsBeforeRemovals) {
    Engine engine;
    Trace trace;
    const auto gull = [](const char* name) { return Ref(SceneObject::Make(name).Add<Gull>().GetObject()); };
    const Ref<SceneObject> a = gull("a"), b = gull("b"), c = gull("c"), bollard = SceneObject::Make("bollard");
    DictionaryCheckList<Gull> seen;
    const Subscription watching = seen.OnCheckListChangeEventHandle.Add(
        [&](const Ref<Gull>& who, DictionaryCheckType what) { trace((what == DictionaryCheckType::Add ? "+" : "-") + who->ObjectName()); });

    // The repeated object, the null reference and the one without a Gull are all passed over.
    seen.CheckList(std::vector<Ref<SceneObject>>{a, b, bollard, nullptr, a});
    EXPECT_EQ(trace.Take(), "+a +b");
    // Makes b fail the filter below, so it is reported as removed although it is still in the
    // list.
    b->Get<Gull>()->fish = 1;
    seen.CheckList(std::vector{b, c}, [](const Gull& candidate) { return candidate.fish == 0; });
    EXPECT_EQ(trace.Take(), "+c -a -b");
}

TEST(InstanceContainer, HasOneCopyForEachItem) {
    struct Flock : InstanceContainer<Gull, int> {
        void OnSetData(Gull& gull, const int& fish, int) override { gull.fish = fish; }
    };
    Engine engine;
    Flock flock;
    flock.prefab = SceneObject::Make("Gull").Add<Gull>();
    flock.parent = SceneObject::Make("Roof");

    flock.SetDatas(std::vector{1, 2, 3});
    // A shorter list leaves two copies, with 4 and 5. Adding 6 and removing 4 leaves 5 and 6.
    flock.SetDatas(std::vector{4, 5});
    flock.AddData(6);
    flock.RemoveObject([](const Gull& gull) { return gull.fish == 4; });
    // The children are counted after a step, when the removed copies have left the parent.
    engine.Step();
    ASSERT_EQ(flock.parent->ChildCount(), 2);
    EXPECT_EQ(flock.objects[0]->fish, 5);
    EXPECT_EQ(flock.objects[1]->fish, 6);
}

TEST(ClassNames, ACompleteNameStopsAtItsParent) {
    EXPECT_EQ(GetTypeCompleteName(typeid(HerringGull)), "Object/Component/Gull/HerringGull");
    // The given parent is left out of the name, unless the third argument asks for it as in the
    // next check.
    EXPECT_EQ(GetTypeCompleteName(typeid(HerringGull), &typeid(Component)), "Gull/HerringGull");
    EXPECT_EQ(GetTypeCompleteName(typeid(HerringGull), &typeid(Gull), true, "."), "Gull.HerringGull");
}

TEST(ClassNames, AClassTemplateIsRecognisedAmongTheBases) {
    struct Tally : std::vector<int> {};
    // The template is given without its arguments, so any vector among the bases matches. The
    // extra parentheses keep the macro from splitting at the comma.
    EXPECT_TRUE((HasImplementedRawGeneric<Tally, std::vector>()));
    EXPECT_FALSE((HasImplementedRawGeneric<Tally, InstanceContainer>()));
}

}  // namespace
}  // namespace tallivar
