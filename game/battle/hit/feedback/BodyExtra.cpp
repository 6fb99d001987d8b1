/*
 * Shows a hit or a heal on the body that receives it, with a colour flash, a sound and a contact
 * effect. Hits and heals share the flash and contact steps of the base class, and a hit can also
 * make its target flinch. TakeTurnToShow keeps the time of the last shown hit. ShowHit doesn't
 * check that time itself, so the caller decides with `withContact` whether sound and effect
 * appear.
 */
#include "game/battle/hit/feedback/BodyExtra.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/common/Marks.h"
#include "game/config/settings/BattleSettings.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

void BodyExtra::Describe(Fields<BodyExtra>& f) {
    f("fxPair", &BodyExtra::fxPair);
    f("audioId", &BodyExtra::audioId).Mark(AudioId);
    f("flashColour", &BodyExtra::flashColour);
    f("flashIntensity", &BodyExtra::flashIntensity);
    f("flashFrames", &BodyExtra::flashFrames);
    f("flashCurve", &BodyExtra::flashCurve);
}

void BodyExtra::Flash(CharacterTotalController& total) const {
    // With the default of 0 frames there is no flash, whatever the colour and intensity are.
    if (flashFrames > 0 && total.customAnimator) total.customAnimator->ColorFrame(flashFrames, flashIntensity, flashColour, flashCurve);
}

void BodyExtra::ShowContact(const CharacterTotalController& total, std::string_view sound, Vec3 position) const {
    if (!sound.empty()) PlaySound(sound);
    // The sound has already been played here, so a target with the tag `BeBroken` is still heard
    // but gets no contact effect.
    if (total.HasTag(EntityTag::BeBroken)) return;
    FXManager::Play(FXPairConfigSetting::instance()->hitExtraFXID, position);
}

// ---- Hits

REGISTER(BeDamagedExtra);

void BeDamagedExtra::Describe(Fields<BeDamagedExtra>& f) {
    f.Base<BodyExtra>();
    f("hitMaterialID", &BeDamagedExtra::hitMaterialID).Mark(AudioMaterialId);
    f("parameterInt", &BeDamagedExtra::parameterInt);
}

bool BeDamagedExtra::TakeTurnToShow(const BeHurtInfo& info) {
    constexpr float leastGap = 0.06f;
    // A refused hit doesn't move lastShown_. With ordinary hits at 1.00, 1.04 and 1.07 s, the
    // second is refused and the third is shown, because it comes 0.07 s after the first. Critical
    // and deadly hits do move it, so they can hold back an ordinary hit that follows.
    if (!info.IsCrit() && !info.killed && Time::Now() - lastShown_ < leastGap) return false;
    lastShown_ = Time::Now();
    return true;
}

void BeDamagedExtra::ShowHit(const BeHurtInfo& info, bool withContact) const {
    CharacterTotalController& target = *info.target;
    // The flash doesn't depend on `withContact`, so a hit in quick succession still colours the
    // body.
    Flash(target);
    if (withContact)
        ShowContact(target, audioId.empty() && target.battleObjectManager ? target.battleObjectManager->beDamageAudioId : audioId,
                    info.damagePos);
    // Characters with enough `superArmor` don't freeze. Otherwise quick shots could stop a boss during its wind-up.
    if (info.type == HurtType::BeHurt && !target.IsDead()) Flinch(info);
}

void BeDamagedExtra::Flinch(const BeHurtInfo& info) const {
    CharacterTotalExtra* stops = info.target->Extra();
    const DamageExtra* blow = info.damage->damageExtra.Get();
    if (stops) stops->StopFrozenFrame();
    if (StateMachine* machine = info.target->Animator()) machine->SetInt(BaseParameters::HurtID, parameterInt);
    // The frames of the attack and of this hit are added: 4 and 2 give 6. An attack without a
    // DamageExtra contributes 0. An earlier freeze was stopped above, before this one starts.
    if (stops) stops->FrozenFrame((blow ? blow->frozenFrames : 0) + info.beDamagedExtraFrame, true, true);
}

// ---- Heals

REGISTER(BeHealedExtra);

void BeHealedExtra::Describe(Fields<BeHealedExtra>& f) {
    f.Base<BodyExtra>();
    f("healMaterialID", &BeHealedExtra::healMaterialID).Mark(AudioMaterialId);
}

void BeHealedExtra::ShowHeal(CharacterTotalController& total, Vec3 position) const {
    Flash(total);
    ShowContact(total, audioId, position);
}

}  // namespace tallivar
