/*
 * Provides a fight without rooms, heroes or rules, in which tests build characters, walls, volumes
 * and projectiles from short pieces of JSON. The constructor brings up an engine that doesn't
 * draw, adds the templates below to the assets and marks the battle as running. `Hero` and `Foe`
 * are the same dummy with opposite tags, so each is a valid target for the other. Volumes and
 * projectiles need one of them as their owner, so a character has to be created first. A test also
 * fails if anything logged an error while it ran.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {

// Tests in a running fight without a room. The characters are dummies with attributes and a hurt body, which do nothing by themselves.
class HitArena : public testing::Test {
protected:
    using Stat = CharacterStatusType;
    using Character = CharacterTotalController;

    HitArena() {
        engine.draws = false;
        The<Assets>().AddRoot(content_.Path());
        // Assigns the whole set, so flags that aren't named here go back to their defaults and
        // nothing is left over from an earlier test.
        BattleFlags::Now() = {.isStartBattle = true, .isRunning = true};
    }

    // Runs before the members are destroyed, so it covers the test itself but not the shutdown of
    // the engine.
    ~HitArena() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    // The position is set before the tree joins the scene, so its components never run at the
    // origin first. The scene owns the object, and the reference is good for as long as the object
    // lives there.
    static SceneObject& Put(std::string_view json, Vec3 position = {}, SceneObject* parent = nullptr) {
        DetachedTree tree = ReadTree(Json::Parse(json));
        tree->SetLocalPosition(position);
        return Scenes::Adopt(std::move(tree), parent);
    }

    // Both have 100 health, an attack value of 10 and a hurt body with a radius of 0.5
    static Character& Hero(Vec3 position = {}) {
        // The template's `gives` block passes `own` on to the character's tags, and `foes` to both
        // of its attack lists.
        return Dummy(R"({ "include": "dummy", "own": ["Player"], "foes": ["Enemy"] })", position);
    }
    static Character& Foe(Vec3 position = {}) { return Dummy(R"({ "include": "dummy", "own": ["Enemy"], "foes": ["Player"] })", position); }

    // The attributes are set after the object has joined the scene, when its status exists. Health
    // follows the maximum, so the dummy starts full at 100 of 100.
    static Character& Dummy(std::string_view json, Vec3 position) {
        Character& dummy = *Put(json, position).Get<Character>();
        Set(dummy, Stat::maxHP, 100);
        Set(dummy, Stat::attackValue, 10);
        dummy.status->SetHP(100);
        Character::AddTotalDic(dummy);
        return dummy;
    }

    static void Set(Character& who, Stat stat, float value) { who.status->GetStatusByType(stat)->SetBaseValue(value); }
    // Counts from the 100 health that `Dummy` gives, so it holds only while a test doesn't set the
    // health to another start value.
    static float Lost(const Character& who) { return 100 - who.status->HP(); }

    // Creates a wall of 1 m whose near side is at `x`.
    static void Wall(float x) {
        // The box is centred on its position, so half its width is added: `Wall(3)` puts the
        // centre at 3.5 and fills x from 3 to 4. It runs from -20 to 20 along z, too long for a
        // shot to pass beside it.
        Put(R"({ "layer": "Scenery", "Collider": { "size": [1, 6, 40] }, "EntityTagHandle": { "entityTags": ["Wall"] } })",
            {x + 0.5f, 0, 0});
    }

    // Creates an active sphere of radius 1 with these components, and sets its owner.
    static BattleObjectTrigger& Volume(Character& owner, std::string_view components, Vec3 position = {}) {
        // `components` is a list of JSON members without the outer braces, such as
        // `"DamageBattleComponent": {}`. The trigger starts disabled, because it must not touch
        // anybody before it knows its owner.
        const std::string json = R"({ "layer": "Volume", "Collider": { "shape": "Sphere", "radius": 1, "volume": true },
                                      "BattleObjectTrigger": { "enabled": false }, )" +
                                 std::string(components) + "}";
        BattleObjectTrigger& volume = *Put(json, position).Get<BattleObjectTrigger>();
        // The owner comes first and the switch second. The other way round, the volume would be
        // active for a moment without an owner.
        volume.Arm(owner);
        volume.SetEnabled(true);
        return volume;
    }

    // The projectile is ready but has no course yet. `Shoot` adds one, and tests of projectiles
    // that don't fly can do without.
    static ProjectileBase& Create(std::string_view id, Character& owner) {
        ProjectileBase& projectile = *ProjectileLoadManager::CreateAssetProjectileBase(id, &owner);
        projectile.Init(owner);
        return projectile;
    }

    // Fires a projectile along +x from the owner, at the usual height of shots.
    static ProjectileBase& Shoot(std::string_view id, Character& owner, float speed = 10) {
        ProjectileBase& shot = Create(id, owner);
        // Movement is set after `Init`. The start is 0.8 m above the owner's position, which lies
        // at the feet: the dummy's capsules reach from 0 to 2 m, so the shot meets them below the
        // middle.
        shot.ComponentManager().InitMoveComponent(
            {.Position = owner.Position() + Vec3(0, 0.8f, 0), .Direction = {1, 0, 0}, .Speed = speed});
        return shot;
    }

    // Declared before the engine, so it already listens while the engine starts and is destroyed
    // after it.
    LogTrace log;
    Engine engine;

private:
    // The dummy has two capsules. The one on the character itself has a radius of 0.4, and the one
    // that can be hit is a volume with 0.5 on the child `Hurt`. Distances in hit tests therefore
    // count from 0.5. The projectiles have just the components that their kind needs, and their
    // file names are the ids for `Create` and `Shoot`.
    ContentRoot content_{
        {"templates/dummy.json", R"({
            "gives": { "own": "CharacterTotalController.entityTags", "foes": ["CharacterStatus.attackList", "CharacterStatus.autoAttackList"] },
            "CharacterTotalController": {}, "CharacterStatus": { "statusID": 20101 }, "CharacterExtraStatus": {},
            "Collider": { "shape": "Capsule", "radius": 0.4, "height": 2, "centre": [0, 1, 0] }, "layer": "Dead",
            "children": [ { "name": "Hurt", "BattleObjectManager": { "bodyList": [ { "battleTrigger": "." } ] },
                            "Collider": { "shape": "Capsule", "radius": 0.5, "height": 2, "centre": [0, 1, 0], "volume": true },
                            "BattleObjectTrigger": {}, "BeDamagedBattleComponent": {}, "BeHealedBattleComponent": {} } ] })"},
        {"templates/projectiles/bolt.json",
         R"({ "include": "LevelShot", "radius": 0.2, "ProjectileBase": { "dieTime": { "baseValue": 1 } } })"},
        {"templates/projectiles/ball.json", R"({
            "ProjectileBase": {}, "Collider": { "shape": "Sphere", "radius": 0.2, "centre": [0, 0.8, 0], "volume": true },
            "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/windmill.json",
         R"({ "ProjectileBase": {}, "AnimationController": {}, "children": [ { "name": "Sails", "Figure": { "timeScale": 2 } } ] })"},
        {"templates/projectiles/chain.json", R"({ "ChainProjectile": {}, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/cloud.json",
         R"({ "IntervalDamageRandomTargetProjectile": {}, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/beam.json",
         R"({ "LaserProjectile": {}, "Collider": {}, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/puddle.json", R"({
            "SustainedEffectProjectile": {}, "Collider": { "shape": "Sphere" }, "BattleObjectTrigger": {}, "ValueDamageBattleComponent": {} })"},
        {"templates/projectiles/aura.json", R"({
            "FollowTransProjectile": {}, "Collider": { "shape": "Sphere", "radius": 1 }, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/boomerang.json", R"({
            "SwingFlyProjectile": {}, "Collider": { "shape": "Sphere", "radius": 0.2 }, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/projectiles/drain.json", R"({ "BlackHoleProjectile": { "radius": 5, "pullSpeed": 2 }, "BattleObjectTrigger": {} })"}};
};

}  // namespace tallivar
