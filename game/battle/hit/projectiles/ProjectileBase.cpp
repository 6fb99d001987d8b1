/*
 * Runs the life of a projectile from its start through flight and contacts to its removal and
 * reuse. Init sets the owner, reads the owner's attributes, starts the components and arms the
 * volume. Each physics step then moves the projectile, processes contacts along the way and lets
 * it age, until End notifies listeners, resets the state and gives the object back. Listeners and
 * components may remove or restart the projectile in the middle of this. Code that calls them
 * therefore remembers launch_ and stops when it has changed, because the rest of its work belongs
 * to a flight that is over.
 */
#include "game/battle/hit/projectiles/ProjectileBase.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/effects/Particles.h"
#include "engine/render/effects/Trail.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/damage/DealDamage.h"
#include "game/battle/hit/projectiles/IBattleResetCleanup.h"
#include "game/battle/hit/projectiles/ProjectileContacts.h"
#include "game/battle/hit/projectiles/ProjectileUtility.h"
#include "game/battle/hit/projectiles/TemplateState.h"
#include "game/battle/hit/projectiles/moves/Move_Chase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/hit/volumes/Countdown.h"
#include "game/battle/hit/volumes/HitLayers.h"
#include "game/battle/hit/volumes/VolumeTargets.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/geometry/Ground.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/PlayAudio.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSProjectileController.h"
#include "game/world/loaders/ProjectileLoadManager.h"

