// Nodes that count and select the enemies of the run. Those that select also include dead enemies, which stay listed until the end of the
// frame.
#include <algorithm>

#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/battle/rules/language/Access.h"
#include "game/common/Lists.h"
#include "game/common/RandomValues.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"

namespace tallivar::rules {
namespace {

TotalList EnemiesWith(EntityTag tag) {
    TotalList enemies = EnemiesOfRun();
    std::erase_if(*enemies, [tag](const CharacterTotalController* enemy) { return !enemy->HasTag(tag); });
    return enemies;
}

// Returns the enemies within this distance on the ground.
TotalList EnemiesAround(Vec3 centre, float range) {
    return FindTotalManager::Instance()->QueryTargetsRecycle(TargetQuery::Radius(EntityTag::Enemy, centre, range));
}

bool CarriesBuff(const CharacterTotalController& unit, int buffID) { return unit.buffManager && unit.buffManager->HasBuffEntity(buffID); }

}  // namespace

NODE(Unit, Unit_CurrentForeachValue, "当前Foreach循环到的单位") {
    return TempData().PeekForeachValue<Ref<CharacterTotalController>>().Get();
}

// Numbers of enemies
NODE(int, LifeEnemyCount, "当前存活敌人数量") { return CurrentRun().Total->count; }
NODE(bool, HasAliveEnemy, "场上还有存活敌人") {
    return !std::ranges::all_of(CurrentRun().Total->Enemies(), &CharacterTotalController::IsDead);
}
// Unlike the nodes that select enemies, this one includes height in the distance.
NODE(int, RangeEnemyBuffNum, "给定范围内的有BUFF的敌人数量", In<Position> startPos, In<float> range, In<BuffId> buffID) {
    const Vec3 centre = startPos();
    const float reach = range();
    const int id = buffID();
    return static_cast<int>(std::ranges::count_if(CurrentRun().Total->Enemies(), [&](const CharacterTotalController* enemy) {
        return glm::distance(enemy->Position(), centre) <= reach && CarriesBuff(*enemy, id);
    }));
}

// Selecting one enemy
NODE(Unit, CompToTagUnit, "返回一个带指定EntityTag的单位", Maybe<EntityTag> entityTag, Maybe<bool> returnRandomWhenNoMatch) {
    if (entityTag) {
        if (const TotalList tagged = EnemiesWith(entityTag.Or({})); !tagged->empty()) return tagged->front();
    }
    const TotalList all = EnemiesOfRun();
    return !all->empty() && returnRandomWhenNoMatch.Or(false) ? GetRandom(*all) : nullptr;
}

NODE(Unit, RangeHasBuffUnit, "给定范围内的有BUFF的第一个敌人(没有返回空)", In<Position> startPos, In<float> range, In<BuffId> buffID) {
    const Vec3 centre = startPos();
    const float reach = range();
    const int id = buffID();
    for (CharacterTotalController* enemy : EnemiesAround(centre, reach)) {
        if (CarriesBuff(*enemy, id)) return enemy;
    }
    return nullptr;
}

// If there is no enemy in range, any enemy is returned, and if there is none at all, the hero.
NODE(Unit, RangeRandomUnit, "给定范围内的随机敌人", In<Position> startPos, In<float> range) {
    const Vec3 centre = startPos();
    if (const TotalList near = EnemiesAround(centre, range()); !near->empty()) return GetRandom(*near);
    Need(VSBattleManager::CurrentSession());
    const TotalList all = EnemiesOfRun();
    return all->empty() ? RoleAssetManager::Hero() : GetRandom(*all);
}

// Selecting several enemies at random
NODE(ListUnit, CompToTagUnitList, "返回带指定EntityTag的单位列表", Maybe<EntityTag> entityTag, Maybe<int> needUnitCount,
     Maybe<bool> fillWithExistingUnitsWhenShortage) {
    const auto picked = std::make_shared<std::vector<Ref<CharacterTotalController>>>();
    if (!entityTag || EnemiesOfRun()->empty()) return picked;
    const int count = needUnitCount.Or(0);
    const TotalList candidates = EnemiesWith(entityTag.Or({}));
    while (std::ssize(*picked) < count && !candidates->empty()) {
        const auto drawn = candidates->begin() + Range(0, static_cast<int>(candidates->size()));
        picked->push_back(*drawn);
        candidates->erase(drawn);
    }
    if (picked->empty() || !fillWithExistingUnitsWhenShortage.Or(false)) return picked;
    while (std::ssize(*picked) < count) picked->push_back(GetRandom(*picked));
    return picked;
}

}  // namespace tallivar::rules
