/*
 * Draws small interface trees offscreen and reads single pixels, quads or draw calls back to check
 * what was painted. Drawing lays a black picture over the canvas, so that the red of a white
 * graphic tells its opacity, and its tests call Shoot before they read colours with At. The Sheets
 * tests load whole templates instead and check their layout at several screen sizes and through a
 * played script.
 */
#include "engine/app/PlayScript.h"
#include "engine/assets/Assets.h"
#include "engine/core/Screen.h"
#include "engine/ui/Visible.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/LayoutGroups.h"
#include "tests/engine/ui/InterfaceTest.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/KeptPictures.h"

namespace tallivar {
namespace {

class Drawing : public InterfaceTest {
protected:
    Drawing() : InterfaceTest(Display::Offscreen) { canvas.Add<Picture>().SetColour(Colour::black); }

    void Shoot() { picture = app.Shoot(); }
    // From the middle of the screen, y up.
    Colour At(int x, int y) const { return picture.At(960 + x, 540 - y); }

    // The last shot taken. At reads from it, so anything changed since needs another Shoot.
    Snapshot picture;
};

TEST_F(Drawing, GroupsMultiplyAndGreyTakesTheColour) {
    Show(R"({ "Group": { "alpha": 0.5 }, "Rect": {}, "children": [{ "Group": { "alpha": 0.5 }, "Picture": {} }] })");
    Show(
        R"({ "size": [240, 88], "position": [300, 0], "Picture": { "sprite": "ui/plate", "colour": "brass" }, "Outline": { "colour": "#ff0000", "distance": [9, 9] } })");
    Shoot();
    // White at 0.5 * 0.5 over black leaves a quarter.
    EXPECT_NEAR(At(0, 0).r, 0.25f, 0.01f);
    EXPECT_EQ(At(300, 0).ToText(), "#d9a441");
    // The plate's half height is 44 and the outline reaches 9 further, so 46 and 52 are both
    // outside the rectangle but within reach of the outline.
    EXPECT_EQ(At(300, 46).ToText(), "#0b0f1e");
    EXPECT_EQ(At(300, 52).ToText(), "#ff0000");
}

TEST_F(Drawing, AFillCutsTheFinishedPictureAndNeedsASprite) {
    Picture& bar = *Show(R"({ "size": [200, 200], "Picture": { "fill": 0.3 } })").Get<Picture>();
    const auto shown = [&] {
        Shoot();
        // The points run clockwise from the upper right, and several lie just to either side of an
        // edge: -38 and -42 around the -40 where a fill of 0.3 ends across 200.
        for (const Vec2Int& point : {Vec2Int(42, 70), {70, -10}, {38, -70}, {-38, -42}, {-42, -38}, {-70, 10}}) {
            trace(At(point.x, point.y).r > 0.5f ? "#" : ".");
        }
        return trace.Take();
    };
    // Without a sprite the fill of 0.3 has no effect and the whole square is painted.
    EXPECT_EQ(shown(), "# # # # # #");
    // The second picture is inactive, so it lends its sprite without being drawn itself.
    bar.SetSprite(Show(R"({ "active": false, "Rect": {}, "Picture": { "sprite": "ui/row" } })").Get<Picture>()->GetSprite());
    // Round fills run clockwise from the top. 0.625 is 225 degrees, which takes in (-38, -42) at
    // about 222 but not (-42, -38) at about 228. Reversed, 0.375 is 135 degrees the other way and
    // reaches (-42, -38) at about 132, but not its neighbour at about 138.
    const std::tuple<FillWay, bool, float, const char*> cases[] = {
        {FillWay::Horizontal, false, 0.3f, ". . . . # #"}, {FillWay::Horizontal, true, 0.3f, "# # . . . ."},
        {FillWay::Vertical, false, 0.3f, ". . # # . ."},   {FillWay::Round, false, 0.3f, "# # . . . ."},
        {FillWay::Round, false, 0.625f, "# # # # . ."},    {FillWay::Round, true, 0.375f, ". . . . # #"}};
    for (const auto& [way, reversed, fill, expected] : cases) {
        bar.fillWay = way;
        bar.fillReversed = reversed;
        bar.SetFill(fill);
        EXPECT_EQ(shown(), expected) << NameOfMember(way) << ' ' << fill;
    }
}

TEST_F(Drawing, NestedClipsIntersectAndCostACallOnlyForWhatIsTurned) {
    Show(R"({ "size": [100, 400], "ClipRect": {}, "children": [{ "size": [400, 100], "ClipRect": {}, "children": [
              { "name": "Sheet", "size": [300, 300], "Picture": { "sprite": "ui/row" }, "Label": { "text": "夜港", "size": 150 } }] }] })");
    for (const float turn : {0.f, 30.f}) {
        Named("Sheet").SetLocalAngles({0, 0, turn});
        Shoot();
        // The two clips share a square of 100, so (48, 48) is inside both while 52 along either
        // axis is outside one of them.
        EXPECT_EQ(Vec3(At(48, 48).r, At(52, 0).r, At(0, 52).r), Vec3(1, 0, 0));
        // Unturned, picture and text go out in a single call under both clips. The turned sheet
        // needs more than one.
        EXPECT_EQ(The<InterfacePainting>().Write().Calls() == 1, turn == 0);
    }
}

