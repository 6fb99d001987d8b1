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

// A hurt body: a volume in which a character can be hit. Components that aren't set are searched for at and below `battleTrigger`.
struct BattleBeDamagedObject {
    static void Describe(Fields<BattleBeDamagedObject>& f);

    std::string key;
    Ref<BattleObjectTrigger> battleTrigger;
    Ref<BeDamagedBattleComponent> beDamaged;
    Ref<BeBuffedBattleComponent> beBuff;  // allows the body to receive buffs; may be null
};

// An attack volume. Attack states activate it by its key.
struct BattleDamageObject {
    static void Describe(Fields<BattleDamageObject>& f);

    std::string key;
    Ref<BattleObjectTrigger> battleTrigger;
    Ref<DamageBattleComponent> damage;
    Vector3Numeric offset, size;  // position and size of the volume's collider, as defined in the template
};

// A character's hurt bodies and attack volumes, with the events for the hits that it deals and takes, and counted switches such as
// invincibility. Event arguments are passed by reference and are only valid during the call.
class BattleObjectManager final : public ManagerBase {
public:
    static void Describe(Fields<BattleObjectManager>& f);

    std::string beDamageAudioId;  // sound of a hit, for hurt bodies without their own
    std::vector<BattleBeDamagedObject> bodyList;
    std::vector<BattleDamageObject> attacklist;
    BattleDamageObject* FindATKObject(std::string_view key);
    BattleBeDamagedObject* FindBodyObject(std::string_view key);

    // The attack states that are currently active. Add and Remove return whether the list changed
    const std::vector<Ref<AttackStateBehaviour>>& AttackBehaviourList() const { return attackBehaviourList_; }
    bool AddAttackBehaviour(AttackStateBehaviour& state);
    bool RemoveAttackBehaviour(AttackStateBehaviour& state);
    // Deactivates all attack volumes and clears the list of attack states. Needed when the state machine is restarted with Rebind, because
    // its states aren't left then.
    void CloseAllAttacks();

    // Events for what this character does as an attacker or a healer
    Event<AttackStateBehaviour&> onAttackStart, onAttackEnd;
    Event<DamageBattleComponent&> onAttackCheckStart, onAttackCheckEnd;
    Event<HealingBattleComponent&> onHealCheckStart, onHealCheckEnd;
    PriorityActionEvent<BeHurtInfo&> onDamageAmending;
    Event<BeHurtInfo&> onDamageOver, onDamageDead, onDamageHit;
    Event<CharacterTotalController&> onEnemyDead;
    Event<BeHealedInfo&> onHealOver;
    PriorityActionEvent<ReboundBarrageBattleComponent&, BarrageBattleComponent&> onReboundOver;

    // Events for hits and heals that this character receives
    PriorityActionEvent<BeHurtInfo&> onBeDamagedAmending, onBeDamagedFinalAmending;
    Event<BeHurtInfo&> onBeDamageDead, onBeDamagedOver;
    Event<BeHealedInfo&> onBeHealedOver;

    // The two stages that can change a hit before it costs health. First AmendHandle is called for the attacker, and decides on a critical
    // hit. Then BeDamageAmendHandle is called for the target, and also calls the rules
    void AmendHandle(BeHurtInfo& info, bool canCrit);
    void BeDamageAmendHandle(BeHurtInfo& info);

    // These functions raise the events of the same name. They are called by the code that processes hits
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

    // Counted switches. A character is invincible until each `Open…` call has been followed by a `Close…` call. Extra `Close…` calls are
    // ignored, and `Switch…` functions set the state regardless of the count. An `Open…` call with a time ends by itself
    void OpenAllBodyInvincible();
    void OpenAllBodyInvincible(float seconds);
    void CloseAllBodyInvincible();
    void SwitchAllBodyInvincible(bool on);
    int OpenInvincibleCount() const { return invincibleCount_; }
    bool IsAllInvincible() const;

    // Immunity against buffs that take control of the character away, such as a stun. It lasts until each `Open…` call has been followed by
    // a `Close…` call
    void OpenAllBodyBlockControlBuff();
    void CloseAllBodyBlockControlBuff();
    void SwitchAllBodyBlockControlBuff(bool on);
    int OpenBlockControlBuffCount() const { return blockControlBuffCount_; }
    bool IsAllBlockControlBuff() const { return blockControlBuffCount_ > 0; }
    bool CanBlockControlBuff() const { return IsAllInvincible() || IsAllBlockControlBuff(); }

    // The collider `CharacterTotalController::BodyCollider`, usually that of the hurt body. It is disabled until each `Close…` call has
    // been followed by an `Open…` call
    void CloseGameBodyCollider();
    void OpenGameBodyCollider();
    void SwitchGameBodyCollider(bool on);
    int CloseGameBodyColliderCount() const { return closeGameBodyCount_; }
    void SetCloseGameBodyColliderCount(int count) { closeGameBodyCount_ = count; }

    // The kinematic mode of the character's body, in which forces don't move it. It lasts until each `Open…` call has been followed by a
    // `Close…` call
    void OpenRigidbodyKinematic();
    void CloseRigidbodyKinematic();
    void SwitchRigidbodyKinematic(bool on);
    int OpenRigidbodyKinematicCount() const { return kinematicCount_; }

    // Enable and disable the triggers and colliders of all hurt bodies. The latest call applies, whatever others have asked for before
    void OpenAllBodyCollider() { SwitchAllBodyCollider(true); }
    void CloseAllBodyCollider() { SwitchAllBodyCollider(false); }
    void SwitchAllBodyCollider(bool on);

    using ManagerBase::Init;
    void Init() override;
    // Initialises the hurt bodies. Skill entities with hurt bodies call this themselves.
    void BodyListInit();
    // Makes the position of the character's root count as that of all its volumes, for example for the direction of a hit.
    void BattleObjectTrans();
    // Moves the listeners for hits, and the state of switches such as invincibility, to the manager of the hero's other shape.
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
