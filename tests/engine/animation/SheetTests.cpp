// Contact sheets as the engine draws them: eight moments of each animation. They are kept in the build folder's "pictures".
#include <gtest/gtest.h>

#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/render/Camera.h"
#include "engine/render/Scenery.h"
#include "tests/support/KeptPictures.h"
#include "tests/support/TestScreens.h"

namespace tallivar {
namespace {

// A sheet is 8 * 240 = 1920 pixels wide and 200 pixels high for each animation.
constexpr int columns = 8;
const Vec2Int cellPixels{240, 200};

// The name goes into the kept picture's file name, the figure is a template's name, and cellHeight
// sets the scale for the whole sheet.
struct Sheet {
    const char* name;
    const char* figure;
    float cellHeight;  // Metres.
    Quat facing = facingRight;
};

// Even steps, moved to the blow where one falls; the end of a loop is its beginning.
std::array<float, columns> MomentsOf(const FigureAnimation& animation) {
    // Without a loop the last column shows the very end: 0.7 s gives steps of 0.1 s up to 0.7. A
    // loop of 0.8 s has the same step and also stops at 0.7.
    const float step = animation.length / (animation.loop ? columns : columns - 1);
    std::array<float, columns> moments;
    for (int i = 0; i < columns; ++i) moments[i] = step * static_cast<float>(i);
    for (const KeyedEvent& event : animation.events) {
        // Moves the nearest column onto the event. In 0.5 s without a loop the step is about 0.071
        // s, so an event at 0.17 s lands in column 2 instead of 0.143 s. An event must round to
        // one of the eight columns, or at() throws.
        if (event.name != "step") moments.at(RoundToInt(event.time / step)) = event.time;
    }
    return moments;
}

void StandFigure(const Sheet& sheet, const FigureAnimation& animation, float moment, Vec2 feet) {
    SceneObject& model = *CopyTemplate(sheet.figure);
    model.SetPosition({feet, 0});
    model.SetLocalRotation(sheet.facing);
    model.Get<ContactShadow>()->SetEnabled(false);

    // A plan of one state without ways out, so nothing can lead the figure away from this
    // animation. The name is pasted into the JSON as it is and must not need escaping.
    const auto plan = std::make_shared<MachinePlan>();
    plan->Read({}, R"({ "states": { "Only": { "show": ")" + animation.name + R"(" } } })");
    auto& machine = *model.Get<StateMachine>();
    machine.SetController(plan);
    // Play takes the time as a share of the length, so 0.17 s of 0.5 s is 0.34. The update of zero
    // length applies it, and disabling the machine holds that moment until the picture is taken.
    machine.Play("Only", 0, moment / animation.length);
    machine.Update(0);
    machine.SetEnabled(false);
}

// The top left pixel of the whole picture stands for the background, so no figure may cover it.
int PaintedIn(const Snapshot& picture, Vec2Int from, Vec2Int size) {
    int painted = 0;
    for (int y = from.y; y < from.y + size.y; ++y) {
        for (int x = from.x; x < from.x + size.x; ++x) painted += picture.At(x, y) != picture.At(0, 0);
    }
    return painted;
}

AssetRef<Skeleton> SkeletonOf(const Sheet& sheet) {
    return The<Assets>().Load<Template>(sheet.figure)->Root().Need<StateFigure>().skeleton;
}

// The window's size depends on the number of animations, which must be known before the App
// exists. This engine serves just that question and is gone when the function returns.
int RowsOf(const Sheet& sheet) {
    const Engine engine;
    AddTestScreens();
    return static_cast<int>(SkeletonOf(sheet)->Animations().size());
}

Snapshot Draw(const Sheet& sheet) {
    const int rows = RowsOf(sheet);
    App app({.display = Display::Offscreen, .size = cellPixels * Vec2Int(columns, rows), .withTestScreens = true});
    // A cell in metres: with a cellHeight of 5 it is 240 * 5 / 200 = 6 wide and 5 high. The camera
    // stands at the middle of the grid and sees half the rows up and down, so cells and pixels
    // match exactly.
    const Vec2 cell = Vec2(cellPixels) * (sheet.cellHeight / static_cast<float>(cellPixels.y));
    auto& camera = SceneObject::Make("Camera").Add<Camera>();
    camera.GetObject().SetPosition({cell.x * columns / 2, -cell.y * rows / 2, -10});
    camera.lens = {.projection = Projection::Orthographic, .halfHeight = cell.y * rows / 2};
    camera.background = Colour::Hex(0x141a2e);

    const AssetRef<Skeleton> skeleton = SkeletonOf(sheet);
    const std::span<const FigureAnimation> animations = skeleton->Animations();
    for (size_t row = 0; row < animations.size(); ++row) {
        const std::array<float, columns> moments = MomentsOf(animations[row]);
        for (int column = 0; column < columns; ++column) {
            // Rows run downwards, hence the minus. The feet stand in the middle of the cell and 85
            // % of the way down, at (3, -4.25) for the first cell of 6 by 5 metres.
            StandFigure(sheet, animations[row], moments[column], cell * Vec2(column + 0.5, -(row + 0.85)));
        }
    }

    Snapshot picture = app.Shoot();
    EXPECT_TRUE(picture.Save(KeptPicture(std::string("sheet_") + sheet.name)));
    for (int i = 0; i < std::ssize(animations) * columns; ++i) {
        // An entrance may begin outside its cell.
        if (const std::string& name = animations[i / columns].name; name == "vanished" || name == "enter") continue;
        // Picture 10 is column 2 of row 1. The limit is about 3 % of a cell's 48000 pixels, enough
        // to notice a figure that is missing or far out of place.
        EXPECT_GT(PaintedIn(picture, cellPixels * Vec2Int(i % columns, i / columns), cellPixels), 1500) << sheet.name << ", picture " << i;
    }
    return picture;
}

TEST(Sheets, ShowEveryMoment) {
    Draw({"grudge", "Grudge", 5});
    Draw({"unsent_letter", "UnsentLetter", 5.6f});
}

// The hard shadow falls to the right on both, so only what is bright is compared.
TEST(Sheets, FacingLeftIsTheMirrorImage) {
    const Snapshot right = Draw({"neva", "NevaFigure", 3.8f});
    const Snapshot left = Draw({"neva_left", "NevaFigure", 3.8f, facingLeft});
    int bright = 0, mirrored = 0;
    for (int y = 0; y < right.size.y; ++y) {
        // Compares the first column of cells in every row, pixel x with pixel 239 - x. The
        // mirrored pixel may be a little darker, 0.6 against 0.7, so that soft edges don't count
        // as differences.
        for (int x = 0; x < cellPixels.x; ++x) {
            if (right.At(x, y).g < 0.7f) continue;
            ++bright;
            mirrored += left.At(cellPixels.x - 1 - x, y).g > 0.6f;
        }
    }
    // The comparison is strict, so a sheet without bright pixels fails as well: 0 is not greater
    // than 0.
    EXPECT_GT(mirrored, bright * 99 / 100);
}

}  // namespace
}  // namespace tallivar
