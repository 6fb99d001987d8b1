#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/core/Engine.h"
#include "engine/core/Folders.h"
#include "engine/render/Sprite.h"
#include "tests/support/Child.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

using testing::HasSubstr;

std::string Svg(const std::string& inside) {
    return R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-50 -80 100 100">)" + inside + "</svg>";
}

// A body, an arm of glass, and a hat that waits.
const std::string puppet = Svg(R"(<style>@media screen { #hat_2, #hat { display: none } }</style>
    <g id="hat"><rect x="20" y="-70" width="10" height="10"/></g>
    <g id="ha"><rect x="-10" y="-40" width="20" height="40"/></g>
    <g id="arm"><g opacity=".5"><rect x="-40" y="-30" width="40" height="10"/></g></g><circle id="arm.pivot" cx="-5" cy="-25" r="1" fill="none"/>)");
const std::string plate =
    Svg(R"(<rect x="-50" y="-80" width="100" height="100"/><circle id="plate.pivot" cx="10" cy="-10" r="1" fill="none"/>
    <rect id="plate.rect" x="-40" y="-70" width="80" height="60" fill="none"/><rect id="plate.middle" x="0" y="-40" width="5" height="6" fill="none"/>)");

class Bake : public testing::Test {
protected:
    // What it prints, with "failed" at the end if it does.
    std::string Run() const {
        Child bake({ProgramFolder() / "bake", "bake.json", "baked", "drawn", "svg"}, {}, root.Path());
        std::string text;
        while (const std::optional<std::string> line = bake.ReadLine()) text += *line + '\n';
        return text + (bake.Await() == 0 ? "" : "failed\n");
    }
    void Write(const std::string& file, const std::string& text) const { std::ofstream(root.Path() / file) << text; }

    ContentRoot root{{"bake.json", R"({ "toys": { "sheet": "box" }, "skin": { "sheet": "box", "scale": 2 } })"},
                     {"svg/toys/puppet.svg", puppet},
                     {"svg/skin/plate.svg", plate}};
};

TEST_F(Bake, PartsAndMarksKeepTheirPlacesAtAnyScale) {
    ASSERT_EQ(Run(), "bake: 2 drawn, 3 written\n");
    Engine engine;
    The<Assets>().AddRoot(root.Path() / "baked");

    const AssetRef<Sprite> figure = The<Assets>().Load<Sprite>("toys/puppet.png");
    ASSERT_EQ(figure->Parts().size(), 3u);
    EXPECT_EQ(figure->Quads().size(), 2u);
    EXPECT_EQ(figure->FindPart("arm")->box, (Area{{-42, 18}, {2, 32}}));
    EXPECT_EQ(figure->FindPart("arm")->pivot, Vec2(-5, 25));
    for (const auto& [point, alpha] : {std::pair{Vec2(-39.5f, 29.5f), 0.5f}, {{-39.5f, 30.5f}, 0}, {{9.5f, 0.5f}, 1}, {{25, 65}, 0}})
        EXPECT_NEAR(figure->AlphaAt(point), alpha, 0.01f) << point.x << ", " << point.y;

    const AssetRef<Sprite> skin = The<Assets>().Load<Sprite>("skin/plate");
    EXPECT_EQ(skin->Parts().size(), 1u);
    EXPECT_EQ(skin->TextureName(), "skin");
    EXPECT_EQ(skin->Frame(), (Area{{-50, 0}, {30, 60}}));
    EXPECT_EQ(skin->Middle(), (Area{{-10, 24}, {-5, 30}}));
    EXPECT_EQ(skin->Covers(), (Area{{-61, -31}, {41, 71}}));
}

TEST_F(Bake, DrawsAndWritesOnlyWhatHasChanged) {
    Run();
    EXPECT_EQ(Run(), "");
    Write("svg/toys/puppet.svg", puppet + "\n");
    EXPECT_EQ(Run(), "bake: 1 drawn, 0 written\n");
    Write("bake.json", R"({ "toys": { "sheet": "box" }, "skin": { "sheet": "box" } })");
    EXPECT_THAT(Run(), HasSubstr("1 drawn"));

    remove(root.Path() / "baked/pages/box-0.png");
    EXPECT_EQ(Run(), "bake: 0 drawn, 1 written\n");
    remove(root.Path() / "svg/skin/plate.svg");
    Run();
    EXPECT_FALSE(exists(root.Path() / "baked/art/skin/plate.sprite"));
}

TEST_F(Bake, ADrawingIsBakedOnceMoreUnderAnotherAddress) {
    const std::string rule = R"({ "toys/large": { "from": "toys/puppet", "scale": 3, "lift": )";
    Write("bake.json", rule + "[0, 0, 0] } }");
    EXPECT_THAT(Run(), HasSubstr("3 drawn"));
    Write("bake.json", rule + "[0.5, 0, 0] } }");
    EXPECT_EQ(Run(), "bake: 1 drawn, 1 written\n");

    Engine engine;
    The<Assets>().AddRoot(root.Path() / "baked");
    const AssetRef<Sprite> large = The<Assets>().Load<Sprite>("toys/large");
    EXPECT_EQ(large->FindPart("arm")->pivot, Vec2(-5, 25));
    EXPECT_NEAR(large->AlphaAt({-20, 25}), 0.5f, 0.01f);

    Write("bake.json", R"({ "toys/large": { "from": "toys/kite" } })");
    EXPECT_EQ(Run(), "toys/large: there is no drawing \"toys/kite\" to make it from\nfailed\n");
}

TEST_F(Bake, FaultsFailTheBuildWithFileAndName) {
    const std::pair<std::string, std::string> faults[] = {
        {"<svg><g></svg>", "is no well-formed SVG"},
        {Svg(R"(<g id="mast"><rect width="9" height="2045"/></g>)"), "the part \"mast\" doesn't fit on a page"},
        {Svg(R"(<g id="mast"/><circle id="sail.pivot"/>)"), "the mark \"sail.pivot\" has no part"},
    };
    for (const auto& [text, complaint] : faults) {
        Write("svg/toys/boat.svg", text);
        EXPECT_EQ(Run(), "svg/toys/boat.svg: " + complaint + "\nfailed\n");
    }
}

}  // namespace
}  // namespace tallivar
