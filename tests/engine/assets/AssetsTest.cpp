#include "engine/assets/Assets.h"

#include <gmock/gmock.h>

#include "engine/assets/AssetKind.h"
#include "engine/assets/Setting.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/Engine.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Task.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Chart : Asset {
    void Read(const AssetFile&, std::string) override {}
};
REGISTER_ASSET(Chart, .folder = "charts", .endings = {".chart"}, .addressing = Addressing::ByPath, .addressEnding = ".png");

struct Voyage : Asset {
    int days = 0;
    AssetRef<Chart> chart;

    static void Describe(Fields<Voyage>& f) {
        f("days", &Voyage::days);
        f("chart", &Voyage::chart);
    }
};
REGISTER_ASSET(Voyage, .folder = "voyages");

struct ChartRoom : Component {
    AssetRef<Chart> onTable;
    std::map<std::string, std::vector<AssetRef<Chart>>> drawers;

    static void Describe(Fields<ChartRoom>& f) {
        f("onTable", &ChartRoom::onTable);
        f("drawers", &ChartRoom::drawers);
    }
};
REGISTER(ChartRoom);

struct TideSetting {
    int high = 0, low = 0;

    static void Describe(Fields<TideSetting>& f) {
        f("high", &TideSetting::high);
        f("low", &TideSetting::low);
    }
};
struct MoonSetting {
    int days = 29;
};

class Loading : public testing::Test {
protected:
    Loading() { assets.AddRoot(root.Path()); }

    std::vector<std::string> Found(std::vector<std::string> keys) {
        std::vector<std::string> addresses;
        const AssetLoad load = assets.Find(keys).Wait();
        for (const AnyAssetRef& asset : load.Results()) addresses.push_back(asset.GetAsset()->Address());
        return addresses;
    }

    Engine engine;
    LogTrace log;
    Assets& assets = The<Assets>();
    ContentRoot root{
        {"charts/north/1.chart", std::string(Assets::bytesPerFrame + 1, '~')},
        {"charts/north/2.chart", std::string(Assets::bytesPerFrame / 2, '~')},
        {"charts/north/3.chart", std::string(Assets::bytesPerFrame / 2, '~')},
        {"voyages/north/Pole.json", R"({ "days": 90, "chart": "north/2" })"},
        {"voyages/south/Cape.json", R"({ "days": "many" })"},
        {"templates/scenes/Bridge.json", R"({ "objects": [{ "children": [
            { "ChartRoom": { "onTable": "north/2", "drawers": { "top": ["north/1", "north/2"] } } } ] }] })"},
        {"Logbook/Monday.txt", "calm"},
        {"settings/TideSetting.json", R"({ "high": "wet", "low": 2 })"},
    };
};

TEST_F(Loading, EachKindHasItsAddressAndLoadsOnce) {
    EXPECT_EQ(assets.Load<Voyage>("Pole")->chart, assets.Load<Chart>("north/2.png"));
    EXPECT_EQ(assets.Load<TextAsset>("Logbook/Monday")->Text(), "calm");
    EXPECT_EQ(assets.LoadAll<Chart>("charts/north").size(), 3u);
    EXPECT_FALSE(assets.Load<TextAsset>("logbook/Monday"));
    EXPECT_THAT(log.lines, IsEmpty());

    for (int time = 0; time < 2; ++time) EXPECT_FALSE(assets.Load<Voyage>("Cape") || assets.Load<Voyage>("Horn"));
    EXPECT_THAT(log.errors, ElementsAre(R"(voyages/south/Cape.json: Voyage.days: expected a whole number, found "many")",
                                        R"(There is no Voyage "Horn")"));
}

TEST_F(Loading, FindTakesWhatMatchesEveryKey) {
    EXPECT_THAT(Found({"north"}), ElementsAre("north/1.png", "north/2.png", "north/3.png", "Pole"));
    EXPECT_THAT(Found({"voyages", "north", "Pole"}), ElementsAre("Pole"));
    const AssetLoad nothing = assets.Find(std::vector<std::string>{"south", "Pole"});
    EXPECT_TRUE(nothing.Done() && nothing.Failed());
}

TEST_F(Loading, AFrameReadsItsBytesAndAtLeastOneFile) {
    const AssetLoad load = assets.Find<Chart>(std::vector<std::string>{"north"});
    const Task<> waiting = [](AssetLoad awaited) -> Task<> { co_await awaited; }(load);
    EXPECT_EQ(load.Progress(), 0);
    engine.Step();
    EXPECT_FLOAT_EQ(load.Progress(), 1.f / 3);
    EXPECT_FALSE(load.First<Chart>() || waiting.Done());
    engine.Step();
    EXPECT_TRUE(load.First<Chart>() && waiting.Done() && !assets.IsLoading());
    EXPECT_TRUE(assets.LoadLater<Chart>("north/1").Done());
}

TEST_F(Loading, ASceneBringsItsAssetsWithinTheSameBytes) {
    const SceneLoad load = Scenes::Load("Bridge");
    engine.Step();
    EXPECT_EQ(load.Progress(), 0.5f);
    EXPECT_FALSE(load.Done() || Scenes::Find<ChartRoom>());
    engine.Step();
    ASSERT_TRUE(load.Done());
    EXPECT_EQ(Scenes::Find<ChartRoom>()->drawers["top"][0]->Name(), "1");

    const SceneLoad again = Scenes::Load("Bridge");
    engine.Step();
    EXPECT_TRUE(again.Done());
}

TEST_F(Loading, ReleasingKeepsAssetsThatAreHeldDirectlyOrByOthers) {
    AssetRef<Voyage> voyage = assets.Load<Voyage>("Pole");
    const Ref<Chart> named = voyage->chart.Get(), idle = assets.Load<Chart>("north/3").Get();
    EXPECT_TRUE(idle);
    assets.ReleaseUnused();
    EXPECT_TRUE(named && !idle);
    voyage = nullptr;
    assets.ReleaseUnused();
    EXPECT_FALSE(named);
}

TEST_F(Loading, ALaterRootHidesAnEarlierButOneRootMayNotRepeatAName) {
    const ContentRoot later{{"voyages/a/Pole.json", R"({ "days": 1 })"}, {"voyages/b/Pole.json", R"({ "days": 2 })"}};
    assets.AddRoot(later.Path());
    EXPECT_EQ(assets.Load<Voyage>("Pole")->days, 1);
    EXPECT_THAT(Found({"Pole"}), ElementsAre("Pole"));
    EXPECT_THAT(log.errors, ElementsAre("voyages/b/Pole.json: has the same name as voyages/a/Pole.json"));
}

TEST_F(Loading, SettingsAreReadOnceAndGoOnAfterAFault) {
    EXPECT_EQ(Setting<TideSetting>().low, 2);
    EXPECT_EQ(&Setting<TideSetting>(), &Setting<TideSetting>());
    EXPECT_EQ(Setting<MoonSetting>().days, 29);
    EXPECT_EQ(Setting<MoonSetting>().days, 29);
    EXPECT_THAT(log.errors, ElementsAre(R"(settings/TideSetting.json: TideSetting.high: expected a whole number, found "wet")",
                                        "settings/MoonSetting.json: is missing"));
}

}  // namespace
}  // namespace tallivar
