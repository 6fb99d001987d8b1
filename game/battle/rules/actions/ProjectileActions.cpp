// Actions that change an existing projectile. The changes last until it returns to its pool.
#include <algorithm>
#include <cmath>

#include "engine/animation/figures/TrackedPuppet.h"
#include "engine/core/Log.h"
#include "engine/core/fields/ClassType.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/kinds/BounceProjectile.h"
#include "game/battle/hit/projectiles/kinds/SwingFlyProjectile.h"
#include "game/battle/hit/projectiles/moves/Move.h"
#include "game/battle/rules/AddTriggerBehaviour.h"
#include "game/battle/rules/language/Access.h"
#include "game/common/geometry/Ground.h"
#include "game/presentation/clips/AnimationController.h"

namespace tallivar {

// The types of custom data.
enum class ValueType { Int, Float, Bool, String };
ENUM_NAMES(ValueType, Int, Float, Bool, String);

}  // namespace tallivar

namespace tallivar::rules {
namespace {

// Returns the class's index among the registered classes.
std::optional<int> FindComponentClass(std::string_view name) {
    // An unknown name and a class that isn't a ProjectileComponent both give no result. The index
    // is a position in ClassType::All(), and the two component actions below use it as a subscript
    // into the same list, so its order must not change in between.
    const ClassType* type = ClassType::Find(name);
    if (!type || !type->IsKindOf<ProjectileComponent>()) return std::nullopt;
    return static_cast<int>(std::ranges::find(ClassType::All(), type) - ClassType::All().begin());
}
RULE_FAMILY(ComponentClass, int, .name = "class of a projectile's components", .findName = FindComponentClass);

// Demands an input that the rule may leave out, once another setting makes it necessary. Or still
// asks for a default, but a missing input has failed before that.
template <class T>
ValueOf<T> Required(const Maybe<T>& input) {
    if (!input) FailForLackOf("value of that type");
    return input.Or({});
}

}  // namespace

// Damage
ACTION(ModifyProjectileDamageRate, "投射物", "修改投射物的伤害倍率", In<Projectile> projectile, In<float> scaleValue) {
    const ProjectileBase* shot = Present(projectile());
    // scaleValue is read only if there is a damage component to apply it to.
    if (shot && shot->damageComponent) shot->damageComponent->MultiplyRate(scaleValue());
}
ACTION(ModifyProjectileDamagePush, "投射物", "修改投射物的攻击击退的力", In<Projectile> projectile, In<Direction> scaleValue) {
    // The vector replaces pushDir as a whole, length included, and doesn't multiply it.
    if (const auto damage = Need(projectile()).damageComponent) damage->pushDir = scaleValue();
}

// Appearance. A mirrored projectile stays mirrored
ACTION(ModifyProjectileScale, "投射物", "修改投射物的体积", In<Projectile> projectile, In<float> scaleValue) {
    ProjectileBase& shot = Need(projectile());
    const Vec3 scale = shot.GetObject().LocalScale();
    // Only the signs of the old scale are kept, so repeated calls don't add up: (-2, 2, 2) with
    // 1.5 becomes (-1.5, 1.5, 1.5), and a second call with 1.5 changes nothing.
    shot.SetScale(Vec3(std::copysign(1.f, scale.x), std::copysign(1.f, scale.y), std::copysign(1.f, scale.z)) * scaleValue());
}
ACTION(ModifyProjectileAnimationSpeed, "投射物", "修改投射物的动画速度", Maybe<Projectile> projectile, In<float> speed) {
    if (!projectile) return;
    const ProjectileBase* shot = Present(projectile.Or(nullptr));
    const float rate = speed();
    if (!shot) return;
    // A TrackedPuppet takes precedence, and animation controllers beside it keep their speed.
    // Without one, every controller below the projectile gets the new speed.
    if (TrackedPuppet* figure = shot->GetObject().InChildren<TrackedPuppet>()) {
        figure->timeScale = rate;
    } else {
        for (AnimationController* clips : shot->GetObject().AllInChildren<AnimationController>()) clips->SetCurrentSpeed(rate);
    }
}

ACTION(ModifyProjectileCustomData, "投射物", "编辑投射物的自定义数据", In<Projectile> projectile, In<String> customDataKey,
       ValueType valueType, Maybe<int> valueInt, Maybe<float> valueFloat, Maybe<bool> valueBoolean, Maybe<String> valueString) {
    ProjectileBase& shot = Need(projectile());
    const std::string key = customDataKey();
    // Only the input of the chosen type is demanded; the other three may stay unset and aren't
    // read.
    switch (valueType) {
        case ValueType::Int: return shot.SetCustomData(key, Required(valueInt));
        case ValueType::Float: return shot.SetCustomData(key, Required(valueFloat));
        case ValueType::Bool: return shot.SetCustomData(key, Required(valueBoolean));
        case ValueType::String: return shot.SetCustomData(key, Required(valueString));
    }
}

// Changes the event's projectile if it is a ChainProjectile.
ACTION(ModifyChainProjectileExtraBounceParam, "投射物", "修改链状投射物的额外弹射参数", In<bool> isExtraBounce, In<int> extraBounceTimes,
       In<float> extraBounceChance) {
    const Ref<ChainProjectile> chain = event.projectile.As<ChainProjectile>();
    if (!chain) return;
    chain->extraBounce = isExtraBounce();
    chain->extraBounceCount = extraBounceTimes();
    chain->extraBounceChance = extraBounceChance();
}

// Throws a boomerang again after it was caught. From the given number of catches on, it doesn't return.
ACTION(OnCatchSwingProjectileReLaunch, "投射物", "重新发射回旋镖型投射物", In<Projectile> projectile, In<Direction> direction,
       In<int> maxCatchTimes) {
    // The cast of a null pointer is null, so a missing projectile and one of another class both
    // end at the check below.
    auto* boomerang = dynamic_cast<SwingFlyProjectile*>(Present(projectile()));
    const int mostCatches = maxCatchTimes();
    if (!boomerang) return;
    // Restarts the projectile for the owner it already has. Direction and speed are set afterwards
    // so that they hold for the new flight.
    boomerang->Init(boomerang->ownerTotal.Get());
    boomerang->SetMoveDir(Normalised(RemoveY(direction())));
    boomerang->ResetSpeed();
    // The catch that led here is counted before the comparison. Starting from 0 with a limit of 3,
    // the first two throws return and the third doesn't.
    boomerang->Returnable = ++boomerang->CurrentCatchTimes < mostCatches;
    boomerang->SetCustomData("接取次数", boomerang->CurrentCatchTimes);  // "catches"
}

// Ends the unit's projectiles with this name, and the projectile that has attached this rule if it has the name.
ACTION(RemoveUnitsProjectile, "投射物", "移除单位下的所有指定ID投射物", Maybe<Unit> unit, Maybe<ProjectileName> projectileID) {
    const CharacterTotalController* total = Present(unit.Or(nullptr));
    const std::string name = projectileID.Or({});
    // An unset or empty name removes nothing, rather than everything.
    if (name.empty()) return;

    std::vector<Loan<ProjectileBase>> candidates;
    if (total) {
        for (ProjectileBase* below : total->GetObject().AllInChildren<ProjectileBase>()) candidates.emplace_back(below);
    }
    // This projectile is added whether or not there is a unit, as it needn't be below that unit in
    // the scene.
    if (const auto& lender = Need(event.triggerContext).FromAddTriggerBehaviour) candidates.emplace_back(lender->Projectile());
    for (const Loan<ProjectileBase>& candidate : candidates) {
        // The loan is tested each time because an earlier Clear may have ended a later candidate,
        // and the same projectile can be listed twice.
        if (candidate && candidate->ProjectileID() == name) candidate->Clear();
    }
}

// Components
ACTION(AddProjectileComponentTemporary, "投射物脚本", "临时增加指定类型的投射物移动脚本", In<Projectile> projectile,
       In<ComponentClass> projectileComponentType, Maybe<MoveSettings> moveData) {
    ProjectileBase* shot = Present(projectile());
    if (!shot) return Log::WarningOnce("临时增加指定类型的投射物时，投射物为空");  // there is no projectile
    const ClassType& type = *ClassType::All()[projectileComponentType()];
    ProjectileComponent* component = shot->ComponentManager().AddComponent(type);
    if (!component)
        return Log::WarningOnce("临时增加指定类型的投射物时，类型{0}是抽象类，不能被实例化", type.Name());  // the class is abstract
    // Only a Move needs moveData, so the input is demanded here and ignored for other components.
    if (auto* move = dynamic_cast<Move*>(component)) move->InitWithMoveData(Required(moveData));
}

// Removes components whose class derives from the named one, but not those of the named class itself.
ACTION(RemoveProjectileComponentTemporary, "投射物脚本", "临时移除所有指定类型的投射物脚本", In<Projectile> projectile,
       In<ComponentClass> projectileComponentType) {
    ProjectileBase* shot = Present(projectile());
    if (!shot) return Log::WarningOnce("临时移除素有指定类型的投射物时，投射物为空");  // there is no projectile
    const std::type_info& base = *ClassType::All()[projectileComponentType()]->id;
    // typeid gives the actual class of each component. The comparison with base is what spares the
    // named class itself.
    shot->ComponentManager().RemoveAllComponent(
        [&](const ProjectileComponent& component) { return typeid(component) != base && IsKindOf(typeid(component), base); });
}

// Attaches rules to the projectile's owner until the projectile ends.
ACTION(AddAddTriggerBehaviour, "投射物", "给投射物添加自动添加触发器脚本", In<Projectile> projectile, In<float> delayTime,
       In<RuleIds> affixesIDs, In<float> removeTime) {
    ProjectileBase& shot = Need(projectile());
    const float delay = delayTime();
    const SharedList<int> ids = affixesIDs();
    const float lifeTime = removeTime();

    // Added only after all inputs were read, so one that fails leaves no half-filled behaviour on
    // the projectile.
    InitiativeAddTriggerBehaviour& behaviour = shot.GetObject().Add<InitiativeAddTriggerBehaviour>();
    behaviour.delayTime = delay;
    behaviour.affixesIDs = *ids;
    behaviour.removeTime = lifeTime;
    // Without this handler a pooled projectile would carry the behaviour into its next flight.
    shot.onDespawn.Add(&behaviour, [&behaviour] {
        behaviour.SetEnabled(false);
        Destroy(behaviour);
    });
    // Comes last, since it may act at once on the delay, the rules and the remove time set above.
    behaviour.Active();
}

}  // namespace tallivar::rules
