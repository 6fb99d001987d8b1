/*
 * Checks the temporary copies of the hero that fight at the hero's side. MakeClone loads one as a
 * follower, initialises it from the hero and adds it to the run, in that order. The test lets
 * clones alternately run out of time and die early, and makes sure that either ending takes the
 * clone out of the run a single time.
 */
#include "game/battle/ai/ShadowCloneTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/config/settings/BattleSettings.h"
#include "game/world/loaders/RoleLoadManager.h"
#include "tests/game/battle/ai/MindTest.h"

namespace tallivar {
namespace {

class ShadowClones : public MindTest {
protected:
    ShadowClones()
        : MindTest({{"templates/creatures/test_shadow.json", R"({
              "include": "Minded", "name": "test_shadow", "status": 10001, "tags": ["Follower"], "skeleton": "sigh", "machine": "creature",
              "CharacterStatus": { "attackList": ["Enemy"], "autoAttackList": ["Enemy"] }, "EnhanceManager": {},
              "ShadowCloneTotalController": { "fxKey": "splash" },
              "children": [ { "name": "Shape", "CharacterCastProjectileManager": {} }, { "name": "Actions", "AutoAttackAction": {} } ] })"}}) {
        BeginWith();
        AIStateConfigManager::instance()->idToAnimationCurveDic[1] = "follower";
    }

    Character& MakeClone(std::string_view look = {}) {
        SceneObject& object = *RoleLoadManager::instance()->CreateAsset("test_shadow", &Hero(), std::string_view("creatures"));
        object.SetPosition(middle + Vec3(-4, 0, 0));
        // With these values a clone gets 0.5 of the hero's maximum health and 4 s to live: after 2
        // s LessTimeRate is 0.5, and 2.1 s later the clone is gone.
        object.Need<ShadowCloneTotalController>().InitTotal(Hero(), 0.5f, 4, 1, look);
        Session().Total->AddTotal(object.Need<Character>());
        return object.Need<Character>();
    }
};

TEST_F(ShadowClones, FightBesideTheOriginalAndAreRemovedFromTheRunOnce) {
    Character& enemy = Puppet("grudge", 2, -2);
    MakeTough(enemy);
    for (const bool dies : {false, true, false, true}) {
        const float health = enemy.status->HP();
        const Loan<Character> clone = MakeClone(dies ? "Odo" : "");
        EXPECT_EQ(clone->status->HP(), Hero().status->MaxHP() / 2);
        EXPECT_TRUE(clone->battleObjectManager->IsAllInvincible());
        Pass(2);
        EXPECT_NEAR(clone->Need<ShadowCloneTotalController>().LessTimeRate(), 0.5f, 0.02f);
        EXPECT_LT(WayFrom(Hero().Position(), *clone), 2.5f);
        EXPECT_LT(enemy.status->HP(), health);
        EXPECT_EQ(clone->castProjectileManager->GetObject().AllInChildren<CharacterCastProjectileComponent>().size(), 1u);

        if (dies) clone->Eliminate();
        Pass(dies ? 0.1f : 2.1f);
        EXPECT_FALSE(clone);
        Pass(2);
        // A clone removed twice would make this count too low, and one left behind too high. The
        // alternating order lets each ending follow the other.
        EXPECT_EQ(Session().Total->count, 1);
    }
}

}  // namespace
}  // namespace tallivar
