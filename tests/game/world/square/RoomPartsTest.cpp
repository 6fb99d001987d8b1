/*
 * Tries three room parts on their own, each in a fresh Engine: a sign that turns towards the
 * camera, a form that puts a picture on a visual, and a form that owns the object it creates.
 * Objects are made in code or read from JSON and then driven by direct calls, so no scene of the
 * game is loaded.
 */
#include "game/spare/world/rooms/RoomParts.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/text/Format.h"
#include "engine/render/Camera.h"
#include "engine/render/Visual.h"
#include "engine/render/materials/Material.h"
#include "game/config/settings/BattleSettings.h"
#include "game/spare/world/rooms/MainCameraTarget.h"

namespace tallivar {
namespace {

TEST(MainCameraTarget, TiltsBackAndTurnsByTheAngleBeyondTheDeadZone) {
    Engine engine;
    MainCameraSetting::instance()->defaultSetting = {.lookDownOffset = 15, .dirDeadAngle = 10, .dirRate = 0.5f};
    SceneObject& camera = SceneObject::Make("Camera");
    camera.Add<Camera>();
    camera.SetAngles({40, 0, 0});
    auto& target = SceneObject::Make("Sign").Add<MainCameraTarget>();

    // The first 10 degrees are free and the rest counts half: 5 gives 0, and 50 gives (50 - 10) *
    // 0.5 = 20. A bearing of 200 is the same as -160, so it gives (-160 + 10) * 0.5 = -75.
    for (const auto& [bearing, yaw] : {std::pair(5.f, 0.f), {50.f, 20.f}, {200.f, -75.f}}) {
        target.GetObject().SetPosition(AngleAxis(bearing, {0, 1, 0}) * Vec3(0, -3, 10));
        target.UpdateTarget(true);
        // The camera's pitch of 40 less the lookDownOffset of 15, at every bearing.
        EXPECT_NEAR(target.GetObject().Angles().x, 25, 0.01);
        EXPECT_NEAR(DeltaAngle(target.GetObject().Angles().y, yaw), 0, 0.01);
    }
}

TEST(RoomSectionCreateForm, PutsItsPictureOnTheMaterialOfItsOwnVisual) {
    Engine engine;
    const std::string names[] = {"icon/achievement_1", "icon/achievement_2"};
    std::vector<Visual*> visuals;
    for (const std::string& name : names) {
        const Json section =
            Json::Parse(Format(R"({{ "RoomSectionCreateForm": {{ "texture": "{0}" }}, "children": [{{ "Cutout": {{}} }}] }})", name));
        visuals.push_back(&Scenes::Adopt(ReadTree(section)).NeedInChildren<Visual>());
    }
    // Checked only after both sections are read: a material shared by the two visuals would show
    // the second picture on both and fail at index 0.
    for (int index : {0, 1}) EXPECT_EQ(visuals[index]->Material().values.BaseMap(), The<Assets>().Load<Sprite>(names[index]));
}

TEST(RoomBaseCreateForm, CreatesItsTemplateOnceAndDestroysItWithItself) {
    Engine engine;
    auto& form = SceneObject::Make("Place").Add<RoomBaseCreateForm>();
    form.prefab = The<Assets>().Load<Template>("RoomCamera");
    EXPECT_TRUE(form.CreateInstantiate());
    EXPECT_FALSE(form.CreateInstantiate());
    // Kept apart from the form, because form.go can't be read any more once the form is destroyed.
    const Ref<SceneObject> made = form.go;
    EXPECT_EQ(made->LocalPosition(), Vec3());

    DestroyNow(form);
    engine.Step();
    EXPECT_FALSE(made);
}

}  // namespace
}  // namespace tallivar
