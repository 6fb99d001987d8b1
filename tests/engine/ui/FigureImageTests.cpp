#include "engine/ui/drawing/FigureImage.h"

#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Copy.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/drawing/Group.h"
#include "tests/support/KeptPictures.h"

namespace tallivar {
namespace {

int BrightPixelsIn(const Snapshot& picture, int fromX, int toX) {
    int bright = 0;
    for (int y = 0; y < picture.size.y; ++y) {
        for (int x = fromX; x < toX; ++x) bright += picture.At(x, y).g > 0.7f;
    }
    return bright;
}

TEST(FigureImage, PlaysInACanvasAndGlidesAndFadesWithItsRectangle) {
    App app({.display = Display::Offscreen, .size = Vec2Int(1280, 720)});
    SceneObject& canvas =
        Copy(*ReadTree(Json::Parse(R"({ "Canvas": {}, "children": [ { "name": "Neva", "Rect": { "position": [-300, -100] },
        "Group": {}, "FigureImage": { "skeleton": "neva", "animation": "attack" } } ] })")));
    SceneObject& neva = *canvas.Child("Neva");
    auto& figure = *neva.Get<FigureImage>();
    EXPECT_TRUE(figure.IsReady());

    app.Run(0.17);
    EXPECT_EQ(figure.ShownAt("lantern"), "lantern_blaze");
    const Snapshot striking = app.Shoot();
    EXPECT_TRUE(striking.Save(KeptPicture("figure_image")));
    EXPECT_GT(BrightPixelsIn(striking, 0, 640), 2000);
    EXPECT_EQ(BrightPixelsIn(striking, 640, 1280), 0);

    Sequence().Append(Move(figure.GetRect(), {300, -100}, 0.2f)).Wait(0.2f).Append(Fade(*neva.Get<Group>(), 0, 0.1f));
    app.Run(0.25);
    EXPECT_GT(BrightPixelsIn(app.Shoot(), 640, 1280), 2000);
    app.Run(0.3);
    EXPECT_EQ(BrightPixelsIn(app.Shoot(), 0, 1280), 0);
}

}  // namespace
}  // namespace tallivar
