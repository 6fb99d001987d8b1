// The introduction window, with pages created by the test.
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/Visible.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/config/settings/HubSettings.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/ui/components/Needs.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

TEST_F(RunTest, AnIntroductionTurnsItsPagesAndPointsAtWhatTheySpeakOf) {
    Begin();
    LeadIntroduceConfigSetting::instance()->LeadIntroduceDic["test"] = {{.titleId = "91_6", .tipsId1 = "91_7", .targetKey = "gear"},
                                                                        {.titleId = "91_7", .hide = true},
                                                                        {.titleId = "91_7", .tipsId1 = "91_6"}};
    DetachedTree target = ReadTree(Json::Parse(R"({ "name": "Target", "size": [80, 60], "position": [300, 200],
        "LeadIntroduceTarget": { "targetKey": "gear", "rect_Arrow": ".", "rect_Wire": "." } })"));
    SceneObject& gear = Scenes::Adopt(std::move(target), Visitor::View()->CurrentView()->Asset());

    OpenLeadIntroduce("test");
    app.Run(1);
    for (const char* marker : {"Arrow", "Wire"}) {
        const Rect* shown = FindVisible(marker);
        ASSERT_TRUE(shown) << marker;
        EXPECT_LT(glm::distance(shown->ScreenBox().Centre(), Rect::Of(&gear)->ScreenBox().Centre()), 2) << marker;
        EXPECT_EQ(shown->GetObject().Need<AnimationController>().CurrentIndex(), 2) << marker;
    }
    EXPECT_TRUE(FindVisible("Skip") && FindVisible("Next") && !FindVisible("Previous") && !FindVisible("Done"));

    Destroy(gear);  // The pointer goes all the same.
    Play("click Next\nrun 0.5s");
    EXPECT_TRUE(FindVisible("Done") && !FindVisible("Skip") && !FindVisible("Next"));
    EXPECT_FALSE(FindVisible("Wire"));
    Play("click Done\nrun 1s");
    EXPECT_FALSE(FindVisible("Heading"));

    OpenLeadIntroduce("nothing of this name");
    Play("run 1s\nexpect Done\npress E\nrun 1s");
    EXPECT_FALSE(FindVisible("Done"));
}

}  // namespace

}  // namespace tallivar