TEST_F(Drawing, WorldVisualsAreDrawnAmongTheirSiblings) {
    Show(R"({ "Rect": {}, "children": [{ "size": [400, 400], "Picture": { "colour": "#ff0000" } },
                                       { "Cutout": { "picture": "ui/disc" } },
                                       { "size": [20, 400], "position": [48, 0], "Picture": { "colour": "#0000ff" } }] })");
    Shoot();
    // The disc covers the red square at (80, -48) and ends before (100, -48), and the blue strip
    // from 38 to 58 covers the disc: drawing follows the order of the children.
    EXPECT_EQ(At(80, -48).ToText(), "#808080");
    EXPECT_EQ(At(100, -48).ToText(), "#ff0000");
    EXPECT_EQ(At(48, -48).ToText(), "#0000ff");
}

TEST_F(Drawing, LettersAreStretchedWhileTheyGrowAndMadeAnewAtRest) {
    Label& label = *Show(R"({ "size": [300, 60], "Label": { "text": "<b>夜</b><sprite=0>港", "visibleLetters": 1 } })").Get<Label>();
    // Sets a scale, steps one frame and returns how wide the letter is on the page of letters, not
    // on the screen. The width changes only when the letter has been made anew for another size.
    const auto widthOnPage = [&](float scale) {
        label.GetObject().SetLocalScale(Vec3(scale));
        app.Step();
        const std::span<const Quad> quads = The<InterfacePainting>().Write().Quads();
        EXPECT_EQ(quads.size(), 2u) << "the background and one letter";
        return quads.back()[2].place.u - quads.back()[0].place.u;
    };
    const int natural = widthOnPage(1);
    EXPECT_EQ(widthOnPage(2), natural);
    EXPECT_EQ(widthOnPage(3), natural);
    // The second frame at the same scale counts as rest, so here the letter is made again at about
    // three times the width. The two calls before it each brought a new scale and kept the old
    // letter, stretched.
    EXPECT_GT(widthOnPage(3), natural * 2.5);

    // The same scale twice, so that the label comes to rest while tiny. Growing from there must
    // not show a letter made for that tiny size.
    for (const float scale : {0.01f, 0.01f}) {
        label.GetObject().SetLocalScale(Vec3(scale));
        app.StepDrawn();
    }
    EXPECT_EQ(widthOnPage(0.5f), natural) << "it has waited as a speck, and pops up";
}

TEST_F(Drawing, ABurstOnAButtonFliesInUnitsAndObeysClipsAndGroups) {
    Show(R"({ "size": [400, 200], "ClipRect": {}, "Group": { "alpha": 0.5 }, "children": [{ "Particles": {
              "pictures": ["ui/disc"], "bursts": [{ "count": 1 }], "life": [9, 9], "startSpeed": [1, 1],
              "source": { "shape": "Box", "direction": [1, 0, 0] } } }] })");
    app.Run(1.25);
    Shoot();
    // The disc's grey of 0.5 is halved by the group's alpha. The particle has flown far enough
    // right to leave 110 empty, and 205 lies past the clip's edge at 200.
    EXPECT_NEAR(At(190, -48).r, 0.25f, 0.01f);
    EXPECT_EQ(At(110, -48), Colour::black);
    EXPECT_EQ(At(205, -48), Colour::black);
}

