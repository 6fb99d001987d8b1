/*
 * Crowds a running battle with creatures, damage numbers, signs on the ground and projectiles, the
 * larger amounts scaled by share. The creatures come first through script lines, the game then
 * runs on a little, and the rest is laid out around the place where the hero stands after that.
 * The dice have a fixed seed and are handed on by reference, so one more draw anywhere shifts all
 * the draws behind it.
 */
#include "tests/screens/run/FullPicture.h"

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/core/Random.h"
#include "engine/core/text/Format.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/AttackSignRangeShowManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/hit/damage/NumType.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/presentation/signs/SectorMeshDrawer.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/state/settings/UserData.h"
#include "game/world/loaders/ProjectileLoadManager.h"

namespace tallivar {
namespace {

// An empty failure text means success; any other becomes an exception, which ends the filling at
// that point.
void PlayOrThrow(App& app, const std::string& script) {
    const ScriptResult result = PlayScript(app, script);
    if (!result.failure.empty()) throw std::runtime_error(result.failure);
}

void BringCreatures(App& app, int count, Random& dice) {
    // This one comes whatever the share is, on top of the count.
    PlayOrThrow(app, "spawn undertow 1 1.5 -1.5");
    // The division cuts off: 300 gives six packs of 50, but 100 gives six of 16, which is 96.
    for (const char* pack : {"sigh {0} -6 1", "grin {0} 6 1", "qualm {0} 0 -8", "hearsay {0} -6 -7", "grin {0} 6 -7", "sigh {0} 0 4"})
        PlayOrThrow(app, "spawn " + Format(pack, count / 6));

    for (const auto& creature : VSBattleManager::CurrentSession()->Total->totalList) {
        // The maximum has to be raised first, because the health is drawn as a part of it. With a
        // maximum of 1000000 that is 300000 to 1000000, so the bars are filled to different
        // lengths.
        creature->status->GetStatusByType(CharacterStatusType::maxHP)->SetBaseValue(1e6f);
        creature->status->SetHP(creature->status->MaxHP() * dice.Range(0.3f, 1.f));
    }
}

}  // namespace

void FillThePicture(App& app, float share) {
    constexpr int alwaysShowBars = 1;
    // At a share of 0.5, some(300) is 150.
    const auto some = [&](int count) { return RoundToInt(count * share); };
    Random dice(7);

    PlayOrThrow(app, "qa \"/tgm 1\"");
    Visitor::UserData()->SetHPShowType(alwaysShowBars);
    BringCreatures(app, some(300), dice);
    for (const int module : {102, 103, 104, 202, 303, 404}) PlayOrThrow(app, Format("qa \"/adde {0} 3\"", module));
    app.Run(2);

    const Vec3 hero = RoleAssetManager::Hero()->Position();
    // Up to 9 to either side of the hero in x and 5 in z, at the given height above the hero's
    // position.
    const auto anywhere = [&](float height) { return hero + Vec3{dice.Range(-9.f, 9.f), height, dice.Range(-5.f, 5.f)}; };
    TallivarEffectManager& effects = *TallivarEffectManager::instance();
    SectorMeshDrawer::CreateAtWorldPosition(hero + Vec3(-6, 0, 0), {1, 0, 0}, 5, 60, 0.6f);
    effects.signRangeShow->ShowSignCircle(hero + Vec3(4.5f, 0, 2), 1.8f, 0.5f);
    effects.signRangeShow->ShowSignLine(hero + Vec3(-3, 0, -4), 10, 2, 0.7f, FromAngles({0, -12, 0}));
    for (int i = 0; i < some(100); ++i) {
        // The app steps about twenty times along the way, so the numbers differ in age. At full
        // share that is before every fifth one (100 / 20); max keeps the divisor from being 0 when
        // there are fewer than 20.
        if (i % std::max(some(100) / 20, 1) == 0) app.Step();
        effects.ShowNum(anywhere(2), dice.Range(3, 120), i % 10 == 0 ? NumType::damageCrit : NumType::damage);
    }

    // They are only placed, not launched: in such a pack they would all hit in their first step.
    for (int i = 0; i < some(500); ++i) {
        // At full share the first 30 of the 500 are spit and the others neva_shot.
        ProjectileBase* shot = ProjectileLoadManager::CreateAssetProjectileBase(i < some(30) ? "spit" : "neva_shot", nullptr);
        const Vec3 place = anywhere(0.8f);
        shot->GetObject().SetPosition(place);
        // The height is taken out, so the shots point level. From the hero to the place is
        // outwards; the factor -1 turns the spit round to face the hero.
        shot->Aim(Normalised((place - hero) * Vec3(1, 0, 1)) * (i < some(30) ? -1.f : 1.f));
    }
}

}  // namespace tallivar