namespace tallivar {

namespace {

// Asks separately for the hero and for everyone else, so a volume that may act on both searches
// both layers. If it may act on neither, the mask stays empty.
LayerMask LayersOfTargets(const BattleObjectTrigger& volume) {
    constexpr EntityTagMask hero = MaskOf(EntityTag::Player);
    const HitLayers& layers = The<HitLayers>();
    LayerMask targets;
    if (volume.MayActOn(hero)) targets = targets | LayerMask::Of(layers.heroHurt);
    if (volume.MayActOn(~hero)) targets = targets | LayerMask::Of(layers.hurt);
    return targets;
}

}  // namespace

REGISTER(ProjectileBase);

void ProjectileBase::Describe(Fields<ProjectileBase>& f) {
    f("projectileTags", &ProjectileBase::projectileTags);
    f("startRotationNotCombieToDirection", &ProjectileBase::startRotationNotCombieToDirection);
    f("releaseAudios", &ProjectileBase::releaseAudios);
    f("look", &ProjectileBase::look);
    f("dieTime", &ProjectileBase::dieTime);
    // These are described so that copies of a flying projectile keep them
    f("moveDir", &ProjectileBase::moveDir_);
    f("createByAffixesID", &ProjectileBase::createByAffixesID);
}

// ---- Start

void ProjectileBase::FindParts() {
    // Both OnCreated and Init call this, and the first call does the work. Later lives of the same
    // object reuse the parts that were found.
    if (std::exchange(hasParts_, true)) return;
    battleTrigger = GetObject().InChildren<BattleObjectTrigger>(Inactive::Too);
    if (battleTrigger) {
        battleTrigger->SetEnabled(false);
        damageComponent = battleTrigger->GetBattleComponent<DamageBattleComponent>();
        collider_ = battleTrigger->GetCollier();
    }
    if (collider_) collider_->SetEnabled(false);
    componentManager_.Gather();
}

void ProjectileBase::Init(CharacterTotalController* owner) {
    const bool waitsInPool = !IsActive() && LoanNumber() > 0;
    // A projectile that was lent before and isn't lent now lies in the pool, and one in Clearing
    // is halfway through End. A late call from old code must not start either of them.
    if (stage_ == Stage::Clearing || waitsInPool) return;
    FindParts();
    // The previous stage tells a start from a restart. A restart in flight doesn't play the
    // release sounds again.
    const bool isFirst = std::exchange(stage_, Stage::Flying) == Stage::Idle;
    if (isFirst && launch_ > 0 && !IsActive()) GetObject().SetActive(true);  // reactivates a projectile of a character's template
    const unsigned launch = ++launch_;
    ownerTotal = owner;
    endsAfterStep_ = false;
    RestartLife();
    LeaveCache();

    UpdateRunner::instance()->AddUpdateable(this);
    BattleSession* run = VSBattleManager::CurrentSession();
    if (run && IsActive()) run->Projectile->AddProjectile(*this);
    if (isFirst) PlayReleaseAudios();
    // Comes before the components' Init, so that they already find the speed factor of this owner.
    ReadAttributes();
    componentManager_.ForEach([](ProjectileComponent& component) { component.Init(); });
    // A component's Init may have removed or restarted the projectile. After a removal the volume
    // must stay closed, and after a restart the inner Init has already dealt with it.
    if (launch_ == launch) ArmVolume();
}

// Moves the projectile out of the pool's parent object. That is so far away that local positions below it are only accurate to a
// centimetre.
void ProjectileBase::LeaveCache() {
    const SceneObject* parent = GetObject().Parent();
    if (parent && parent == ProjectileLoadManager::instance()->CacheParent()) GetObject().SetParent(nullptr);
}

void ProjectileBase::ArmVolume() {
    if (!battleTrigger) return;
    if (ownerTotal) battleTrigger->Arm(*ownerTotal);
    if (damageComponent) {
        for (const ProjectileTag tag : projectileTags) damageComponent->AddTag(tag);
    }
    battleTrigger->Reopen();
}

// Reads the attributes once per Init, so later changes to the owner don't reach these values in
// flight. A bulletSpeedUp of 0.25 gives the factor 1.25. Without an owner or the tag `Bullet` each
// attribute reads as 0, which means normal speed and damage, no splash and no added chase.
void ProjectileBase::ReadAttributes() {
    speedRate_ = 1 + BulletAttribute(CharacterStatusType::bulletSpeedUp);
    splashShare_ = BulletAttribute(CharacterStatusType::sputtering);
    if (damageComponent) damageComponent->bulletRate = 1 + BulletAttribute(CharacterStatusType::bulletDamageUp);
    if (BulletAttribute(CharacterStatusType::trace) > 0) componentManager_.AddComponent(ClassOf<Move_Chase>());
}

void ProjectileBase::PlayReleaseAudios() {
    if (releaseAudios.empty() || !Visitor::Audio() || PlayAudio::IsWarmupSuppressed(*this)) return;
    for (const ReleaseAudioParam& audio : releaseAudios) {
        const SoundTrack track = Visitor::Audio()->Sound().Play(audio.audioName, audio.isLoop);
        // Only looping tracks are kept, because End has to stop them. The others play to their
        // end.
        if (audio.isLoop) loops_.push_back(track);
    }
}

// ---- Properties, particles and trails

bool ProjectileBase::HasTag(ProjectileTag tag) const { return std::ranges::count(projectileTags, tag) > 0; }

float ProjectileBase::BulletAttribute(CharacterStatusType type) const {
    return ownerTotal && ownerTotal->status && HasTag(ProjectileTag::Bullet) ? ownerTotal->status->FinalValue(type) : 0;
}

// Infinity and NaN become a lifetime of 0, not an unlimited one. Pass a negative number for
// unlimited.
void ProjectileBase::SetDieTime(float seconds) { dieTime.SetBaseValue(std::isfinite(seconds) ? seconds : 0); }

void ProjectileBase::RestartLife() {
    age_ = 0;
    // The scale is written back only if the look had begun to shrink. Otherwise it keeps the scale
    // that it has now.
    if (look && fullLookScale_) look->SetLocalScale(*fullLookScale_);
    fullLookScale_.reset();
}

void ProjectileBase::SetDamageValue(float value) {
    if (IsInit() && damageComponent) damageComponent->SetDamageValue(value);
}

void ProjectileBase::SetDamageInterval(float seconds) {
    if (!damageComponent) return;
    damageComponent->openDamageInterval = true;
    damageComponent->intervalTime = seconds;
}

void ProjectileBase::SetMoveDir(Vec3 direction) {
    if (IsInit()) moveDir_ = Normalised(direction);
}

void ProjectileBase::SetScale(Vec3 scale) {
    if (IsInit()) GetObject().SetLocalScale(scale);
}

void ProjectileBase::Aim(Vec3 direction) {
    // The pitch is the angle above the horizontal plane: (1, 1, 0) gives 45 degrees. It is applied
    // first, and the turn around the vertical axis after it.
    const float pitch = Degrees(std::atan2(direction.y, glm::length(RemoveY(direction))));
    GetObject().SetRotation(AngleAxis(-GetYRotationAngle3D(direction), {0, 1, 0}) * AngleAxis(pitch, {0, 0, 1}));
}

void ProjectileBase::PlayParticleSystems() {
    Scratch<Particles*> particles;
    GetObject().CollectInChildren(*particles);
    for (Particles* each : particles) {
        // The list already holds the particle systems below this object, so each one is switched
        // without its children. Stopping first makes a running system begin anew.
        each->Stop(Particles::Living::Vanish, Particles::Children::No);
        each->Play(Particles::Children::No);
    }
    SwitchTrails(true, true);
}

void ProjectileBase::StopParticleSystems(bool clear) {
    Scratch<Particles*> particles;
    GetObject().CollectInChildren(*particles);
    for (Particles* each : particles) each->Stop(clear ? Particles::Living::Vanish : Particles::Living::Finish, Particles::Children::No);
    SwitchTrails(false, clear);
}

void ProjectileBase::SwitchTrails(bool emitting, bool clear) {
    Scratch<Trail*> trails;
    GetObject().CollectInChildren(*trails);
    for (Trail* trail : trails) {
        trail->emitting = emitting;
        if (clear) trail->Clear();
    }
}

// ---- Movement and contacts

void ProjectileBase::HandleFixedUpdate(float deltaTime) {
    const bool isLent = IsActive();
    if (!GetObject().IsActive()) {
        // The object above it was disabled. A projectile of a character's template waits for that character's next life.
        if (isLent) Clear(false);
        return;
    }
    // A projectile of a character's template only pauses while its owner is missing or dead. It
    // isn't cleared.
    if (!isLent && (!ownerTotal || ownerTotal->IsDead())) return;
    const float delta = deltaTime * TimeScaleManager::TagScale(TimeScaleTag::GameObj);
    // With a time scale of 0 the projectile doesn't move, search for contacts or age.
    if (delta <= 0) return;

    const unsigned launch = launch_;
    Fly(delta);
    // If Fly ended or restarted the projectile, the rest of this step must not end or age the new
    // flight.
    if (launch_ != launch) return;
    if (endsAfterStep_) return Clear();
    // Only lent projectiles age, so dieTime doesn't end one that is part of a character's
    // template.
    if (isLent) GrowOlder(delta);
}

void ProjectileBase::Fly(float deltaTime) {
    // Taken before the components run, because the search covers the distance that they move the
    // projectile.
    const Vec3 from = GetObject().Position();
    if (RunComponents(deltaTime)) SearchContacts(from);
}

bool ProjectileBase::RunComponents(float deltaTime) {
    return componentManager_.ForEach([=](ProjectileComponent& component) { component.Tick(deltaTime); });
}

void ProjectileBase::SearchContacts(Vec3 from) {
    if (!collider_) return;
    const Vec3 to = GetObject().Position(), direction = moveDir_;
    Scratch<ProjectileContact> contacts;
    FindProjectileContacts(collider_->Placed(), to - from, LayersOfTargets(*battleTrigger), *contacts);
    // Must come before the return for an empty list. Otherwise the volume would still count
    // colliders as touched after the projectile has left them.
    battleTrigger->LeaveAllBut([&](const Collider& other) {
        return std::ranges::any_of(contacts, [&](const ProjectileContact& contact) { return contact.collider == &other; });
    });
    if (contacts->empty()) return;

    const unsigned launch = launch_;
    for (const ProjectileContact& contact : contacts) {
        // Handling an earlier contact of this step may have destroyed or disabled this collider.
        if (!contact.collider || !contact.collider->IsActiveAndEnabled()) continue;
        // Listeners see the projectile where it touched. On a way from x = 0 to x = 10, a share of
        // 0.3 puts it at x = 3.
        GetObject().SetPosition(Lerp(from, to, contact.share));
        Meet(contact);
        // The projectile was removed, or continues from here in another direction.
        if (launch_ != launch || moveDir_ != direction) return;
    }
    // The loop left the projectile at its last contact, so it moves on to the end of the step.
    // This also overwrites a position that a listener has set without changing the direction.
    GetObject().SetPosition(to);
}

// Handles one contact in three steps: the volume, then AfterContact, then OnWall if a wall was
// touched. A step that removes or restarts the projectile cancels those after it.
void ProjectileBase::Meet(const ProjectileContact& contact) {
    const unsigned launch = launch_;
    Collider& other = *contact.collider;
    battleTrigger->Touch(other);
    if (launch_ != launch || !componentManager_.ForEach([&](ProjectileComponent& component) { component.AfterContact(other); })) return;
    if (contact.wallNormal) componentManager_.ForEach([&](ProjectileComponent& component) { component.OnWall(*contact.wallNormal); });
}

void ProjectileBase::GrowOlder(float deltaTime) {
    constexpr float shrinkTime = 0.08f;
    age_ += deltaTime;
    // The age still counts for an unlimited projectile, but it neither shrinks nor ends here.
    if (dieTime.FinalValue() < 0) return;
    const float left = dieTime.FinalValue() - age_;
    if (HasRunOut(left)) return Clear();
    if (left >= shrinkTime || !look) return;
    // Remembered once, because each step scales the original size and not the already reduced one.
    // With 0.02 s left of 0.08, the look has a quarter of its size.
    if (!fullLookScale_) fullLookScale_ = look->LocalScale();
    look->SetLocalScale(*fullLookScale_ * (left / shrinkTime));
}

// ---- Hits

bool ProjectileBase::MayHit(const CharacterTotalController& total) const {
    return battleTrigger && &total != battleTrigger->HandleTotal() && CanBeTargeted(total) &&
           battleTrigger->MayActOn(total.EntityTags().Mask());
}

// Listeners come first, then the components, then the splash. Each part runs only if the ones
// before it left the same flight going.
void ProjectileBase::NoteHit(const BeHurtInfo& info) {
    const unsigned launch = launch_;
    onDamageOverCallBack.Raise(*info.target);
    if (launch_ != launch || !componentManager_.ForEach([&](ProjectileComponent& component) { component.OnHit(info); })) return;
    if (splashShare_ > 0) Splash(info);
}

void ProjectileBase::Splash(const BeHurtInfo& info) {
    const TallivarGameConfigSetting& settings = *TallivarGameConfigSetting::instance();
    FXManager::Play(settings.sputteringfxName, info.damagePos);

    const unsigned launch = launch_;
    // Each other character in range takes this value in full; it isn't divided among them. A hit
    // of 40 with a share of 0.25 deals 10 to each.
    const float value = info.damageInfo.CurrentDamage() * splashShare_;
    for (const Loan<CharacterTotalController>& other :
         ProjectileUtility::TargetsWithin(*this, info.target->Position(), settings.sputteringRange)) {
        // Damage to one character can end this projectile or make another entry of the list
        // invalid, so both are checked before each one.
        if (launch_ != launch) return;
        if (other && other != info.target.Get()) DealDamage(directDamageID, *battleTrigger, *other, value);
    }
}

// ---- End

void ProjectileBase::Clear(bool raiseDisappear) { End(raiseDisappear, false); }

void ProjectileBase::ClearForBattleReset() {
    Scratch<IBattleResetCleanup*> cleanups;
    GetObject().Collect(*cleanups);
    // Runs before End, while the owner and the data of this life are still set.
    for (IBattleResetCleanup* cleanup : cleanups) cleanup->DisposeForBattleReset();
    End(false, true);
}

void ProjectileBase::ClearWithTriggerEvent(CharacterTotalController& touched) {
    const unsigned launch = launch_;
    RaiseAffixEvent(AffixesEffectTriggerType::OnTriggerProjectileTriggerEnd, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = touched;
        event.projectile = this;
    });
    if (launch_ == launch) Clear();
}

