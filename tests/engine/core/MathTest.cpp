/*
 * Pins the conventions that the rotation helpers share: angles are in degrees, z is forward, yaw
 * turns it towards x and a positive pitch points it down.
 */
#include "engine/core/Math.h"

namespace tallivar {

TEST(Math, AYawTakesForwardToTheRight) {
    EXPECT_TRUE(Equal(FromAngles({0, 90, 0}) * Vec3(0, 0, 1), Vec3(1, 0, 0)));
    EXPECT_TRUE(Equal(LookRotation({0, -1, 1}) * Vec3(0, 0, 1), FromAngles({45, 0, 0}) * Vec3(0, 0, 1)));
    EXPECT_TRUE(Equal(LookRotation({0, 2, 0}) * Vec3(0, 0, 1), Vec3(0, 1, 0)));
}

TEST(Math, AnglesComeBackWithinOneTurn) {
    const std::pair<Vec3, Vec3> cases[] = {
        {{40, 0, 0}, {40, 0, 0}}, {{-10, -20, -30}, {350, 340, 330}}, {{0, 180, 360}, {0, 180, 0}}, {{90, 30, 0}, {90, 30, 0}}};
    // Angles are reported from 0 up to, but not including, 360: -10 comes back as 350 and 360 as
    // 0.
    for (const auto& [given, reported] : cases) EXPECT_LT(glm::distance(ToAngles(FromAngles(given)), reported), 1e-3f);
}

TEST(Math, HalvesGoToEvenAndTinyVectorsHaveNoDirection) {
    EXPECT_EQ(RoundToInt(12.5f), 12);
    EXPECT_EQ(RoundToInt(-37.5f), -38);
    EXPECT_EQ(Normalised(Vec3(1e-6f, 0, 0)), Vec3(0));
}

}  // namespace tallivar
