/*
 * Drives a character's automatic attack, in which a main weapon sets the rhythm, range and target,
 * and further weapons fire along with it. Init binds weapons and preset projectiles to the
 * character, the cooldown methods turn attack-speed attributes into seconds per shot, and the Can
 * methods tell a caller whether to attack. CastAll itself checks neither cooldown nor block, so
 * callers ask first. The methods share animSpeed_, which SetMainComponentCD writes and CastAll
 * hands to the weapons it fires.
 */
#include "game/battle/character/combat/CharacterCastProjectileManager.h"

#include <algorithm>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/assets/Loan.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/battle/rules/events/AffixEvents.h"

namespace tallivar {
namespace {

// The limit avoids an infinite or negative cooldown for additions of -1 or less.
float AttackAnimSpeed(float addition) { return std::max(1 + addition, 0.01f); }

}  // namespace

void CharacterCastProjectileManager::Describe(Fields<CharacterCastProjectileManager>& f) {
    f("MainComponent", &CharacterCastProjectileManager::MainComponent);
    f("components", &CharacterCastProjectileManager::components);
    f("MainComponentList", &CharacterCastProjectileManager::MainComponentList);
    f("preSetProjectileBase", &CharacterCastProjectileManager::preSetProjectileBase);
    f("isFindTargetAroud", &CharacterCastProjectileManager::isFindTargetAroud);
}
REGISTER(CharacterCastProjectileManager);

void CharacterCastProjectileManager::Init() {
    animSpeed_ = 1;
    if (MainComponent) {
        MainComponent->Init(*total);
        // The plain attribute applies here, without attackSpeedAddition, until SetMainComponentCD
        // or RefreshMainComponentCD runs.
        MainComponent->cdTime = total->status->FinalValue(CharacterStatusType::attackSpeed);
    }
    // Empty slots are skipped. Weapons in MainComponentList are not initialised here but when
    // SwitchMainComponent selects them.
    for (const Ref<CharacterCastProjectileComponent>& component : components) {
        if (component) component->Init(*total);
    }
    for (const Ref<ProjectileBase>& projectile : preSetProjectileBase) {
        if (projectile) projectile->Init(*total);
    }
}

void CharacterCastProjectileManager::SetMainComponentCD(float baseCD, float addFinalValue) {
    if (!MainComponent) return;
    // One limited factor serves both cooldown and animation, so they stay in step. With a baseCD
    // of 1.2 and an addition of 0.5, the factor is 1.5 and the cooldown 0.8 s.
    animSpeed_ = AttackAnimSpeed(addFinalValue);
    MainComponent->cdTime = baseCD / animSpeed_;
    if (StateMachine* animator = total->Animator()) animator->SetFloat(BaseParameters::AttackSpeedID, animSpeed_);
}

void CharacterCastProjectileManager::RefreshMainComponentCD() {
    if (!total || !total->status) return;
    const CharacterStatus& status = *total->status;
    SetMainComponentCD(status.FinalValue(CharacterStatusType::attackSpeed), status.FinalValue(CharacterStatusType::attackSpeedAddition));
}

void CharacterCastProjectileManager::SwitchMainComponent(int index) {
    // An empty slot counts as a wrong index. Either way the current weapon stays in use,
    // unchanged.
    if (index < 0 || index >= std::ssize(MainComponentList) || !MainComponentList[index]) {
        Log::Error("想要切换的主投射物超过了配置的数组上限，当前想切换的索引为:{0}", index);  // there is no main projectile {0}
        return;
    }
    // The old weapon must be switched off before the reference is overwritten. The new one gets
    // its owner and cooldown before it becomes active.
    if (MainComponent) MainComponent->GetObject().SetActive(false);
    MainComponent = MainComponentList[index];
    MainComponent->Init(*total);
    const CharacterStatus& status = *total->status;
    MainComponent->cdTime =
        status.FinalValue(CharacterStatusType::attackSpeed) / AttackAnimSpeed(status.FinalValue(CharacterStatusType::attackSpeedAddition));
    MainComponent->GetObject().SetActive(true);
}

void CharacterCastProjectileManager::OpenCantAutoAttack() {
    cantAutoAttack_ = true;
    ++cantAutoAttackCount_;
}

void CharacterCastProjectileManager::CloseCantAutoAttack() {
    // Stopping at 0 keeps a surplus Close call from cancelling a later Open call.
    cantAutoAttackCount_ = std::max(cantAutoAttackCount_ - 1, 0);
    // After two Open calls and one Close call the count is 1 and the block stays. A Close call
    // that leaves 0 also lifts a block set through SwitchCantAutoAttack.
    if (cantAutoAttackCount_ == 0) cantAutoAttack_ = false;
}

void CharacterCastProjectileManager::SyncCantAutoAttackCountFrom(const CharacterCastProjectileManager* other) {
    // Without another manager the count becomes 0, which lifts the block. The flag follows from
    // the count, so a block that the other manager has only through SwitchCantAutoAttack is not
    // taken over.
    cantAutoAttackCount_ = other ? other->cantAutoAttackCount_ : 0;
    cantAutoAttack_ = cantAutoAttackCount_ > 0;
}

bool CharacterCastProjectileManager::CanCast() const { return MainComponent && MainComponent->needAttackAnim && MainComponent->CanCast(); }

bool CharacterCastProjectileManager::CanAutoCast(bool& needFlip) const {
    const bool can = !cantAutoAttack_ && MainComponent && MainComponent->needAttackAnim && MainComponent->CanAutoCast();
    // Opposite signs mean that the target is behind: a direction of -3 with a facing of 1 gives
    // -3, so a flip is needed. The direction is read only if the attack is possible; otherwise
    // needFlip becomes false.
    needFlip = can && MainComponent->TargetDirection().x * total->Facing() < 0;
    return can;
}

float CharacterCastProjectileManager::ATKRange() const {
    constexpr float rangeWithoutWeapon = 5;
    return MainComponent ? MainComponent->attackRange : rangeWithoutWeapon;
}

void CharacterCastProjectileManager::CastAll(float preActTime) {
    if (!MainComponent) return;
    using Type = AffixesEffectTriggerType;
    // Takes a Loan, because a rule can remove the projectile between two of these events, and the pool can reuse it.
    const auto raise = [this](Type type, const Loan<ProjectileBase>& shot) {
        RaiseAffixEvent(type, [&](AffixesEffectEventContext& event) {
            event.currentTriggerUnit = total;
            event.castProjectileComponent = MainComponent;
            event.projectile = shot.Get();
        });
    };

    // No projectile exists yet, so handlers of this event receive a null one.
    raise(Type::OnPreCastMainProjectile, nullptr);
    const Loan<ProjectileBase> mainShot = MainComponent->Cast(preActTime, animSpeed_);
    // Stored before the events below, so that their handlers can already read it.
    AffixesEffectGameManager::Instance()->TempDataManager().NewTestCreatedProjectile = mainShot.Get();
    for (const Type type : {Type::OnCastMainProjectile, Type::OnCastAnyProjectile, Type::OnCreateProjectile}) raise(type, mainShot);

    // The index and the size, read again on each pass, keep the loop valid if an event handler
    // changes the list.
    for (size_t index = 0; index < components.size(); ++index) {
        if (!components[index]) continue;
        const Loan<ProjectileBase> shot = components[index]->Cast(preActTime, animSpeed_);
        for (const Type type : {Type::OnCastAnyProjectile, Type::OnCreateProjectile}) raise(type, shot);
    }
}

void CharacterCastProjectileManager::TestAddAttackSpeed() { total->status->AddTestBoost(CharacterStatusType::attackSpeedAddition, 0.5f); }

}  // namespace tallivar
