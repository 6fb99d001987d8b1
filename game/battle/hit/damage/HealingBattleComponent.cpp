/*
 * Heals characters either on contact or, with a `range`, all at once on each Reset. Both ways end
 * in ManualHeal, which checks the target, calculates the amount and hands a BeHealedInfo to the
 * target's BeHealed. That function changes the health, shows the effects and informs the target's
 * hub; the healer's hub follows afterwards. BeHealed dereferences the character and its status
 * without checks, so it relies on those of ManualHeal.
 */
#include "game/battle/hit/damage/HealingBattleComponent.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/feedback/BodyExtra.h"
#include "game/battle/hit/feedback/SourceExtra.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/hit/volumes/VolumeTargets.h"

namespace tallivar {

REGISTER(HealingBattleComponent);
REGISTER(BeHealedBattleComponent);

void HealingBattleComponent::Describe(Fields<HealingBattleComponent>& f) {
    f.Base<IntervalBattleComponentBase>();
    f("healValue", &HealingBattleComponent::healValue);
    f("healRate", &HealingBattleComponent::healRate);
    f("range", &HealingBattleComponent::range);
}

void HealingBattleComponent::Reset() {
    IntervalBattleComponentBase::Reset();
    const CharacterTotalController* healer = HandleTotal();
    toldOfStart_ = healer ? healer->battleObjectManager : nullptr;
    // Told before the heals in range, so that the hub hears of the start before the first
    // HealOver.
    if (toldOfStart_) toldOfStart_->HealCheckStart(*this);
    if (range > 0) HealAllInRange();
}

void HealingBattleComponent::Close() {
    // Informs the hub that was told of the start, and only once, since the member is cleared
    // first.
    if (const Ref<BattleObjectManager> hub = std::exchange(toldOfStart_, nullptr)) hub->HealCheckEnd(*this);
}

void HealingBattleComponent::HealAllInRange() {
    // Listeners run during each heal and may remove characters that are still to come, so every
    // entry is checked when its turn comes.
    for (const Loan<CharacterTotalController>& total : TargetsWithin(*battleObject, battleObject->SelfTrans().Position(), range)) {
        const BeDamagedBattleComponent* body = total ? FirstHurtBody(*total) : nullptr;
        // The component for healing is looked up on the volume of the first hurt body. Characters
        // without one are skipped.
        if (auto* healed = body ? body->battleObject->GetBattleComponent<BeHealedBattleComponent>() : nullptr) ManualHeal(*healed);
    }
}

void HealingBattleComponent::OnValidCallBack(BattleObjectTrigger& other) {
    BeHealedBattleComponent* body = other.GetBattleComponent<BeHealedBattleComponent>();
    // The range is tested first, so contacts of a volume that heals by range are never recorded as
    // targets.
    if (range <= 0 && AddBeBattleTotal(body, other.HandleTotal())) ManualHeal(*body);
}

void HealingBattleComponent::ManualHeal(BeHealedBattleComponent& body) {
    const CharacterTotalController* target = body.HandleTotal();
    if (!target || !target->status || target->IsDead()) return;
    // With a `healValue` of 10, a `healRate` of 0.1 and a maximum health of 200, the value is 30.
    // The current health is stored for the comparison in BeHealed.
    BeHealedInfo info{
        .heal = this, .beHealed = body, .oriHp = target->status->HP(), .value = healValue + healRate * target->status->MaxHP()};
    body.BeHealed(info);
    const CharacterTotalController* healer = HandleTotal();
    if (healer && healer->battleObjectManager) healer->battleObjectManager->HealOver(info);
}

void BeHealedBattleComponent::BeHealed(BeHealedInfo& info) {
    CharacterTotalController& target = *HandleTotal();
    target.status->AddHP(info.value);
    // Effects appear only if the health really rose, so healing a character at full health shows
    // nothing.
    if (target.status->HP() > info.oriHp) {
        const BeHealedExtra* own = GetObject().InChildren<BeHealedExtra>();
        Meeting meeting{.position = battleObject->Centre()};
        if (own) meeting.material = own->healMaterialID;
        if (own) meeting.fxPair = own->fxPair;
        // The healed body contributes its material and effects to what the healing volume shows.
        // Either side may lack its component, and the other still works.
        if (HealExtra* given = info.heal->GetObject().InChildren<HealExtra>()) given->Show(meeting);
        if (own) own->ShowHeal(target, meeting.position);
    }
    // Raised even if the health didn't change, so listeners must compare with `oriHp` to learn
    // whether it did.
    if (target.battleObjectManager) target.battleObjectManager->onBeHealedOver.Raise(info);
}

}  // namespace tallivar
