/*
 * Passes noises to the characters that can perceive them, and remembers noises and attackers for a
 * limited time. A noise is pushed from the detection of its source into the hearing handle of each
 * listener, while hits arrive through the damage events of the character's own bodies. The handles
 * use CheckRay as a clock that ages their record, so they forget only while the senses are
 * updated.
 */
#include "game/battle/character/senses/MemorySenses.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

void Detection3DToNoiseToAI::Describe(Fields<Detection3DToNoiseToAI>& f) { f("radius", &Detection3DToNoiseToAI::radius); }
REGISTER(Detection3DToNoiseToAI);

void Detection3DToNoiseToAI::Init() { GetObject().SetLocalPosition({}); }

void Detection3DToNoiseToAI::RayToGetHit() {
    // The radius is read at each noise, so changes to the numeric take effect at the next one.
    if (!SetReach(radius.FinalValue())) return;
    RayDetectionLosSensor::RayToGetHit();
    for (const SightSensor::Sight& sight : LosResults()) {
        const CharacterTotalController* listener = CharacterSeenIn(sight);
        if (!listener || !listener->rayController) continue;
        if (auto* hearing = listener->rayController->GetRayHandle<RayHandle3DToGetNoise>()) hearing->GetNoiseTrans(GetObject().Position());
    }
}

bool RayHandle3DToGetNoise::CheckRay() {
    Age(Time::step);
    return false;
}

void RayHandle3DToGetHurt::Init(BattleObjectManager& bodyManager) {
    // CheckRay calls this in each update. Without this guard, the listener would be added again
    // each time.
    if (bodyManager_) return;
    bodyManager_ = bodyManager;
    for (const BattleBeDamagedObject& body : bodyManager.bodyList) {
        if (body.beDamaged) body.beDamaged->onHurted.Add(this, &RayHandle3DToGetHurt::RecordHurt);
    }
}

void RayHandle3DToGetHurt::Clear() {
    // Emptying bodyManager_ is what lets the next CheckRay subscribe again.
    const Ref<BattleObjectManager> bodyManager = std::exchange(bodyManager_, nullptr);
    if (!bodyManager) return;
    for (const BattleBeDamagedObject& body : bodyManager->bodyList) {
        if (body.beDamaged) body.beDamaged->onHurted.Remove(this, &RayHandle3DToGetHurt::RecordHurt);
    }
}

void RayHandle3DToGetHurt::RecordHurt(DamageBattleComponent& damage, BeHurtInfo&) {
    CharacterTotalController* attacker = damage.battleObject ? damage.battleObject->ownerTotal.Get() : nullptr;
    // A new hit replaces the remembered one and restarts its lifetime.
    if (attacker && Character()->status->attackList.HasAny(attacker->EntityTags())) Remember({attacker, attacker->Position()});
}

bool RayHandle3DToGetHurt::CheckRay() {
    if (Character() && Character()->battleObjectManager) Init(*Character()->battleObjectManager);
    Age(Time::step);
    return false;
}

}  // namespace tallivar
