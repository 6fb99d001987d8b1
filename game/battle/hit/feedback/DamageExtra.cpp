/*
 * Shows a hit from the side of the attack. It joins the attack's own material and effects with
 * those of the struck body, adds what a critical hit brings, and passes the result to the contact
 * and shake steps of the base class. The freeze of the attacker comes last.
 */
#include "game/battle/hit/feedback/DamageExtra.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/feedback/BodyExtra.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

REGISTER(DamageExtra);

void DamageExtra::Describe(Fields<DamageExtra>& f) {
    f.Base<SourceExtra>();
    f("frozenFrames", &DamageExtra::frozenFrames);
    f("selfFrozenFrames", &DamageExtra::selfFrozenFrames);
    f("critImpulse", &DamageExtra::critImpulse);
    f("critAudioId", &DamageExtra::critAudioId).Mark(AudioId);
}

void DamageExtra::ShowHit(const BeHurtInfo& info, bool withContact) {
    constexpr float critScale = 1.6f;
    // Moves the effect into the body, because a hurt body is wider than its drawing and is pushed away by the hit.
    constexpr float sparkDepth = 0.25f;
    if (withContact) {
        Meeting meeting{.position = info.damagePos + info.hitDir * sparkDepth,
                        .scale = info.attacker->GetObject().Scale() * (info.IsCrit() ? critScale : 1)};
        // A body without this component leaves material and fxPair empty, and the contact is still
        // shown with the attack's own data.
        if (const BeDamagedExtra* body = info.beDamaged->beDamagedExtra.Get()) {
            meeting.material = body->hitMaterialID;
            meeting.fxPair = body->fxPair;
        }
        ShowContact(meeting);
        // This sound is played in addition to the contact sound, and the same audioData is applied
        // to both.
        if (info.IsCrit() && !critAudioId.empty()) audioData.SetCustomData(PlaySound(critAudioId), this);
    }
    // The larger value counts, so a critical hit never shakes less than an ordinary one. With
    // impulse 0.5 and critImpulse left at 0, it still shakes with 0.5.
    Impulse(info.damagePos, info.IsCrit() ? std::max(impulse, critImpulse) : impulse);
    if (selfFrozenFrames > 0 && !info.damage->IsProjectileBattleComponent() && info.attacker->extra) {
        info.attacker->extra->FrozenFrame(selfFrozenFrames, false, false);
    }
}

}  // namespace tallivar
