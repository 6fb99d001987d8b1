#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Camera.h"
#include "engine/render/camera/VirtualCamera.h"
#include "engine/render/gpu/Page.h"
#include "game/battle/feedback/CharacterCameraManager.h"
#include "game/battle/feedback/effects/DesertHeatHazeController.h"
#include "game/presentation/figures/SkeletonCompositeOutline.h"
#include "tests/game/battle/feedback/FeedbackTest.h"

namespace tallivar {
namespace {

using LooksOfARun = FeedbackTest;

TEST_F(LooksOfARun, OnlyTheHeroHasAnOutline) {
    Spawn("sigh", 8, 0);
    std::vector<SkeletonCompositeOutline*> outlines = Scenes::FindAll<SkeletonCompositeOutline>();
    ASSERT_EQ(outlines.size(), 1u);
    EXPECT_TRUE(outlines[0]->IsActiveAndEnabled() && outlines[0]->GetObject().IsWithin(Hero().GetObject()));
}

TEST_F(LooksOfARun, ACameraThatIsRaisedDuringABlendOutranksIt) {
    CharacterCameraManager& cameras = *Hero().cameraManager;
    VirtualCamera &near = SceneObject::Make("Near").Add<VirtualCamera>(), &far = SceneObject::Make("Far").Add<VirtualCamera>();
    cameras.allCamera = {{"near", near}, {"far", far}};
    cameras.SetActiveCamera("near", true, 0.2f);
    cameras.SetActiveCamera("far", true, 0.2f);
    EXPECT_EQ(std::pair(near.priority, far.priority), std::pair(20, 21));
    cameras.SetActiveCamera("near", false);
    EXPECT_EQ(near.priority, -21);

    app.Run(0.3);
    cameras.SetActiveCamera("near", true, 0.2f);
    EXPECT_EQ(near.priority, 20);
    cameras.ResetAllCameras();
    EXPECT_EQ(far.priority, 0);
}

TEST_F(LooksOfARun, TheHazesCentreGlidesAfterTheHero) {
    const SceneObject& volume = Scenes::Adopt(ReadTree(Json::Parse(R"({ "DesertHeatHazeController": {
        "followFocusTargetScreenPosition": true, "settings": { "fullScreen": false, "intensity": 0.01 } } })")));
    const DesertHeatHaze::Settings& haze = volume.Need<DesertHeatHaze>().settings;
    const float start = haze.centerX;
    EXPECT_FLOAT_EQ(haze.centerY, Camera::Main()->WorldToView(Hero().Position()).y);

    SceneObject& other = SceneObject::Make("Other");
    other.SetPosition(Hero().Position() + Vec3(500, 0, 0));
    volume.Need<DesertHeatHazeController>().focusTarget = other;
    app.Step();
    EXPECT_NEAR((haze.centerX - start) / (1 - start), 0.095, 0.001);
}

TEST_F(LooksOfARun, StagedGroupsComeInTurn) {
    const SceneObject& stage = Scenes::Adopt(ReadTree(Json::Parse(R"({ "EnemyShower": { "list1": ["A"], "list3": ["B"] }, "children": [
        { "include": "sigh", "name": "A", "active": false }, { "include": "sigh", "name": "B", "active": false } ] })")));
    app.Run(0.1);
    EXPECT_FALSE(stage.Child("B")->IsActive());
    stage.Child("A")->Need<CharacterStatus>().SetHP(0);
    app.Run(0.05);
    EXPECT_TRUE(stage.Child("B")->IsActive());
}

}  // namespace
}  // namespace tallivar
