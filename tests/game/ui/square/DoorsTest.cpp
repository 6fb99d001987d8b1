// Levels that are connected by doors. The game uses rooms instead, so the test creates its own levels.
#include "engine/assets/Assets.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/battle/actions/ActionManager.h"
#include "game/spare/world/doors/TallivarLevelManager.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

// Creates a level with two doors. The hero enters on the left and leaves on the right.
std::string Level(const std::string& next, const std::string& loadType) {
    return R"({ "objects": [ { "name": "Level",
      "LevelInitter": { "sceneObj": "Scenery", "characterObj": "Characters", "virtualCamera": "Eye", "initialEnter": "Start",
                        "enterList": ["Entry"], "exitList": ["Exit"], "fades": ["Scenery"] },
      "children": [
        { "name": "Entry", "position": [-3, 0, 0],
          "DoorEnterMove": { "doorKey": "stairs", "enterPoint": ".", "targetDir": ".", "moveTime": 0.3, "delay": 0.3 } },
        { "name": "Start", "position": [-1, 0, 0], "rotation": [0, 180, 0], "DoorEnterAnim": { "enterPoint": ".", "delay": 0.1 } },
        { "name": "Exit", "position": [4, 0, 0], "Collider": { "size": [1, 2, 4], "volume": true },
          "DoorExitMove": { "doorKey": "stairs", "targetDir": ".", "moveTime": 0.4, "level": ")" +
           next + R"(", "loadType": ")" + loadType + R"(" } },
        { "name": "Characters" }, { "name": "Eye", "VirtualCamera": {} },
        { "name": "Scenery", "SceneFadeScale": { "transArr": ["Ground"] },
          "children": [ { "name": "Ground", "layer": "Ground", "position": [0, -0.5, 0], "Collider": { "size": [40, 1, 40] } } ] } ] } ] })";
}

class ThroughDoors : public RunTest {
protected:
    ThroughDoors() {
        Play("skip-tutorial\nrun 8s");
        The<Assets>().AddRoot(levels.Path());
        The<InstalledServices>().level = manager;
        RoleAssetManager::instance()->SetCurrentRole("Neva");
    }

    void ExpectIn(const std::string& scene) {
        EXPECT_TRUE(RunUntil([&] { return manager->CurrentLevel() && manager->CurrentLevel()->GetObject().SceneName() == scene; }))
            << scene;
        app.Run(2);
    }

    const ContentRoot levels{{"templates/scenes/Cellar.json", Level("Attic", "PosFade")},
                             {"templates/scenes/Attic.json", Level("Cellar", "Dark")}};
    const std::shared_ptr<TallivarLevelManager> manager = std::make_shared<TallivarLevelManager>();
};

TEST_F(ThroughDoors, TheHeroWalksFromLevelToLevelInBothWays) {
    manager->LoadScene("Cellar");
    ExpectIn("Cellar");
    EXPECT_NEAR(Hero().Position().x, -1, 0.1f);
    EXPECT_EQ(Hero().Facing(), -1) << "as the door does";

    for (const char* next : {"Attic", "Cellar"}) {
        Hero().GetObject().SetPosition({3.6f, 0, 0});
        ExpectIn(next);
        EXPECT_GT(Hero().Position().x, -3) << "walked in";
        EXPECT_LT(Hero().Position().x, 0);
        EXPECT_TRUE(Hero().actionManager->enable);
        EXPECT_EQ(Scenes::FindAll<LevelInitter>(Inactive::Too).size(), 1u) << "the old level has gone";
    }
}

TEST_F(ThroughDoors, AMissingLevelDoesNotLeaveTheScreenBlack) {
    manager->LoadScene("Cellar");
    ExpectIn("Cellar");
    manager->LoadScene("Nowhere", LoadType::Dark);
    app.Run(1);
    EXPECT_EQ(manager->CurrentLevel()->GetObject().SceneName(), "Cellar");
    EXPECT_THAT(log.errors, testing::Contains(testing::HasSubstr("关卡加载错误")));
    log.errors.clear();
}

}  // namespace
}  // namespace tallivar
