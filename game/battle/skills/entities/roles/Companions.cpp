/*
 * Lets skill entities carry a character of their own, which they revive and update. The base class
 * does the shared work, and the classes derived from it decide when to revive the character and
 * how its life affects that of the entity. The fear and puppet entities revive it in ReleaseEnter,
 * while the fire entity waits for InfectDataInit, which also supplies the two characters it has to
 * know. The puppet gets its attributes and enhancements from the caster in Init.
 */
#include "game/battle/skills/entities/roles/Companions.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/RunClock.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/Lists.h"
#include "game/common/Numerics.h"
#include "game/common/Transforms.h"

namespace tallivar {
namespace {

struct FearSwitch {
    bool generable = true;
};

}  // namespace

void CompanionSkillEntity::ReviveCompanion() {
    if (!companion_) return;
    // The companion can be on the entity's own object or on another one. Only another one is
    // reset, as it may have moved away in an earlier life. Resetting the entity's own object would
    // move the entity itself.
    if (&companion_->GetObject() != &GetObject()) companion_->GetObject().SetLocalPosition({});
    companion_->GetObject().SetActive(true);
    companion_->ReviveHandle();
}

void CompanionSkillEntity::TickCompanion() {
    if (companion_ && companion_->GetObject().IsActive()) companion_->LogicUpdate();
}

void CompanionSkillEntity::OnStep() {
    // The pause is checked here, because a physics step doesn't go through TickCompanion.
    if (!IsRunPaused() && companion_ && companion_->GetObject().IsActive()) companion_->PhysicUpdate();
}

void CompanionSkillEntity::ReleaseUpdate() {
    // The companion goes first, so if it dies in this update, the countdown starts in the same
    // update.
    TickCompanion();
    if (!companion_ || companion_->IsDead()) SkillEntity::ReleaseUpdate();
}

// Unregisters the character, because it has no pool of its own that would do this. Otherwise searches would still find it.
void CompanionSkillEntity::Clear() {
    if (companion_ && FindTotalManager::Instance()->GetTotalReference(*companion_)) CharacterTotalController::RemoveTotalDic(*companion_);
    SkillEntity::Clear();
}

// ---- AutoFearSkillEntity

void AutoFearSkillEntity::Describe(Fields<AutoFearSkillEntity>& f) {
    f.Base<SkillEntity>();
    f("infectFearTotal", &AutoFearSkillEntity::companion_);
}
REGISTER(AutoFearSkillEntity);

// Returns a reference, so that callers can set the switch as well as read it. It starts as true.
bool& AutoFearSkillEntity::Generable() { return The<FearSwitch>().generable; }

void AutoFearSkillEntity::ReleaseEnter() {
    CompanionSkillEntity::ReleaseEnter();
    ReviveCompanion();
}

// ---- AutoFireSkillEntity

void AutoFireSkillEntity::Describe(Fields<AutoFireSkillEntity>& f) {
    f.Base<SkillEntity>();
    f("infectFireTotal", &AutoFireSkillEntity::companion_);
    f("infectFireSkillName", &AutoFireSkillEntity::infectFireSkillName);
    f("releaseForce", &AutoFireSkillEntity::releaseForce);
}
REGISTER(AutoFireSkillEntity);

// Needs a companion with a status, as neither is checked. Both characters are stored before the
// jump, because ReleaseInfectTotal takes the direction from `parentTotal_`.
void AutoFireSkillEntity::InfectDataInit(CharacterTotalController& parent, CharacterTotalController& own) {
    parentTotal_ = parent;
    ownTotal_ = own;
    ReviveCompanion();
    companion_->status->attackList = own.status->attackList;
    ReleaseInfectTotal();
}

void AutoFireSkillEntity::ReleaseInfectTotal() {
    GravityMotor* const motor = companion_->Motor();
    if (!motor || !parentTotal_) return;
    const float facing = parentTotal_->Facing();
    // With the default force and a parent whose facing is 1, the impulse before the conversion is
    // (-5, 20, 0), and with -1 it is (5, 20, 0). The creature thus jumps backwards from the
    // parent, but is turned the way the parent faces.
    motor->AddImpulseWorld(motor->TransToWorldDir(WithX(releaseForce, releaseForce.x * -facing)));
    motor->SetCurrentDir({facing, 0, 0});
}

const AutoFireSkillEntity* AutoFireSkillEntity::Carrying(const CharacterTotalController& infected) {
    const auto* entity = infected.GetObject().InParents<AutoFireSkillEntity>(Inactive::Too);
    // Being below such an entity isn't enough, because the character could be there without being
    // its companion. Only the entity's own companion counts.
    return entity && entity->companion_ == &infected ? entity : nullptr;
}

CharacterTotalController* AutoFireSkillEntity::GetParentTotal(const CharacterTotalController& infected) {
    const AutoFireSkillEntity* entity = Carrying(infected);
    return entity ? entity->parentTotal_.Get() : nullptr;
}

CharacterTotalController* AutoFireSkillEntity::GetCasterTotal(const CharacterTotalController& infected) {
    const AutoFireSkillEntity* entity = Carrying(infected);
    return entity ? entity->ownTotal_.Get() : nullptr;
}

// Passes the enhancement on to the skill of the creature that `infectFireSkillName` names. If that
// skill is missing or can't take enhancements, the cast gives null and nothing happens.
void AutoFireSkillEntity::GetEnhanceInfo(BaseEnhanceTemplate* enhance) {
    if (!companion_ || !companion_->skillManager) return;
    auto* const skill = dynamic_cast<IEnhanceAssociation*>(companion_->skillManager->FindSkillAbilty(infectFireSkillName));
    if (skill) skill->AddEnhance(enhance);
}

void AutoFireSkillEntity::Clear() {
    CompanionSkillEntity::Clear();
    // After this, GetParentTotal and GetCasterTotal return null for the creature, rather than
    // characters from an earlier release.
    parentTotal_ = ownTotal_ = nullptr;
}

// ---- AutoPuppetSkillEntity

void AutoPuppetSkillEntity::Describe(Fields<AutoPuppetSkillEntity>& f) {
    f.Base<SkillEntity>();
    f("selfTotal", &AutoPuppetSkillEntity::companion_);
    f("statusInherit", &AutoPuppetSkillEntity::statusInherit);
}
REGISTER(AutoPuppetSkillEntity);

void AutoPuppetSkillEntity::Init(SkillAbility* owner, bool needCopyTag) {
    CompanionSkillEntity::Init(owner, needCopyTag);
    // If the template names no companion, a character below the entity is used, even an inactive
    // one.
    if (!companion_) companion_ = GetObject().InChildren<CharacterTotalController>(Inactive::Too);
    if (!companion_ || !Caster()) return;
    // The puppet has to be initialised before PuppetDataInit writes to its status and
    // enhancements.
    companion_->EnsureRuntimeInitialized();
    PuppetDataInit(*Caster(), *companion_);
}

void AutoPuppetSkillEntity::PuppetDataInit(const CharacterTotalController& parent, CharacterTotalController& puppet) const {
    for (int kind = 0; kind < CharacterStatus::kindCount; ++kind) {
        const auto type = static_cast<CharacterStatusType>(kind);
        FloatNumeric* const attribute = puppet.status->GetStatusByType(type);
        // The caster's final value becomes the puppet's base value: 200 with a factor of 0.5 gives
        // 100. Attributes that the puppet doesn't have are skipped.
        if (attribute) attribute->SetBaseValue(parent.status->FinalValue(type) * GetData(statusInherit, type, 1.f));
    }
    if (!puppet.enhanceManager || !parent.enhanceManager) return;
    // Clearing first keeps the enhancements from piling up if the puppet is initialised again.
    puppet.enhanceManager->ClearEnhances();
    for (const auto& enhance : EnhanceManager::List(parent.enhanceManager->EnhanceList()))
        puppet.enhanceManager->JoinEnhance(enhance->Create());
}

void AutoPuppetSkillEntity::ReleaseEnter() {
    CompanionSkillEntity::ReleaseEnter();
    ReviveCompanion();
}

void AutoPuppetSkillEntity::ReleaseUpdate() {
    TickCompanion();
    // This bypasses the update of CompanionSkillEntity on purpose: that one would hold back the
    // countdown while the puppet is alive.
    SkillEntity::ReleaseUpdate();
}

}  // namespace tallivar
