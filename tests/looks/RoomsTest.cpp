/*
 * Draws rooms, effects and warning signs offscreen and judges the pixels. Rooms are read from JSON
 * files and compared with stored pictures a third of their size, or searched for gaps; the effects
 * must leave no error in the log and visibly change a picture; the warnings are measured against
 * the area they should cover. An App has to exist before a room is set up, because reading it
 * creates objects in the running scene. Some pictures are also kept for people to look at.
 */
#include <gtest/gtest.h>
#include <stb_image.h>

#include <fstream>
#include <sstream>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/Folders.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/render/Area.h"
#include "engine/render/Camera.h"
#include "engine/render/camera/CameraBrain.h"
#include "game/presentation/effects/AnimationFX.h"
#include "game/spare/presentation/effects/ShaderWaveControllers.h"
#include "tests/support/KeptPictures.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// How many pixels, across and down, share one pixel of a stored picture: 1920 x 1080 is kept as
// 640 x 360.
constexpr int shrinking = 3;

std::filesystem::path FileOf(const std::string& name) { return ProgramFolder() / "tests/looks/rooms" / name; }

SceneObject& SetUpRoom(const std::string& room) {
    std::ostringstream text;
    text << std::ifstream(FileOf(room + ".json")).rdbuf();
    // The rooms don't bring a main camera of their own, only a virtual one among their children.
    CopyTemplate("MainCamera");
    return Scenes::Adopt(ReadTree(Json::Parse(text.str())));
}

// Out of 255. An average doesn't mind how a processor rounds.
double MeanDifference(const Snapshot& picture, const std::filesystem::path& shrunkFile) {
    Vec2Int size;
    // The last argument asks for three channels whatever the file holds, which the index i * 3 +
    // channel below relies on. The pixels are freed by stb's own function.
    const std::unique_ptr<stbi_uc, void (*)(void*)> wanted(stbi_load(shrunkFile.c_str(), &size.x, &size.y, nullptr, 3), stbi_image_free);
    // 255 is the greatest difference there can be, so a missing file or a wrong size fails any
    // limit.
    if (!wanted || size * shrinking != picture.size) return 255;

    double sum = 0;
    for (int i = 0; i < size.x * size.y; ++i) {
        Vec3 mean;
        // Adds up the block of nine pixels behind one stored pixel. In a stored width of 640, i =
        // 641 is pixel (1, 1), so its block begins at (3, 3), and j = 5 adds (2, 1) to reach (5,
        // 4).
        for (int j = 0; j < shrinking * shrinking; ++j)
            mean += Vec3(picture.At(i % size.x * shrinking + j % shrinking, i / size.x * shrinking + j / shrinking).ToVec4());
        for (int channel = 0; channel < 3; ++channel)
            sum += std::abs(mean[channel] * 255 / (shrinking * shrinking) - wanted.get()[i * 3 + channel]);
    }
    // The mean over all pixels and their three channels.
    return sum / (size.x * size.y * 3);
}

class Room : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(All, Room, testing::Values("saltmarket", "glass_arcade", "last_slip", "hub"),
                         [](auto& each) { return each.param; });

TEST_P(Room, LooksLikeItsPictureWhereverItStands) {
    const LogTrace log;
    App app({.display = Display::Offscreen, .size = Vec2Int(1920, 1080)});
    SceneObject& room = SetUpRoom(GetParam());
    // The room takes its virtual camera along, so the same picture is wanted far from the origin.
    // Anything drawn by its place in the world instead of its place in the room would show up
    // here.
    for (const float x : {0.f, 200.f}) {
        room.SetPosition({x, 0, 0});
        const double difference = MeanDifference(app.Shoot(), FileOf(GetParam() + ".png"));
        EXPECT_LT(difference, 1.5) << "at x = " << x;
        RecordProperty("difference", Format("{0:0.00}", difference));
    }
    EXPECT_EQ(log.errors, std::vector<std::string>());
}

// Sends the hero to the four outermost corners and lets the camera follow. Every pixel that still
// has the background's colour is a hole in the set.
TEST_P(Room, TheSetNeverEnds) {
    App app({.display = Display::Offscreen, .size = Vec2Int(480, 216)});
    SceneObject& hero = SceneObject::Make("Hero");
    SetUpRoom(GetParam()).InChildren<VirtualCamera>()->follow = &hero;
    Camera& camera = *Camera::Main();
    // A pure green, so that a bare pixel isn't mistaken for part of a room. The vignette is off
    // because it would darken the bare pixels, which then wouldn't equal this colour.
    camera.background = {0, 1, 0};
    camera.vignette = 0;

    for (const Projection projection : {Projection::Perspective, Projection::Orthographic}) {
        for (const Vec3& corner : {Vec3(-11, 0, 5), Vec3(11, 0, 5), Vec3(-11, 0, -11), Vec3(11, 0, -11)}) {
            camera.lens.projection = projection;
            hero.SetPosition(corner);
            // The hero jumps between corners, so the camera must be there before the shot and not
            // still on its way.
            camera.Get<CameraBrain>()->Snap();
            const Snapshot picture = app.Shoot();
            int bare = 0;
            for (int i = 0; i < picture.size.x * picture.size.y; ++i)
                bare += picture.At(i % picture.size.x, i / picture.size.x) == camera.background;
            EXPECT_EQ(bare, 0) << Format("from {0}, {1}", corner, NameOfMember(projection));
        }
    }
}

