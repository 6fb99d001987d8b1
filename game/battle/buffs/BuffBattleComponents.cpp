/*
 * Carries a buff from a volume that hits to the character whose body is hit. On a valid contact
 * the giving component checks the receiving one, registers the contact, rolls the chance and then
 * calls the receiver. The receiver finds its character's buff manager and adds the layers there.
 * Both sides use `Refuses`, so the blocking rules are kept in one place.
 */
#include "game/battle/buffs/BuffBattleComponents.h"

#include "game/battle/buffs/BuffDataManager.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/RandomValues.h"
#include "game/config/settings/Prototypes.h"

namespace tallivar {

void AddBuffBattleComponent::Describe(Fields<AddBuffBattleComponent>& f) {
    f.Base<IntervalBattleComponentBase>();
    f("buffID", &AddBuffBattleComponent::buffID).Mark(PrototypeIn, "buffs");
    f("baseHitRate", &AddBuffBattleComponent::baseHitRate);
    f("coverEnhanceID", &AddBuffBattleComponent::coverEnhanceID).Mark(PrototypeIn, "modules");
    f("layers", &AddBuffBattleComponent::layers);
}
REGISTER(AddBuffBattleComponent);

// If the target blocks the buff, its interval doesn't start. If the chance fails, it does.
void AddBuffBattleComponent::BuffDispose(BattleObjectTrigger& other) {
    auto* receiver = other.GetBattleComponent<BeBuffedBattleComponent>();
    // The order matters: `AddBeBattleTotal` registers the contact, so it must come after the
    // checks that shouldn't use up the interval.
    if (!receiver || receiver->Refuses(buffID) || !AddBeBattleTotal(receiver, other.ownerTotal.Get())) return;

    const CharacterTotalController* attacker = HandleTotal();
    const float bonus = attacker && attacker->status ? attacker->status->EffectHitAddRate.FinalValue() : 0;
    // A rate of 30 with a bonus of 20 succeeds on rolls up to 50. From a total of 100 on, the buff
    // is always passed to the receiver.
    if (Range(0.f, 100.f) <= static_cast<float>(baseHitRate) + bonus) receiver->BuffDispose(*this, Source());
}

BaseEnhanceTemplate* AddBuffBattleComponent::Source() const {
    // A projectile decides the source alone: if it has no enhancement, the result is null and
    // `coverEnhanceID` isn't used.
    if (projectileBase) return projectileBase->FromEnhanceTemplate.Get();
    return coverEnhanceID != 0 ? EnhanceTemplateManager::instance()->GetEnhance(coverEnhanceID) : nullptr;
}

void BeBuffedBattleComponent::Describe(Fields<BeBuffedBattleComponent>& f) {
    f("isInvincible", &BeBuffedBattleComponent::isInvincible);
    f("blockControlBuff", &BeBuffedBattleComponent::blockControlBuff);
}
REGISTER(BeBuffedBattleComponent);

bool BeBuffedBattleComponent::Refuses(int buffID) const {
    // The buff is looked up only if something is blocked at all. An unknown id isn't refused here.
    const BuffEntity* buff = CanBlockControlBuff() ? BuffDataManager::instance()->Find(buffID) : nullptr;
    // `blockControlBuff` stops control buffs only, while `isInvincible` also stops enemy debuffs.
    // A buff with neither tag gets through even to an invincible body.
    return buff && (buff->HasTag(BuffTag::Control) || (CanBlockEnemyDebuff() && buff->HasTag(BuffTag::EnemyDebuff)));
}

BuffEntity* BeBuffedBattleComponent::BuffDispose(const AddBuffBattleComponent& addBuff, BaseEnhanceTemplate* fromEnhance) {
    const CharacterTotalController* receiver = HandleTotal();
    // Refusal is tested again because this method is public and can be called without the contact
    // check.
    if (Refuses(addBuff.buffID) || !receiver || !receiver->buffManager) return nullptr;
    CharacterTotalController* caster = addBuff.battleObject ? addBuff.battleObject->ownerTotal.Get() : nullptr;
    return receiver->buffManager->AddBuffLayer(addBuff.buffID, addBuff.layers, caster, fromEnhance);
}

}  // namespace tallivar
