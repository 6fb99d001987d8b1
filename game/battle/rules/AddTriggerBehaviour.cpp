/*
 * Ties the life of a set of rules to the activations of an object. An activation that passes the
 * checks in Active() opens a generation under its own uid, which stays pending until a coroutine
 * calls Attach(). Attach() fills it with rule contexts from the pool and hands them to the unit.
 * Generations with rules end in Drop(), whether their time is up, the object is disabled or
 * destroyed, or the battle is reset. Rules can run during these calls and remove generations, so
 * look a generation up again by its uid after raising an event.
 */
#include "game/battle/rules/AddTriggerBehaviour.h"

#include <utility>

#include "engine/core/TypeName.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Wait.h"
#include "game/assets/WarmupSuppressScope.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/Lists.h"
#include "game/common/Logger.h"

namespace tallivar {

void AddTriggerBehaviour::Describe(Fields<AddTriggerBehaviour>& f) {
    f("isSingleTimes", &AddTriggerBehaviour::isSingleTimes);
    f("delayTime", &AddTriggerBehaviour::delayTime);
    f("affixesIDs", &AddTriggerBehaviour::affixesIDs);
    f("removeTime", &AddTriggerBehaviour::removeTime);
    f("defaultTotal", &AddTriggerBehaviour::defaultTotal);
    f("defaultProjectileBase", &AddTriggerBehaviour::defaultProjectileBase);
    f("removeOnDisable", &AddTriggerBehaviour::removeOnDisable);
}
REGISTER(AddTriggerBehaviour);
REGISTER(InitiativeAddTriggerBehaviour);

ProjectileBase* AddTriggerBehaviour::Projectile() const {
    if (IsGone()) return nullptr;
    return defaultProjectileBase ? defaultProjectileBase.Get() : Get<ProjectileBase>();
}

// An explicitly set unit wins over the projectile's owner. The result can be null, for instance
// while the projectile has no trigger yet, so callers must check it.
CharacterTotalController* AddTriggerBehaviour::HandleTotal() const {
    if (defaultTotal) return defaultTotal.Get();
    const ProjectileBase* projectile = Projectile();
    return projectile && projectile->battleTrigger ? projectile->battleTrigger->ownerTotal.Get() : nullptr;
}

void AddTriggerBehaviour::RememberPosition() { lastPosition_ = GetObject().Position(); }

void AddTriggerBehaviour::OnEnabled() {
    disposedForBattleReset_ = false;
    // Must come before the first OnFrame(). Otherwise an object that is enabled again at another
    // place would report the jump there as movement.
    RememberPosition();
    Active();
}

void AddTriggerBehaviour::Active() {
    if (isSingleTimes && actived_) return;
    const ProjectileBase* projectile = Projectile();
    // Returns before `actived_` is set, so an activation during warm-up doesn't use up the one
    // that isSingleTimes allows.
    if (WarmupSuppressScope::Covers(&GetObject()) || (projectile && WarmupSuppressScope::Covers(&projectile->GetObject()))) return;

    actived_ = true;
    const std::int64_t uid = nextUID_++;
    generations_[uid].attaching =
        CoroutineManager::instance()->StartManagedCoroutine(AttachNextFrame(this, uid), delayTime, ManagedCoroutineGroup::Battle);
    Raise(AffixesEffectTriggerType::OnParentGameObjectEnable, HandleTotal());
}

// Waits a frame because a pooled projectile is enabled before its owner is set.
Routine AddTriggerBehaviour::AttachNextFrame(Ref<AddTriggerBehaviour> self, std::int64_t uid) {
    co_await NextFrame();
    // The component can be destroyed during the wait, in which case the reference is null.
    if (self) self->Attach(uid);
}

// Needs no wait of its own, because removeTime is passed as the delay when the coroutine is
// started.
Routine AddTriggerBehaviour::RemoveWhenStarted(Ref<AddTriggerBehaviour> self, std::int64_t uid) {
    if (self) self->Drop(uid);
    co_return;
}

void AddTriggerBehaviour::Attach(std::int64_t uid) {
    CharacterTotalController* unit = HandleTotal();
    if (!unit || !unit->affixesManager || affixesIDs.empty()) {
        // "Can't create the rules: there is no unit", and "...: there are no ids".
        const char* complaint = affixesIDs.empty() && unit ? "想要生成触发器但是词缀ID为空，" : "想要生成触发器但是HandleTotal为空，";
        Log::Warning("{0}{1}", complaint, BuildDebugInfo(uid));
        // The generation has no rules yet, so this only deletes the entry and raises no event.
        return Drop(uid);
    }

    Generation& generation = generations_.at(uid);
    // Must be cleared before any rule runs. OnDisabled() erases pending generations without
    // detaching rules, so a rule that disables the object would otherwise leave its siblings on
    // the unit.
    generation.isPending = false;
    generation.unit = unit;
    // Builds all the contexts before the first one is added to the unit, so that a generation
    // which is removed halfway already lists everything that must be disposed.
    for (const int id : affixesIDs) {
        AffixesEffectTriggerContext* context = AffixesEffectGameManager::GetTriggerContextFromPool();
        context->Trigger = AffixesEffectGameManager::CreateAffixesEffectByID(id);
        if (const ProjectileBase* projectile = Projectile()) context->FromEnhance = projectile->FromEnhanceTemplate;
        context->FromAddTriggerBehaviour = this;
        context->Owner = &generation;
        generation.rules.emplace_back(context);
    }

    // From here on rules run, and they can remove this generation.
    for (const TriggerContextLoan& rule : ToRecyclableList(generation.rules)) unit->affixesManager->AddAffixesEffect(rule.Get());
    Raise(AffixesEffectTriggerType::OnActiveAddAffixesTrigger, unit);
    if (!generations_.contains(uid)) {
        // A rule has already removed this generation.
        Log::Warning("触发OnActiveAddAffixesTrigger后AddTrigger数据已被移除，UID = {0}，{1}", uid, BuildDebugInfo(uid));
    } else if (removeTime > 0) {
        generation.removing =
            CoroutineManager::instance()->StartManagedCoroutine(RemoveWhenStarted(this, uid), removeTime, ManagedCoroutineGroup::Battle);
    }
}

void AddTriggerBehaviour::Drop(std::int64_t uid) {
    // Takes the entry out of the map first. Removing rules can lead back here, and a second call
    // with the same uid then finds nothing and returns.
    const auto entry = generations_.extract(uid);
    if (!entry) return;
    const Generation& generation = entry.mapped();
    generation.attaching.Stop();
    generation.removing.Stop();

    bool hadRules = false;
    for (const TriggerContextLoan& rule : generation.rules) {
        // A context that is already gone needs no removal and doesn't count for the event below.
        if (!rule.Get()) continue;
        hadRules = true;
        // The unit must let go of the rule before the context is disposed, because disposing
        // clears the context for its next use.
        if (generation.unit && generation.unit->affixesManager) generation.unit->affixesManager->RemoveAffixesEffect(rule.Get());
        AffixesEffectGameManager::Instance()->DisposeAffixesEffectTriggerContext(rule.Get());
    }
    // Is raised once per generation, not per rule, and not at all for a generation that was still
    // pending.
    if (hadRules && generation.unit) Raise(AffixesEffectTriggerType::OnRemoveAddedAffixesTrigger, generation.unit.Get());
}

void AddTriggerBehaviour::DropAll() {
    while (!generations_.empty()) Drop(generations_.begin()->first);
}

void AddTriggerBehaviour::OnDisabled() {
    if (disposedForBattleReset_) return;
    // Is taken before the pending generations are erased, so the number in the log includes them.
    const int count = GenerationCount();
    std::erase_if(generations_, [](const auto& entry) {
        // Stops the coroutine before the entry goes, as Attach() would look up a uid that no
        // longer exists. Generations with rules survive the disabling unless removeOnDisable is
        // set.
        if (entry.second.isPending) entry.second.attaching.Stop();
        return entry.second.isPending;
    });
    if (removeOnDisable) {
        DropAll();
        // All generations are removed because the object disappears.
        if (Logger* logger = Logger::Instance()) logger->LogWarning(Format("消失时移除当前所有AddTrigger，数量为{0}", count));
    }
    Raise(AffixesEffectTriggerType::OnParentGameObjectDisable, HandleTotal());
}

void AddTriggerBehaviour::OnDestroyed() {
    // Finds the generations that OnDisabled() left in place. The message below also needs a first
    // entry.
    if (generations_.empty()) return;
    if (Logger* logger = Logger::Instance()) {
        // All generations are removed because the component is destroyed.
        logger->LogWarning(Format("AddTriggerBehaviour销毁时清理AddTrigger，数量为{0}，{1}", GenerationCount(),
                                  BuildDebugInfo(generations_.begin()->first)));
    }
    DropAll();
}

void AddTriggerBehaviour::DisposeForBattleReset() {
    // The flag is set before the rules are dropped, and a repeated call does nothing. While it is
    // set, OnDisabled() and OnFrame() raise no events.
    if (!std::exchange(disposedForBattleReset_, true)) DropAll();
}

void AddTriggerBehaviour::OnFrame() {
    const Vec3 movement = GetObject().Position() - lastPosition_;
    RememberPosition();
    // Compares squares, so a movement of up to 0.01 counts as standing still. A step of 0.02 gives
    // 0.0004 and is reported, while one of 0.005 gives 0.000025 and isn't. Small steps don't add
    // up, because the position is remembered in each frame.
    if (disposedForBattleReset_ || SquaredLength(movement) <= 1e-4f) return;
    Raise(AffixesEffectTriggerType::OnParentGameObjectMoveDelta, HandleTotal(), movement);
}

void AddTriggerBehaviour::Raise(AffixesEffectTriggerType type, CharacterTotalController* unit, Vec3 movement) const {
    RaiseAffixEvent(type, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = unit;
        event.projectile = Projectile();
        event.parentGO = GetObject();
        event.parentGOMoveDeltaDistance = glm::length(movement);
        event.parentGOMoveDeltaDirection = Normalised(movement);
        event.isAddTriggerBehaviourGOTrigger = true;
    });
}

std::string AddTriggerBehaviour::BuildDebugInfo(std::int64_t uid) const {
    const ProjectileBase* projectile = Projectile();
    return Format(
        "AddTrigger={0}, AddTriggerInstance={1}, UID={2}, ProjectileName={3}, ProjectileID={4}, ProjectileInstance={5}, Total={6}, "
        "AffixIDs=[{7}], Delay={8}, RemoveTime={9}",
        NameOf(typeid(*this)) + ":" + ObjectName(), Id(), uid, ObjectNameOrNull(projectile),
        projectile ? projectile->ProjectileID() : "null", projectile ? std::to_string(projectile->Id()) : "null",
        ObjectNameOrNull(HandleTotal()), ToStringJoin(affixesIDs, ","), delayTime, removeTime);
}

}  // namespace tallivar
