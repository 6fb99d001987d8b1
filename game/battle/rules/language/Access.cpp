/*
 * Finds or creates the objects that nodes and actions work on, such as the current run, the hero,
 * the room or a new projectile. Need and FailForLackOf turn a missing object into a RuleFailure,
 * so the running rule stops before it can use a null pointer.
 */
#include "game/battle/rules/language/Access.h"

#include "engine/core/text/Format.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/config/settings/BattleSettings.h"
#include "game/run/VSBattleManager.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar::rules {

BattleSession& CurrentRun() { return Need(VSBattleManager::CurrentSession()); }

CharacterTotalController& NeedHero() { return Need(RoleAssetManager::Hero()); }

// Checks the unit first and then its status, so a null unit fails before its status is read.
CharacterStatus& StatusOf(CharacterTotalController* unit) { return Need(Need(unit).status); }

RoomCreateForm& NeedRoom() { return Need(VSBattleManager::currentRoom()); }

AffixesEffectTempDataManager& TempData() { return AffixesEffectGameManager::Instance()->TempDataManager(); }

// Doesn't throw: an event without a rule's context gives null, which callers must expect.
BaseEnhanceTemplate* SourceEnhance(const EventRecord& event) {
    return event.triggerContext ? event.triggerContext->FromEnhance.Get() : nullptr;
}

ProjectileBase& MakeProjectile(const EventRecord& event, const std::string& name) {
    ProjectileBase* projectile = ProjectileLoadManager::CreateAssetProjectileBase(name, event.currenTotal.Get());
    // This is stored before the check, so after a failed creation it holds null and not the
    // previous projectile.
    TempData().NewTestCreatedProjectile = projectile;
    if (!projectile) FailForLackOf(Format("projectile \"{0}\"", name));
    projectile->createByAffixesID = event.affixesID;
    projectile->StopParticleSystems(true);
    return *projectile;
}

// Need only fails here if the manager has no curve to return at all.
const Curve& CurveByID(int id) { return Need(AnimationCurveConfigManager::instance()->GetAnimationCurve(id)); }

}  // namespace tallivar::rules