TEST_F(Drawing, AMaterialGetsThePointsOfItsGraphicAndItsValues) {
    const ContentRoot root({{"shaders/hole.glsl",
                             "uniform float _Radius = 10;\n"
                             "void main() { result = vColour * step(_Radius, length(vPoint)); }"},
                            {"materials/mask.json", R"({ "shader": "hole" })"}});
    // Has to come before the picture that names the material.
    The<Assets>().AddRoot(root.Path());
    Rect& mask = Show(R"({ "size": [200, 200], "position": [300, 0], "Picture": { "material": "mask", "colour": "#ff0000" } })");
    // Set on this one picture, in place of the shader's default of 10. The shader blanks what is
    // nearer than 50 to the graphic's own middle at 300, so 345 is empty and 355 is red; with the
    // default both would be red.
    mask.Get<Picture>()->values.Set("_Radius", 50.f);
    Show(R"({ "size": [20, 20], "Picture": { "colour": "#0000ff" } })");
    Shoot();
    EXPECT_EQ(At(345, 0), Colour::black);
    EXPECT_EQ(At(355, 0).ToText(), "#ff0000");
    EXPECT_EQ(At(0, 0).ToText(), "#0000ff") << "what comes after it is drawn as ever";
}

TEST_F(Drawing, ATextureIsShownThroughItsWindow) {
    const std::uint32_t red = Colour{1, 0, 0}.Packed(), blue = Colour{0, 0, 1}.Packed();
    const std::uint32_t pixels[] = {red, red, blue, blue};
    Picture& view = *Show(R"({ "size": [200, 200], "Picture": {} })").Get<Picture>();
    view.SetTexture(std::make_shared<Texture>(Vec2Int(4, 1), pixels));
    Shoot();
    EXPECT_EQ(At(-50, 0).ToText() + At(50, 0).ToText(), "#ff0000#0000ff");
    // The window picks the part of the texture that fills the picture. A quarter across is now
    // 0.65 + 0.25 * 0.2 = 0.70, in the blue half, where the whole texture showed red at 0.25.
    view.window = {{0.65f, 0}, {0.85f, 1}};
    Shoot();
    EXPECT_EQ(At(-50, 0).ToText(), "#0000ff");
}

// ---- The sheets

TEST_F(Drawing, AListThatOpensInTheFirstFrameHasItsSize) {
    CopyTemplate("interface");
    // Opened before any frame has run, so the list has to be laid out in the very frame that is
    // shot.
    Find<Dropdown>("Language").Show();
    Shoot();
    picture.Save(KeptPicture("open_dropdown"));
    const Area entry = Find("Option 2").ScreenBox();
    ASSERT_GT(entry.min.y, Find("Language").ScreenBox().max.y) << "there is no room below";
    // Screen boxes count y upwards and the picture's rows count downwards, hence 1080 minus the
    // height. The point lies 20 inside the entry's right edge.
    EXPECT_EQ(picture.At(RoundToInt(entry.max.x) - 20, 1080 - RoundToInt(entry.Centre().y)).ToText(), "#222b49");
}

using Sheets = InterfaceTest;

TEST_F(Sheets, OnEveryScreenGroupsHoldTheirChildrenAndTextsTheirRoom) {
    for (const char* sheet : {"interface", "gallery", "battle_sample"}) {
        SceneObject& root = *CopyTemplate(sheet);
        // A usual wide screen, a squarer one and a longer one. The step after each Resize lets the
        // layout settle before it is measured, and the 0.1 below allows for rounding.
        for (const Vec2Int& size : {Vec2Int(1920, 1080), {1440, 1080}, {2400, 1080}}) {
            The<Screen>().Resize(size);
            app.Step();
            SCOPED_TRACE(Format("{0}", size));
            for (const LayoutGroup* group : root.AllInChildren<LayoutGroup>()) {
                for (const Axis axis : {Horizontal, Vertical}) {
                    EXPECT_GE(group->GetRect().Size()[axis] + 0.1f, group->WantedSizes(axis).minimum) << group->GetObject().Path() << axis;
                }
            }
            for (const Label* label : root.AllInChildren<Label>()) {
                const float width = label->GetRect().Width();
                EXPECT_GE(width + 0.1f, label->PreferredSize(width).x) << label->GetObject().Path();
            }
        }
        EXPECT_LE(The<InterfacePainting>().Write().Calls(), 12);
        // Removed at once, so that the next sheet is measured and its draw calls are counted
        // without this one.
        DestroyNow(root);
    }
}

TEST_F(Sheets, AScriptFindsEveryControlByItsText) {
    CopyTemplate("interface");
    // Controls are named by the text they show. End puts the caret behind the name, so that Quay
    // is added instead of replacing it. The first drag scrolls the list until Compass is seen and
    // Brass hook is not, and the second pulls the slider down to 0.
    const ScriptResult result = PlayScript(app, R"(
        click "简体中文"
        click "English"
        click "Marlow"
        press End
        type Quay
        press Return
        drag "Gull" "Brass hook" 0.3s
        expect "Compass"
        drag "Music" "Music 音乐" 0.2s
        tree)");
    // Checked first, since the values below mean little if the script stopped on the way.
    EXPECT_EQ(result.failure, "");
    EXPECT_EQ(Find<Dropdown>("Language").Value(), 0);
    EXPECT_EQ(Find<InputField>("Name").Text(), "Marlow 马洛 Quay");
    EXPECT_EQ(Find<Slider>("Music").Value(), 0);
    EXPECT_FALSE(FindVisible("Brass hook"));
    EXPECT_THAT(result.output, testing::HasSubstr("Start at 80 220, 240 x 88\n"));
}

}  // namespace
}  // namespace tallivar