void ProjectileBase::End(bool raiseDisappear, bool isBattleReset) {
    // Stops a second removal, also one started by a listener during the first. A lent projectile
    // that was never started still passes, so that it gets back to its pool.
    if (stage_ == Stage::Clearing || (stage_ == Stage::Idle && !IsActive())) return;
    const bool hasFlown = std::exchange(stage_, Stage::Clearing) == Stage::Flying;
    // Tells loops further up the call stack that their flight is over, before any listener runs.
    ++launch_;
    BattleRuntimeStats::RecordProjectileCleanup();
    if (raiseDisappear && hasFlown) {
        RaiseAffixEvent(AffixesEffectTriggerType::OnProjectileDisappear, [&](AffixesEffectEventContext& event) {
            event.currentTriggerUnit = battleTrigger ? battleTrigger->ownerTotal : ownerTotal;
            event.projectile = this;
        });
    }
    // Raised even if the projectile was never started, unlike the disappear event above and
    // OnClearing below.
    if (!isBattleReset) onClear.Raise(*this);
    if (hasFlown) OnClearing(isBattleReset);

    if (battleTrigger) battleTrigger->SetEnabled(false);
    for (const SoundTrack& loop : loops_) loop.Stop();
    loops_.clear();
    StopAllRoutines();
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    if (BattleSession* run = VSBattleManager::CurrentSession()) run->Projectile->RemoveProjectile(*this);

    // Resets everything before onDespawn, because the pool may reuse the projectile during that call.
    ForgetThisLife();
    stage_ = Stage::Idle;
    // A lent projectile goes back through onDespawn. One of a character's template only has its
    // object disabled, and the next Init enables it again.
    IsActive() ? onDespawn.Raise() : GetObject().SetActive(false);
}

// Removes what this life has left behind: owner, target, custom values, listeners and move data.
// Anything that remained would act on the next user of the same object.
void ProjectileBase::ForgetThisLife() {
    RestartLife();
    if (const SceneObject* original = Original()) RestoreTemplateState(GetObject(), *original);
    dieTime.ClearModifier();
    ownerTotal = nullptr;
    FromEnhanceTemplate = nullptr;
    castTarget = nullptr;
    customDataDictionary.clear();
    onClear.RemoveAll();
    onDamageOverCallBack.RemoveAll();
    componentManager_.cacheMoveData = {};
    componentManager_.cacheRotateData = {};
    // Gathered again after the template's state was restored, so that the manager works with the
    // components that the object has now.
    componentManager_.Gather();

    if (!battleTrigger) return;
    // The volume keeps owners and listeners of its own, so they have to be cleared separately from
    // those of the projectile.
    battleTrigger->ownerTotal = battleTrigger->reboundOwnerTotal = nullptr;
    battleTrigger->OnValid.RemoveAll();
    battleTrigger->OnValidCommonEnter.RemoveAll();
    for (const Ref<BattleComponentBase>& component : battleTrigger->ComponentList()) {
        if (component) component->ClearRuntimeState();
    }
}

}  // namespace tallivar
