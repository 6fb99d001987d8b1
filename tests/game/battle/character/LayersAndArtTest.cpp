#include <gtest/gtest.h>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Particles.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/spare/battle/character/motion/TimescaleArtGroup.h"

namespace tallivar {
namespace {

TEST(LayerHandles, ADeathSetsTheDeadLayerEvenDuringADodge) {
    Engine engine;
    SceneObject& hero = SceneObject::Make("Hero");
    hero.SetLayer(8);
    const int deadLayer = hero.Add<ChangeLayer>().deadLayer;
    AutoAddLayerHandle dodge(hero, 0);
    AutoCoverLayerHandle death(hero, 9);

    dodge.Add();
    dodge.SetValue(1);
    EXPECT_EQ(hero.Layer(), 9);
    death.Add();
    death.SetValue(deadLayer);
    dodge.SetValue(1);
    EXPECT_EQ(hero.Layer(), 13);
    dodge.Remove();
    EXPECT_EQ(hero.Layer(), 13);
    death.Remove();
    EXPECT_EQ(hero.Layer(), 8);
}

TEST(TimescaleArtGroup, AllBelowItFollowsTheRateAndKeepsItsOwnSpeed) {
    Engine engine;
    SceneObject& art = SceneObject::Make("Art");
    SceneObject& child = SceneObject::Make("Sparks", &art);
    auto& machine = child.Add<StateMachine>();
    auto& sparks = child.Add<Particles>();
    sparks.speed = 2;
    sparks.loops = true;
    auto& group = art.Add<TimescaleArtGroup>();

    TimeScaleManager::SetTimeScale(TimeScaleTag::GameObj, -1.f, 8);
    EXPECT_EQ(machine.speed, 0);
    EXPECT_TRUE(sparks.IsPaused());

    TimeScaleManager::SetTimeScale(TimeScaleTag::GameObj, 0.25f, 8);
    EXPECT_EQ(machine.speed, 0.25f);
    EXPECT_EQ(sparks.speed, 0.5f);
    EXPECT_FALSE(sparks.IsPaused());

    group.RefreshChildrenCache();
    TimeScaleManager::SetTimeScale(TimeScaleTag::GameObj, std::nullopt, 8);
    EXPECT_EQ(sparks.speed, 2);
}

}  // namespace
}  // namespace tallivar
