/*
 * Builds scene objects from JSON, calls their operations and sets their fields by name, then
 * checks what is left behind: requests at the test server, log entries, shared state or recorded
 * events. The menu cases use the online fixture, while the invincibility case uses a fixture that
 * can begin a run with a hero. The dictionary case needs neither, since it only reads and writes
 * JSON.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>

#include "engine/assets/Template.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/physics/SimulationSwitch.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/common/KeshEditorBridge.h"
#include "game/devtools/overlay/GuiHost.h"
#include "game/presentation/sound/AudioSystemSetting.h"
#include "game/services/account/ServiceJson.h"
#include "game/ui/account/login/UserWindows.h"
#include "tests/game/services/OnlineTest.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

using Samples = OnlineTest;

TEST_F(Samples, EveryButtonCanBePressed) {
    for (const std::string name : {"IAPExample", "TrackingExample", "SensitiveExample", "MapExample", "PublishInformationExample",
                                   "AntiAdictionExample", "AccountLoginSystemExample"}) {
        Json tree;
        // The key is the component's type name and the empty record sets no fields, so a name in
        // the list is enough to create a panel.
        tree.Set(name, Json::Record());
        SceneObject& object = Scenes::Adopt(ReadTree(tree));
        object.SetName(name);
        // The panel is found through its base type, so one loop serves all seven names without
        // knowing their concrete types.
        EXPECT_TRUE(CallByName(ViewOf<Component>(object.Need<GuiPanel>()), "PressAll")) << name;
        app.Step();
    }
    // The seven panels together send five requests. The count is compared for equality, so a sixth
    // request would make the condition false.
    WaitFor([&] { return server.Seen().size() == 5; });
}

TEST_F(Samples, TheTestComponentsWorkInAMenuWithoutAHero) {
    // The components are reached by index below, so reordering these keys means changing the
    // indexes 0, 1 and 3 as well.
    SceneObject& object = Scenes::Adopt(
        ReadTree(Json::Parse(R"({ "Test": { "text": "Fog" }, "BattleHelperTool": { "InVincible": true }, "SkillTestManager": {},
                                    "ArchiveTestCreateManager": { "setHPValue": 1 } })")));
    for (const char* operation : {"SwitchPhysics", "Clear", "TalkTest", "OpenHandbill", "OldMoiveTest"}) {
        EXPECT_TRUE(CallByName(ViewOf(*object.Components()[0]), operation)) << operation;
        app.Step();
    }
    EXPECT_TRUE(CallByName(ViewOf(*object.Components()[3]), "CreateOlderHigh"));
    EXPECT_FALSE(The<SimulationSwitch>().isOn);
    // The JSON asked for true, but without a hero the field reads back as false.
    EXPECT_EQ(GetByName(ViewOf(*object.Components()[1]), "InVincible"), "false");
    // Each also holds for an empty list: no error has to appear, but one with another text fails
    // the test.
    EXPECT_THAT(log.errors, testing::Each("Camera can not be null"));  // the handbill needs a position, which the menu doesn't have
}

using SampleInARun = RunTest;

TEST_F(SampleInARun, TheHelperMakesTheHeroInvincibleOnce) {
    SceneObject& object = Scenes::Adopt(ReadTree(Json::Parse(R"({ "BattleHelperTool": {} })")));
    // The helper has to outlive the start of the run, because the same object is used before and
    // after Begin.
    Scenes::Keep(object);
    const auto set = [&](const char* value) { EXPECT_TRUE(SetByName(ViewOf(*object.Components()[0]), "InVincible", value)); };
    set("true");
    EXPECT_EQ(GetByName(ViewOf(*object.Components()[0]), "InVincible"), "false");  // there is no hero yet
    Begin();
    app.Run(3);
    const BattleObjectManager& hub = *Hero().battleObjectManager;
    // Shows that the earlier "true", set without a hero, was not saved up and applied later.
    ASSERT_FALSE(hub.IsAllInvincible());
    set("true");
    set("true");
    // Setting true twice must count once: the single "false" that follows has to end the
    // invincibility, which a counter would still hold at 1.
    EXPECT_TRUE(hub.IsAllInvincible());
    set("false");
    EXPECT_FALSE(hub.IsAllInvincible());
}

TEST_F(Samples, ToolsCanProvideTheSoundWindow) {
    const Subscription tool = The<KeshEditorBridge>().OnOpenAudioSystemWindowHandle.Add([&] { heard.emplace_back("opened"); });
    EXPECT_TRUE(CallByName(ViewOf(*AudioSystemSetting::instance()), "OpenWindow"));
    EXPECT_THAT(heard, testing::ElementsAre("opened"));
}

TEST_F(Samples, AWindowForUploadsFindsItsParts) {
    SceneObject& window =
        Scenes::Adopt(ReadTree(Json::Parse(R"({ "KeshUploadDataParam": { "uploadButton": "Up", "downloadIcon1Text": "Words" },
        "children": [ { "name": "Up", "Picture": {}, "Button": {} }, { "name": "Words", "Label": {} } ] })")));
    // The two fields were given as the names of children, so they are set only if both names were
    // resolved to objects.
    EXPECT_TRUE(window.Need<KeshUploadDataParam>().uploadButton && window.Need<KeshUploadDataParam>().downloadIcon1Text);
}

TEST(CustomDictionary, IsWrittenAsAListOfPairs) {
    CustomDictionaryConverter<int, std::string> dictionary;
    dictionary.ReadJson(Json::Parse(R"([{"Key":2,"Value":"b"},{"Key":1,"Value":"a"}])"));
    // The pairs come in as 2, 1 and are written as 1, 2, so the output follows the keys and not
    // the input.
    EXPECT_EQ(dictionary.WriteJson().Dump(), R"([{"Key":1,"Value":"a"},{"Key":2,"Value":"b"}])");
}

}  // namespace
}  // namespace tallivar
