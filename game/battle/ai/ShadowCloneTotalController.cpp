#include "game/battle/ai/ShadowCloneTotalController.h"

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/states/StateGraph.h"
#include "engine/render/effects/Line.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/assets/IAssetCache.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/steering/Steering.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/config/settings/BattleSettings.h"
#include "game/presentation/effects/FXManager.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/world/loaders/RoleLoadManager.h"

namespace tallivar {

void ShadowCloneTotalController::Describe(Fields<ShadowCloneTotalController>& f) {
    f("bindTotal", &ShadowCloneTotalController::bindTotal);
    f("alpha", &ShadowCloneTotalController::alpha);
    f("color", &ShadowCloneTotalController::color);
    f("fxKey", &ShadowCloneTotalController::fxKey);
    f("maxTime", &ShadowCloneTotalController::maxTime);
}
REGISTER(ShadowCloneTotalController);

// ---- Appearing

void ShadowCloneTotalController::InitTotal(CharacterTotalController& origin, float statusRate, float time, int aiIndex,
                                           std::string_view roleConfigName) {
    if (!bindTotal) bindTotal = Need<CharacterTotalController>();
    CharacterTotalController& clone = *bindTotal;
    // The pooled character may have died in its last use.
    clone.ReviveHandle();

    SceneObject* model = CreateModel(origin, roleConfigName);
    const auto* modelTotal = model ? model->Get<CharacterTotalController>() : nullptr;
    if (!modelTotal || !TakeLook(*modelTotal)) TakeLook(origin);
    TakeAttributes(origin, statusRate);
    TakeEnhancements(origin);
    if (clone.buffManager) clone.buffManager->ClearBuff();
    if (!modelTotal || !TakeWeapon(*modelTotal)) TakeWeapon(origin);
    if (auto* pooled = model ? model->Get<IAssetCache>() : nullptr)
        pooled->onDespawn.Raise();
    else
        Destroy(model);

    clone.GetObject().SetLocalScale(Vec3(clone.status->FinalValue(CharacterStatusType::scale)));
    clone.onDeadAction1.Remove(this, &ShadowCloneTotalController::EnterDisappear);
    clone.onDeadAction1.Once(this, &ShadowCloneTotalController::EnterDisappear);
    TakeMind(aiIndex);
    for (Steering* steering : GetObject().GetAll<Steering>()) steering->target = origin.GetObject();
    if (clone.skeletonAnimator) clone.skeletonAnimator->tint = color.WithAlpha(alpha);
    maxTime = currentTime_ = time;
    isPresent_ = true;
}

SceneObject* ShadowCloneTotalController::CreateModel(const CharacterTotalController& origin, std::string_view roleConfigName) const {
    if (roleConfigName.empty()) return nullptr;
    RoleLoadManager& roles = *RoleLoadManager::instance();
    SceneObject* model = roles.CreateAsset(roleConfigName, &origin, std::string_view(roles.roleGroup));
    // Failed to load the template of the role {0}
    if (!model)
        Log::Warning("[ShadowCloneTotalController] 读取Role配置预制体失败: {0}", roleConfigName);
    else if (!model->Get<CharacterTotalController>())
        // The template of the role {0} has no CharacterTotalController, so the look of the original is used
        Log::Warning("[ShadowCloneTotalController] Role配置预制体 {0} 缺少 CharacterTotalController，将回退本体外观。 ", roleConfigName);
    return model;
}

bool ShadowCloneTotalController::TakeLook(const CharacterTotalController& source) const {
    if (!source.skeletonAnimator || !source.Animator() || !bindTotal->skeletonAnimator || !bindTotal->Animator()) return false;
    StateFigure& figure = *bindTotal->skeletonAnimator;
    figure.skeleton = source.skeletonAnimator->skeleton;
    figure.initialSkin = source.skeletonAnimator->initialSkin;
    bindTotal->Animator()->SetController(source.Animator()->Controller());
    figure.Initialise();
    return true;
}

void ShadowCloneTotalController::TakeAttributes(const CharacterTotalController& origin, float statusRate) const {
    CharacterStatus& status = *bindTotal->status;
    status.InitStatusDictionary(*origin.status, statusRate);
    if (bindTotal->motor) bindTotal->motor->maxMoveSpeedBase.SetBaseValue(status.FinalValue(CharacterStatusType::speedValue));
    if (bindTotal->battleObjectManager) bindTotal->battleObjectManager->SwitchAllBodyInvincible(true);
}

void ShadowCloneTotalController::TakeEnhancements(const CharacterTotalController& origin) const {
    if (!bindTotal->enhanceManager) return;
    bindTotal->enhanceManager->ClearEnhances();
    if (!origin.enhanceManager) return;
    for (const EnhanceManager::Shared& enhance : EnhanceManager::List(origin.enhanceManager->EnhanceList())) {
        if (!enhance->canInherit) continue;
        EnhanceManager::Shared copy = enhance->Create();
        copy->enhanceTemplateID = enhance->enhanceTemplateID;
        bindTotal->enhanceManager->JoinEnhance(std::move(copy));
    }
}

bool ShadowCloneTotalController::TakeWeapon(const CharacterTotalController& source) {
    CharacterCastProjectileManager* weapons = bindTotal->castProjectileManager.Get();
    if (!weapons || !source.castProjectileManager || !source.castProjectileManager->MainComponent) return false;

    Destroy(weapon_);
    CharacterCastProjectileComponent& weapon = Copy(*source.castProjectileManager->MainComponent, &weapons->GetObject());
    weapon_ = weapon.GetObject();
    weapon_->SetLocalPosition(Vec3(0));
    weapon.Init(*bindTotal);
    weapons->MainComponent = weapon;
    weapons->RefreshMainComponentCD();
    weapons->onCreateProjectile.Remove(this, &ShadowCloneTotalController::OnShot);
    weapons->onCreateProjectile.Add(this, &ShadowCloneTotalController::OnShot);
    for (const Line* line : weapon_->AllInChildren<Line>(Inactive::Too)) line->GetObject().SetActive(false);
    return true;
}

void ShadowCloneTotalController::OnShot(ProjectileBase& shot) { shot.FromEnhanceTemplate = fromEnhance; }

void ShadowCloneTotalController::TakeMind(int aiIndex) const {
    if (!bindTotal->AIController || !bindTotal->AIController->vsMachine) return;
    if (const std::string* name = AIStateConfigManager::instance()->GetStateGraph(aiIndex))
        bindTotal->AIController->vsMachine->SetGraph(The<Assets>().Load<StateGraph>(*name));
}

// ---- Disappearing

void ShadowCloneTotalController::OnEnabled() { UpdateRunner::instance()->AddUpdateable(this); }

void ShadowCloneTotalController::OnDisabled() {
    isPresent_ = false;
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void ShadowCloneTotalController::HandleUpdate(float deltaTime) {
    if ((currentTime_ -= deltaTime) <= 0) EnterDisappear();
}

void ShadowCloneTotalController::EnterDisappear() {
    if (!std::exchange(isPresent_, false)) return;
    CharacterTotalController& clone = *bindTotal;
    const Vec3 place = clone.pointManager ? clone.pointManager->CommonPoint().Position() : clone.Position();

    if (const BattleSession* run = VSBattleManager::CurrentSession()) run->Total->RemoveTotal(clone);
    clone.GetObject().SetLocalScale(Vec3(1));
    clone.ResetStatus();
    clone.Despawn();
    FXManager::Play(fxKey, place);
}

}  // namespace tallivar
