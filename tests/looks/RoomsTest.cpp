#include <gtest/gtest.h>
#include <stb_image.h>

#include <fstream>
#include <sstream>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/Folders.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Camera.h"
#include "engine/render/camera/CameraBrain.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

constexpr int shrinking = 3;

std::filesystem::path FileOf(const std::string& name) { return ProgramFolder() / "tests/looks/rooms" / name; }

SceneObject& SetUpRoom(const std::string& room) {
    std::ostringstream text;
    text << std::ifstream(FileOf(room + ".json")).rdbuf();
    CopyTemplate("MainCamera");
    return Scenes::Adopt(ReadTree(Json::Parse(text.str())));
}

// Out of 255. An average doesn't mind how a processor rounds.
double MeanDifference(const Snapshot& picture, const std::filesystem::path& shrunkFile) {
    Vec2Int size;
    const std::unique_ptr<stbi_uc, void (*)(void*)> wanted(stbi_load(shrunkFile.c_str(), &size.x, &size.y, nullptr, 3), stbi_image_free);
    if (!wanted || size * shrinking != picture.size) return 255;

    double sum = 0;
    for (int i = 0; i < size.x * size.y; ++i) {
        Vec3 mean;
        for (int j = 0; j < shrinking * shrinking; ++j)
            mean += Vec3(picture.At(i % size.x * shrinking + j % shrinking, i / size.x * shrinking + j / shrinking).ToVec4());
        for (int channel = 0; channel < 3; ++channel)
            sum += std::abs(mean[channel] * 255 / (shrinking * shrinking) - wanted.get()[i * 3 + channel]);
    }
    return sum / (size.x * size.y * 3);
}

class Room : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(All, Room, testing::Values("saltmarket", "glass_arcade", "last_slip", "hub"),
                         [](auto& each) { return each.param; });

TEST_P(Room, LooksLikeItsPictureWhereverItStands) {
    const LogTrace log;
    App app({.display = Display::Offscreen, .size = Vec2Int(1920, 1080)});
    SceneObject& room = SetUpRoom(GetParam());
    for (const float x : {0.f, 200.f}) {
        room.SetPosition({x, 0, 0});
        const double difference = MeanDifference(app.Shoot(), FileOf(GetParam() + ".png"));
        EXPECT_LT(difference, 1.5) << "at x = " << x;
        RecordProperty("difference", Format("{0:0.00}", difference));
    }
    EXPECT_EQ(log.errors, std::vector<std::string>());
}

TEST_P(Room, TheSetNeverEnds) {
    App app({.display = Display::Offscreen, .size = Vec2Int(480, 216)});
    SceneObject& hero = SceneObject::Make("Hero");
    SetUpRoom(GetParam()).InChildren<VirtualCamera>()->follow = &hero;
    Camera& camera = *Camera::Main();
    camera.background = {0, 1, 0};
    camera.vignette = 0;

    for (const Projection projection : {Projection::Perspective, Projection::Orthographic}) {
        for (const Vec3& corner : {Vec3(-11, 0, 5), Vec3(11, 0, 5), Vec3(-11, 0, -11), Vec3(11, 0, -11)}) {
            camera.lens.projection = projection;
            hero.SetPosition(corner);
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
    app.StepDrawn();
    EXPECT_EQ(log.errors, std::vector<std::string>());
}

}  // namespace
}  // namespace tallivar