TEST(Effects, AllPlayWithoutAComplaint) {
    const LogTrace log;
    App app({.display = Display::Offscreen, .size = Vec2Int(640, 360)});
    SetUpRoom("skirmish");
    app.Run(0.05);
    // The run alone may not draw anything, and some complaints only come from drawing.
    app.StepDrawn();
    EXPECT_EQ(log.errors, std::vector<std::string>());
}

// Four pictures on one sheet: plain, as old film, blurred, and behind the mask.
TEST(Effects, ThoseThatNoContentUsesAreDrawnOnASheet) {
    const LogTrace log;
    App app({.display = Display::Offscreen, .size = Vec2Int(960, 400), .withTestScreens = true});
    SceneObject& room = SetUpRoom("unused");
    room.InChildren<ShaderWaveElectricController>()->ControlCustomVector();
    room.InChildren<ExtraHPHitFX>()->SetRimTarPos({1, 0, 0});
    app.Step();
    // Stopped after a step has taken in the values above, so that all pictures show the same
    // moment and differ only by the pass.
    Time::SetScale(0);

    const Snapshot plain = app.Shoot();
    Snapshot sheet = plain;
    for (const char* pass : {R"({ "OldMovie": { "settings": { "distortion": 1, "shake": 0.01 } } })",
                             R"({ "MotionBlur": { "settings": { "quality": "High", "intensity": 0.6 } } })",
                             R"({ "MaskPass": { "intensity": 0.8, "center": [0.7, 0.6] } })"}) {
        SceneObject& volume = Scenes::Adopt(ReadTree(Json::Parse(pass)));
        const Snapshot picture = app.Shoot();
        // Removed before the next one, so that each pass is seen alone.
        DestroyNow(volume);
        // Rows are stored from top to bottom and all pictures are equally wide, so appending the
        // bytes puts a picture below the others. The sheet grows from 400 to 1600 rows.
        sheet.bytes.insert(sheet.bytes.end(), picture.bytes.begin(), picture.bytes.end());
        sheet.size.y += picture.size.y;
        EXPECT_NE(picture.At(20, 200), plain.At(20, 200)) << pass;
    }
    sheet.Save(KeptPicture("unused_effects"));
    EXPECT_EQ(log.errors, std::vector<std::string>());
}

// The shape is measured from above, as the box around the pixels that it has changed.
TEST(Warnings, CoverWhatTheyAreGivenWithinFiveCentimetres) {
    constexpr float pixelsPerMetre = 50;
    struct Case {
        const char* sign;
        Area covers;
    };
    App app({.display = Display::Offscreen, .size = Vec2Int(600, 600)});
    Camera& camera = SceneObject::Make("Above").Add<Camera>();
    // Half the picture is 300 pixels, or 6 metres, so the whole shows 12 x 12 metres.
    camera.lens = {.projection = Projection::Orthographic, .halfHeight = 300 / pixelsPerMetre};
    camera.background = Colour::black;
    camera.GetObject().SetAngles({90, 0, 0});

    for (const float x : {0.f, 200.f}) {
        camera.GetObject().SetPosition({x, 10, 0});
        // Areas are in metres around the sign, x to the right and z upwards. The sector opens
        // along z, and its half width is 5 * sin(30) = 2.5; the lane begins at the sign and runs
        // along x.
        for (const auto& [sign, covers] :
             {Case{R"({ "include": "warning_circle", "GroundSign": { "radius": 2.5 } })", {{-2.5, -2.5}, {2.5, 2.5}}},
              {R"({ "include": "warning_sector", "GroundSign": { "radius": 5, "angle": 60 } })", {{-2.5, 0}, {2.5, 5}}},
              {R"({ "include": "warning_lane", "GroundSign": { "length": 5, "width": 2 } })", {{0, -1}, {5, 1}}}}) {
            SceneObject& warning = Scenes::Adopt(ReadTree(Json::Parse(sign)));
            warning.SetPosition({x, 0, 0});
            const Snapshot picture = app.Shoot();
            DestroyNow(warning);

            // Inside out, so that the first point found becomes the whole box. If nothing is drawn
            // it stays like this and fails by far.
            Area seen{Vec2(99), Vec2(-99)};
            for (int i = 0; i < 600 * 600; ++i) {
                // The middle of the pixel, relative to the camera: i = 0, at the top left, is
                // (-5.99, 5.99). Rows count downwards while z grows upwards, hence the turned
                // sign.
                const Vec2 point = Vec2(i % 600 - 299.5f, 299.5f - i / 600) / pixelsPerMetre;
                if (picture.At(i % 600, i / 600).r > 0.9f) seen = seen.Joined({point, point});
            }
            const Vec2 off = glm::max(glm::abs(seen.min - covers.min), glm::abs(seen.max - covers.max));
            // Five centimetres are two and a half pixels; the last digit leaves room for rounding.
            EXPECT_LE(std::max(off.x, off.y), 0.0501) << sign << Format(" covers {0} to {1}", seen.min, seen.max);
        }
    }
}

}  // namespace
}  // namespace tallivar
