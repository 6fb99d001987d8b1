// Helpers for the nodes and actions of rules. Those that return a reference throw RuleFailure if the object is missing.
#pragma once

#include <string>

#include "game/battle/rules/language/Define.h"

namespace tallivar {
class AffixesEffectTempDataManager;
class BattleSession;
class CharacterStatus;
class Curve;
}  // namespace tallivar

namespace tallivar::rules {

BattleSession& CurrentRun();
CharacterTotalController& NeedHero();
CharacterStatus& StatusOf(CharacterTotalController* unit);
RoomCreateForm& NeedRoom();
AffixesEffectTempDataManager& TempData();

// The enhancement that the running rule belongs to, or null.
BaseEnhanceTemplate* SourceEnhance(const EventRecord& event);

// Takes a projectile from its pool for the running rule. Its particle effects are stopped, and it has no owner yet.
ProjectileBase& MakeProjectile(const EventRecord& event, const std::string& name);

// Returns the curve with this id. If the id is unknown, that is logged and the first curve is returned.
const Curve& CurveByID(int id);

}  // namespace tallivar::rules
