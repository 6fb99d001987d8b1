// Walking and dodging start at once and are the same for each hero and at any frame rate.
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "tests/game/battle/actions/ActionTest.h"

namespace tallivar {
namespace {

struct Mover {
    std::string hero;
    float dodgeMetres;
    int dodgeSteps;

    friend std::ostream& operator<<(std::ostream& out, const Mover& mover) { return out << mover.hero.substr(0, mover.hero.find(' ')); }
};
const Mover movers[] = {{"neva 101", 3.6f, 16}, {"odo 201", 3.3f, 18}, {"wick 301", 3.9f, 16}};

class Hands : public ActionTest, public testing::WithParamInterface<Mover> {
protected:
    Hands() {
        BeginWith(GetParam().hero);
        Hero().dodgeManager->NoCost = true;
    }

    static std::int64_t Steps() { return The<Clocks>().steps; }
    static Vec2 Direction(int eighth) {
        const Vec3 direction = AngleToDirection(45.f * static_cast<float>(eighth));
        return {direction.x, direction.z};
    }
};

TEST_P(Hands, WalkingStartsInTheNextStepAndStopsWithin20Centimetres) {
    for (const int rate : {30, 60, 240}) {
        SCOPED_TRACE(rate);
        framesASecond = rate;
        Put(Hero(), 0, -2);
        Stick({1, 0});
        Frames(1);
        const Vec3 start = Hero().Position();
        const std::int64_t pushedAt = Steps();
        while (Steps() == pushedAt) Frames(1);
        EXPECT_NEAR(WayFrom(start), Hero().motor->MaxMoveSpeed() * Time::step * static_cast<float>(Steps() - pushedAt), 0.002);

        Pass(0.3f);
        Stick({});
        Frames(1);
        const Vec3 letGoAt = Hero().Position();
        Pass(0.5f);
        EXPECT_LE(WayFrom(letGoAt), 0.2);
        EXPECT_TRUE(IsIn("idle"));
    }
}

TEST_P(Hands, ADodgeCoversItsDistanceWithoutSteeringOrBeingHit) {
    for (const int rate : {30, 60, 240}) {
        framesASecond = rate;
        for (int eighth = 0; eighth < 16; ++eighth) {
            SCOPED_TRACE(Format("{0} frames, direction {1}", rate, eighth));
            const bool isAgainstStick = eighth >= 8;
            const Vec3 direction = AngleToDirection(45.f * static_cast<float>(eighth));
            Stick(Direction(eighth));
            Frames(2);
            if (!isAgainstStick) Stick({});
            Pass(0.2f);
            Put(Hero(), -2 * direction.x, -2 - 2 * direction.z);

            Tap(dodgeButton);
            Stick(isAgainstStick ? -Direction(eighth) : Vec2());
            const Vec3 start = Hero().Position();
            const std::int64_t pressedAt = Steps();
            ASSERT_FALSE(CanBeHit());
            float furthest = 0;
            while (!CanBeHit()) {
                Frames(1);
                furthest = std::max(furthest, glm::dot(Hero().Position() - start, direction));
            }
            EXPECT_NEAR(Steps() - pressedAt, GetParam().dodgeSteps, 1);
            EXPECT_NEAR(furthest, GetParam().dodgeMetres, 0.03 * GetParam().dodgeMetres);
            Stick({});
            Pass(0.3f);
        }
    }
}

TEST_P(Hands, NeverDodgeThroughAWall) {
    auto& dodge = dynamic_cast<DodgeSkillAbility&>(*Hero().skillManager->FindSkillAbilty("Dodge"));
    for (const float times : {2.f, 10.f}) {
        dodge.dodgeDistance.SetBaseValue(times * GetParam().dodgeMetres);
        for (int eighth = 0; eighth < 8; ++eighth) {
            Put(Hero(), 0, -3);
            Stick(Direction(eighth));
            for (int i = 0; i < 4; ++i) {
                Tap(dodgeButton);
                Pass(0.4f);
                const Vec3 place = Hero().Position() - middle;
                ASSERT_TRUE(std::abs(place.x) < 10 && place.z > -11 && place.z < 5) << times << " times, direction " << eighth;
            }
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Heroes, Hands, testing::ValuesIn(movers), testing::PrintToStringParamName());

using Dodging = ActionTest;

TEST_F(Dodging, PassesThroughCreaturesAndContinuesAtWalkingSpeed) {
    BeginWith();
    const Character& sigh = Puppet("sigh", 1.6f, 0);
    const Vec3 stood = sigh.Position();
    Stick({1, 0});
    Tap(dodgeButton);
    float slowest = 100;
    for (int i = 0; i < 24; ++i) {
        const Vec3 before = Hero().Position();
        Frames(1);
        slowest = std::min(slowest, WayFrom(before) / Time::step);
    }
    EXPECT_GE(slowest, 0.95f * Hero().motor->MaxMoveSpeed());
    EXPECT_LT(WayFrom(stood, sigh), 0.01);
}

TEST_F(Dodging, GoesBackwardsFromStandingIfItsSkillSaysSo) {
    BeginWith();
    SkillManager& skills = *Hero().skillManager;
    skills.RemoveSkill(*skills.FindSkillAbilty("Dodge"));
    skills.AddSkill(
        *Scenes::Adopt(ReadTree(Json::Parse(R"({ "StandReverseDodgeSkillAbility": { "standReverse": true } })"))).Get<SkillAbility>());
    Tap(dodgeButton);
    Pass(0.4f);
    EXPECT_NEAR(Hero().Position().x - middle.x, -3.6, 0.1);
    EXPECT_EQ(Hero().Facing(), 1);
}

TEST_F(Dodging, IsAHopWithAVerticalSpeed) {
    BeginWith();
    dynamic_cast<DodgeSkillAbility&>(*Hero().skillManager->FindSkillAbilty("Dodge")).dodgeVerticalSpeed.SetBaseValue(8);
    Tap(dodgeButton);
    EXPECT_NEAR(Hero().motor->LocalVelocity().y, 8, 0.01);
    Frames(12);
    EXPECT_NEAR(Hero().motor->LocalVelocity().y, -4, 0.1);
}

using Shooting = ActionTest;

TEST_F(Shooting, DoesNotSlowWalkingAndWalkingDoesNotReduceShots) {
    BeginWith();
    Character& target = Puppet("grudge", 0, -2);
    MakeTough(target);
    target.battleObjectManager->OpenAllBodyInvincible();

    struct Outcome {
        float way = 0;
        int shots = 0, turns = 0, sideChanges = 0;
    };
    const auto circle = [&](bool walks, bool shoots) {
        Put(Hero(), 3, -2);
        Pass(1.5f);
        AllowShots(shoots);
        Outcome outcome;
        const Subscription counting = Hero().castProjectileManager->onCreateProjectile.Add([&] { ++outcome.shots; });
        for (int frame = 0; frame < 1200; ++frame) {
            const Vec3 before = Hero().Position(), out = RemoveY(before - target.Position());
            const float facing = Hero().Facing();
            const Vec3 wish = Normalised(Normalised(Vec3(-out.z, 0, out.x)) + Normalised(out) * (3 - glm::length(out)));
            Stick(walks ? Vec2(wish.x, wish.z) : Vec2());
            Frames(1);
            outcome.way += WayFrom(before);
            outcome.turns += Hero().Facing() != facing;
            outcome.sideChanges += out.x * (Hero().Position().x - target.Position().x) < 0;
        }
        Stick({});
        AllowShots(false);
        return outcome;
    };

    const float plainWay = circle(true, false).way;
    for (const float attackSpeed : {0.f, 3.f}) {
        SCOPED_TRACE(attackSpeed);
        Hero().castProjectileManager->SetMainComponentCD(Hero().status->FinalValue(CharacterStatusType::attackSpeed), attackSpeed);
        const Outcome standing = circle(false, true), walking = circle(true, true);
        EXPECT_GT(standing.shots, 15 * (1 + attackSpeed));
        EXPECT_NEAR(walking.shots, standing.shots, 1);
        EXPECT_NEAR(walking.way, plainWay, 0.1);
        EXPECT_NEAR(walking.turns, walking.sideChanges, 1);
    }
}

}  // namespace
}  // namespace tallivar
