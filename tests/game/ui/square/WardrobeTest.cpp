#include "engine/animation/figures/Puppet.h"
#include "engine/assets/Assets.h"
#include "engine/core/The.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/places/Rect.h"
#include "game/battle/character/looks/CustomSkinManager.h"
#include "game/ui/hub/wardrobe/CustomRoleSeeker.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/KeptPictures.h"

namespace tallivar {
namespace {

class Wardrobe : public RunTest {
protected:
    Wardrobe() : RunTest(Display::Offscreen) {}
};

// The game has no figure with several skins yet, so the test creates one.
TEST_F(Wardrobe, ThePreviewWearsTheChosenSkin) {
    const ContentRoot content{
        {"skeletons/doll.json", R"({ "like": "neva", "skins": { "mood/calm": {}, "mood/hurt": { "face": "face_hurt" } } })"},
        {"templates/CustomRoleSeeker.json",
         R"({ "CustomRoleSeeker": { "target": "Role", "currentManager": "Role", "camera": "Camera" }, "children": [
            { "name": "Role", "Figure": { "skeleton": "doll" }, "CustomSkinManager": {} },
            { "name": "Camera", "position": [0, 0, -10], "CameraPicture": {},
              "Camera": { "isMain": false, "drawOrder": -1, "background": "#ff00ff", "lens": { "projection": "Orthographic", "halfHeight": 1.8 } } } ] })"}};
    The<Assets>().AddRoot(content.Path());
    Play("skip-tutorial\nrun 8s\nclick Start\nexpect walk 20s\nrun 2s\nopen UI_Win_CustomRole\nrun 0.5s");
    const Snapshot before = app.Shoot();
    Play("click Skin_1\nrun 0.5s\nmove 5 5\nrun 0.5s");
    const Snapshot after = app.Shoot();
    after.Save(KeptPicture("wardrobe"));

    EXPECT_EQ(Scenes::Find<CustomRoleSeeker>()->currentManager->Need<Puppet>().ShownAt("face"), "face_hurt");
    const Area preview = Rect::Of(Scenes::FindNamed("Preview"))->ScreenBox();
    const auto rowsFromTop = [&](float y) { return static_cast<int>(after.size.y - y); };
    int changed = 0;
    for (int y = rowsFromTop(preview.max.y); y < rowsFromTop(preview.min.y); ++y) {
        for (int x = static_cast<int>(preview.min.x); x < preview.max.x; ++x) changed += !(before.At(x, y) == after.At(x, y));
    }
    EXPECT_GT(changed, 50);
    EXPECT_EQ(after.At(static_cast<int>(preview.min.x) + 4, rowsFromTop(preview.max.y) + 4), Colour::Hex(0xff00ff));
}

}  // namespace
}  // namespace tallivar
