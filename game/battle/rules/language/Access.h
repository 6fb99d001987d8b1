// What nodes and actions of several themes reach for. All that answer a reference fail where there is none.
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

// The enhancement that the running rule came from, or null.
BaseEnhanceTemplate* SourceEnhance(const EventRecord& event);

// A projectile from its pool, on behalf of the running rule. It is silent and has no owner yet.
ProjectileBase& MakeProjectile(const EventRecord& event, const std::string& name);

// An unknown id is logged, and gives the first curve.
const Curve& CurveByID(int id);

}  // namespace tallivar::rules
