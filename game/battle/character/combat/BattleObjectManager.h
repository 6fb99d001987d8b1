#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/common/Callbacks.h"
#include "game/common/Numerics.h"

namespace tallivar {

class AttackStateBehaviour;
class BarrageBattleComponent;
class BattleObjectTrigger;
class BeBuffedBattleComponent;
class BeDamagedBattleComponent;
class DamageBattleComponent;
class HealingBattleComponent;
class ReboundBarrageBattleComponent;
struct BeHealedInfo;
struct BeHurtInfo;

// A hurt body. Components that aren't named are looked for at and below the trigger.
struct BattleBeDamagedObject {
    static void Describe(Fields<BattleBeDamagedObject>& f);

    std::string key;
    Ref<BattleObjectTrigger> battleTrigger;
    Ref<BeDamagedBattleComponent> beDamaged;
    Ref<BeBuffedBattleComponent> beBuff;  // may be none
};

// An attack volume, which attack states open by its key.
struct BattleDamageObject {
    static void Describe(Fields<BattleDamageObject>& f);

    std::string key;
    Ref<BattleObjectTrigger> battleTrigger;
    Ref<DamageBattleComponent> damage;
    Vector3Numeric offset, size;  // the collider's, as authored
};

// A character's combat hub: its hurt bodies and attack volumes, the events of the hits that it deals and takes, and counted switches
// such as invincibility. Records are passed by reference and last only for the call.
class BattleObjectManager final : public ManagerBase {
public:
    static void Describe(Fields<BattleObjectManager>& f);

    std::string beDamageAudioId;  // the hurt sound of bodies without their own
    std::vector<BattleBeDamagedObject> bodyList;
    std::vector<BattleDamageObject> attacklist;
    BattleDamageObject* FindATKObject(std::string_view key);
    BattleBeDamagedObject* FindBodyObject(std::string_view key);

    // The attack states that are under way. Both answer whether the list changed
    const std::vector<Ref<AttackStateBehaviour>>& AttackBehaviourList() const { return attackBehaviourList_; }
    bool AddAttackBehaviour(AttackStateBehaviour& state);
    bool RemoveAttackBehaviour(AttackStateBehaviour& state);
    // Closes all attack volumes and forgets the attack states, which get no leave step when a machine is rebound.
    void CloseAllAttacks();

    // As the attacker or healer
    Event<AttackStateBehaviour&> onAttackStart, onAttackEnd;
    Event<DamageBattleComponent&> onAttackCheckStart, onAttackCheckEnd;
    Event<HealingBattleComponent&> onHealCheckStart, onHealCheckEnd;
    PriorityActionEvent<BeHurtInfo&> onDamageAmending;
    Event<BeHurtInfo&> onDamageOver, onDamageDead, onDamageHit;
    Event<CharacterTotalController&> onEnemyDead;
    Event<BeHealedInfo&> onHealOver;
    PriorityActionEvent<ReboundBarrageBattleComponent&, BarrageBattleComponent&> onReboundOver;

    // As the target
    PriorityActionEvent<BeHurtInfo&> onBeDamagedAmending, onBeDamagedFinalAmending;
    Event<BeHurtInfo&> onBeDamageDead, onBeDamagedOver;
    Event<BeHealedInfo&> onBeHealedOver;

    // The two stages that may change a hit before it costs health: the attacker's rolls the crit, the target's also asks the rules
    void AmendHandle(BeHurtInfo& info, bool canCrit);
    void BeDamageAmendHandle(BeHurtInfo& info);

    // What the hit pipeline calls to raise the events
    void AttackStart(AttackStateBehaviour& state) { onAttackStart.Raise(state); }
    void AttackEnd(AttackStateBehaviour& state) { onAttackEnd.Raise(state); }
    void AttackCheckStart(DamageBattleComponent& damage) { onAttackCheckStart.Raise(damage); }
    void AttackCheckEnd(DamageBattleComponent& damage) { onAttackCheckEnd.Raise(damage); }
    void HealCheckStart(HealingBattleComponent& heal) { onHealCheckStart.Raise(heal); }
    void HealCheckEnd(HealingBattleComponent& heal) { onHealCheckEnd.Raise(heal); }
    void HealOver(BeHealedInfo& info) { onHealOver.Raise(info); }
    void BeDamageDead(BeHurtInfo& info);
    void BeDamagedOver(BeHurtInfo& info) { onBeDamagedOver.Raise(info); }
    void DamageOver(BeHurtInfo& info) { onDamageOver.Raise(info); }
    void DamageDead(BeHurtInfo& info) { onDamageDead.Raise(info); }
    void EnemyDead(CharacterTotalController& killed) { onEnemyDead.Raise(killed); }
    void DamageHit(BeHurtInfo& info) { onDamageHit.Raise(info); }
    void ReboundBarrageOver(ReboundBarrageBattleComponent& rebound, BarrageBattleComponent& barrage) {
        onReboundOver.Invoke(rebound, barrage);
    }

    // Counted switches: each request needs its own release, and one release too many does no harm. `Switch…` ignores the count.
    // Invincibility; a timed request releases itself
    void OpenAllBodyInvincible();
    void OpenAllBodyInvincible(float seconds);
    void CloseAllBodyInvincible();
    void SwitchAllBodyInvincible(bool on);
    int OpenInvincibleCount() const { return invincibleCount_; }
    bool IsAllInvincible() const;

    // Refusing buffs that take control away
    void OpenAllBodyBlockControlBuff();
    void CloseAllBodyBlockControlBuff();
    void SwitchAllBodyBlockControlBuff(bool on);
    int OpenBlockControlBuffCount() const { return blockControlBuffCount_; }
    bool IsAllBlockControlBuff() const { return blockControlBuffCount_ > 0; }
    bool CanBlockControlBuff() const { return IsAllInvincible() || IsAllBlockControlBuff(); }

    // The collider on this object; here `Close` is the request
    void CloseGameBodyCollider();
    void OpenGameBodyCollider();
    void SwitchGameBodyCollider(bool on);
    int CloseGameBodyColliderCount() const { return closeGameBodyCount_; }
    void SetCloseGameBodyColliderCount(int count) { closeGameBodyCount_ = count; }

    // A kinematic body
    void OpenRigidbodyKinematic();
    void CloseRigidbodyKinematic();
    void SwitchRigidbodyKinematic(bool on);
    int OpenRigidbodyKinematicCount() const { return kinematicCount_; }

    // Not counted: the trigger and the collider of every hurt body
    void OpenAllBodyCollider() { SwitchAllBodyCollider(true); }
    void CloseAllBodyCollider() { SwitchAllBodyCollider(false); }
    void SwitchAllBodyCollider(bool on);

    using ManagerBase::Init;
    void Init() override;
    // Skill entities that carry hurt bodies call this themselves.
    void BodyListInit();
    // Makes the root above it the `SelfTrans` of all its triggers.
    void BattleObjectTrans();
    // Hands the hit events and the counted switches to the hub of another shape.
    void TransHandleTo(BattleObjectManager& shape);
    void UpdateAction(float deltaTime) override;

private:
    void AtkListInit();
    bool RollCrit(BeHurtInfo& info) const;
    CharacterTotalController* Root() const;

    std::vector<Ref<AttackStateBehaviour>> attackBehaviourList_;
    std::vector<float> invincibleTimes_;
    int invincibleCount_ = 0, blockControlBuffCount_ = 0, closeGameBodyCount_ = 0, kinematicCount_ = 0;
};

}  // namespace tallivar
