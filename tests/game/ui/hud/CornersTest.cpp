#include <string_view>

#include "engine/ui/places/Rect.h"
#include "tests/game/ui/hud/HudTest.h"

namespace tallivar {

namespace {

class Corners : public HudTest {
protected:
    // The screen area of the hero's body, without cape and shadow.
    static Area Figure() {
        constexpr float halfWidth = 0.4f, height = 2;
        const Vec3 feet = Hero().Position();
        const Camera& camera = *Camera::Main();
        return {Vec2(camera.WorldToScreen(feet - Vec3(halfWidth, 0, 0))), Vec2(camera.WorldToScreen(feet + Vec3(halfWidth, height, 0)))};
    }
};

TEST_F(Corners, OfAllRoomsKeepTheHeroVisible) {
    for (const int wave : {1, 5, 9}) {
        Begin();
        Qa(Format("/setwave {0}", wave));
        app.Run(3);
        for (const std::string_view size : {"960 720", "1280 720", "1600 720"}) {
            Play(Format("size {0}", size));
            for (const Vec3& corner : {Vec3(-9.5f, 0, -10.5f), Vec3(9.5f, 0, -10.5f), Vec3(-9.5f, 0, 4.5f), Vec3(9.5f, 0, 4.5f)}) {
                Hero().GetObject().SetPosition(corner);
                app.Run(2.5);
                for (const std::string_view part :
                     {"Hero", "Attributes", "WavePlate", "Money", "Gear", "Modules", "Button_Burst", "Button_Dodog"}) {
                    const Area box = Part(part).Need<Rect>().ScreenBox();
                    EXPECT_TRUE(box.Within(Figure()).Empty())
                        << "wave " << wave << ", " << size << ", " << part << " at " << corner.x << ' ' << corner.z;
                }
            }
        }
    }
}

}  // namespace

}  // namespace tallivar
