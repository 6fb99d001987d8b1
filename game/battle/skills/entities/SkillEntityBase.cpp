/*
 * Runs the life of a pooled entity: `Init` resets and binds it, `ReleaseFrom` arms, places and
 * activates it, `OnFrame` updates it, and `RecoverAsset` leads to `Despawn`, at once or after a
 * fade. `Clear` runs both before and after a use, so it must also work on an entity that is
 * already reset. `ReleaseEnd` only stops the updates here, while an entity that fades without it
 * is still updated.
 */
#include "game/battle/skills/entities/SkillEntityBase.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Visual.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/hit/volumes/MultiBattleObjectTrigger.h"
#include "game/battle/skills/RunClock.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/presentation/effects/FXBase.h"

namespace tallivar {

void SkillEntityBase::Describe(Fields<SkillEntityBase>& f) {
    f("art", &SkillEntityBase::art);
    f("validTrigger", &SkillEntityBase::validTrigger);
    f("inValidTrigger", &SkillEntityBase::inValidTrigger);
    f("bodyTrigger", &SkillEntityBase::bodyTrigger);
    f("multiBattleTirgger", &SkillEntityBase::multiBattleTirgger);
    f("entityTags", &SkillEntityBase::entityTags);
    f("disapperTime", &SkillEntityBase::disapperTime);
    f("onReleaseEnd", &SkillEntityBase::onReleaseEnd);
}

BattleObjectTrigger* SkillEntityBase::GetValidTrigger(std::string_view name) const {
    const auto* entry = multiBattleTirgger ? multiBattleTirgger->GetBattleInfo(name) : nullptr;
    return entry ? entry->trigger.Get() : nullptr;
}

void SkillEntityBase::OnCreated() {
    // `Clear` restores these two, so that scaling or turning in one use doesn't carry over to the
    // next.
    authoredScale_ = GetObject().LocalScale();
    authoredRotation_ = GetObject().LocalRotation();
    if (art) fx = art->InChildren<FXBase>(Inactive::Too);
}

void SkillEntityBase::Init(SkillAbility* owner, bool) {
    GetObject().SetActive(false);
    // At the end of a run, entities return to their pool without being cleared.
    Clear();
    // The pool's object is far away, where positions are less precise.
    GetObject().SetParent(nullptr, Keep::LocalValues);
    ability = owner;
    // Without an ability the caster stays null until `Arm` sets it.
    if (owner) caster_ = owner->total;
}

void SkillEntityBase::Arm(CharacterTotalController* caster) {
    if (!caster) return;
    caster_ = caster;
    if (validTrigger) validTrigger->Arm(*caster);
}

void SkillEntityBase::ReleaseFrom(CharacterTotalController* caster, SceneObject& point) {
    Arm(caster);
    SetTrans(point);
    // Comes last because it activates the object, which by then has its caster and its place.
    ReleaseEnter();
}

void SkillEntityBase::SetTrans(SceneObject& point) { GetObject().SetPosition(point.Position()); }

void SkillEntityBase::ReleaseEnter() {
    releasing_ = true;
    GetObject().SetActive(true);
    if (fx) fx->ResetFX();
}

void SkillEntityBase::AttachToCaster(SceneObject& parent) {
    GetObject().SetParent(&parent);
    if (!caster_) return;
    // `Clear` removes this listener again, so that a later use isn't ended by the caster of an
    // earlier one.
    caster_->onDespawn.Add(this, [self = Loan(this)] {
        if (self) self->Despawn();
    });
}

void SkillEntityBase::ReleaseEnd() {
    // Listeners run while `Releasing` is still true.
    onReleaseEnd.Raise();
    releasing_ = false;
}

void SkillEntityBase::RecoverAsset() {
    if (disapperTime <= 0 || !GetObject().IsActive()) return Despawn();
    // A second call must neither restart the fade nor save half-faded alphas as the original ones.
    if (fadeTime_) return;
    fadeTime_ = 0;
    if (!art) return;
    for (Visual* visual : art->AllInChildren<Visual>(Inactive::Too)) fadedAlphas_.emplace_back(visual, visual->colour.a);
}

void SkillEntityBase::OnFrame() {
    if (IsRunPaused()) return;
    // `ReleaseUpdate` can return the entity to its pool, so the loan is checked before the fade
    // continues.
    const Loan self(this);
    if (releasing_) ReleaseUpdate();
    if (self && fadeTime_) Fade();
}

void SkillEntityBase::Fade() {
    *fadeTime_ += Time::Delta();
    if (*fadeTime_ >= disapperTime) return Despawn();
    for (const auto& [visual, alpha] : fadedAlphas_) {
        // Scales the saved alpha, not the current one, which makes the fade linear: with a
        // `disapperTime` of 2, an alpha of 0.8 is 0.4 after one second.
        if (visual) visual->colour.a = alpha * (1 - *fadeTime_ / disapperTime);
    }
}

void SkillEntityBase::Despawn() {
    GetObject().SetActive(false);
    Clear();
    // Listeners find the entity inactive and already reset, so its caster and ability can't be
    // read from it any more.
    onDespawn.Raise();
}

void SkillEntityBase::Clear() {
    for (const auto& [visual, alpha] : fadedAlphas_) {
        if (visual) visual->colour.a = alpha;
    }
    fadedAlphas_.clear();
    fadeTime_.reset();
    releasing_ = false;
    ability = nullptr;
    if (caster_) std::exchange(caster_, nullptr)->onDespawn.RemoveAllOf(this);
    // These listeners last for one use, so they have to be added after `Init`.
    onReleaseEnd.RemoveAll();
    if (validTrigger) validTrigger->reboundOwnerTotal = nullptr;
    GetObject().SetLocalScale(authoredScale_);
    GetObject().SetLocalRotation(authoredRotation_);
}

void SkillEntityBase::SwitchVolumes(bool isOn) {
    if (validTrigger) validTrigger->SetEnabled(isOn);
    if (inValidTrigger) inValidTrigger->SetEnabled(isOn);
}

}  // namespace tallivar
