#include "game/battle/character/combat/BattleObjectManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/buffs/BuffBattleComponents.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/Marks.h"

namespace tallivar {
namespace {

template <class Entry>
Entry* FindByKey(std::vector<Entry>& entries, std::string_view key) {
    const auto found = std::ranges::find(entries, key, &Entry::key);
    return found == entries.end() ? nullptr : &*found;
}

void SwitchVolume(BattleObjectTrigger* trigger, bool on) {
    if (!trigger) return;
    trigger->SetEnabled(on);
    if (Collider* collider = trigger->GetCollier()) collider->SetEnabled(on);
}

// Releases one request, and returns whether none is left.
bool ReleaseRequest(int& count) {
    count = std::max(count - 1, 0);
    return count == 0;
}

void RaiseHitEvent(AffixesEffectTriggerType type, BeHurtInfo& info, const Ref<CharacterTotalController>& unit) {
    RaiseAffixEvent(type, [&](AffixesEffectEventContext& event) {
        event.beHurtInfo = &info;
        event.currentTriggerUnit = unit;
    });
}

}  // namespace

void BattleBeDamagedObject::Describe(Fields<BattleBeDamagedObject>& f) {
    f("key", &BattleBeDamagedObject::key);
    f("battleTrigger", &BattleBeDamagedObject::battleTrigger);
    f("beDamaged", &BattleBeDamagedObject::beDamaged);
    f("beBuff", &BattleBeDamagedObject::beBuff);
}

void BattleDamageObject::Describe(Fields<BattleDamageObject>& f) {
    f("key", &BattleDamageObject::key);
    f("battleTrigger", &BattleDamageObject::battleTrigger);
    f("damage", &BattleDamageObject::damage);
}

void BattleObjectManager::Describe(Fields<BattleObjectManager>& f) {
    f("beDamageAudioId", &BattleObjectManager::beDamageAudioId).Mark(AudioId);
    f("bodyList", &BattleObjectManager::bodyList);
    f("attacklist", &BattleObjectManager::attacklist);
}
REGISTER(BattleObjectManager);

// ---- Hurt bodies and attack volumes

void BattleObjectManager::Init() {
    AtkListInit();
    BodyListInit();
}

void BattleObjectManager::AtkListInit() {
    for (BattleDamageObject& attack : attacklist) {
        BattleObjectTrigger* trigger = attack.battleTrigger.Get();
        if (!trigger) continue;
        if (!attack.damage) attack.damage = trigger->GetObject().InChildren<DamageBattleComponent>(Inactive::Too);
        const EntityTagList authored = trigger->validList;
        trigger->Arm(*total);
        trigger->validList.Add(authored);
        SwitchVolume(trigger, false);
        if (const Collider* collider = trigger->GetCollier()) {
            const Shape& shape = collider->GetShape();
            attack.offset.SetBaseValue(shape.centre);
            attack.size.SetBaseValue(shape.kind == ShapeKind::Box ? shape.size : Vec3(shape.radius));
        }
    }
}

void BattleObjectManager::BodyListInit() {
    for (BattleBeDamagedObject& body : bodyList) {
        BattleObjectTrigger* trigger = body.battleTrigger.Get();
        if (!trigger) continue;
        if (!body.beDamaged) body.beDamaged = trigger->GetObject().InChildren<BeDamagedBattleComponent>(Inactive::Too);
        if (!body.beBuff) body.beBuff = trigger->GetObject().InChildren<BeBuffedBattleComponent>(Inactive::Too);
        if (!total) continue;
        trigger->ownerTotal = total;
        trigger->SetEntityTags(*total);
    }
}

void BattleObjectManager::BattleObjectTrans() {
    const auto* root = GetObject().InParents<CharacterTotalController>(Inactive::Too);
    if (!root) return;
    const auto anchor = [&](const auto& entry) {
        if (entry.battleTrigger) entry.battleTrigger->selfTrans = root->GetObject();
    };
    std::ranges::for_each(bodyList, anchor);
    std::ranges::for_each(attacklist, anchor);
}

CharacterTotalController* BattleObjectManager::Root() const {
    return total ? total.Get() : GetObject().InParents<CharacterTotalController>(Inactive::Too);
}

BattleDamageObject* BattleObjectManager::FindATKObject(std::string_view key) { return FindByKey(attacklist, key); }
BattleBeDamagedObject* BattleObjectManager::FindBodyObject(std::string_view key) { return FindByKey(bodyList, key); }

bool BattleObjectManager::AddAttackBehaviour(AttackStateBehaviour& state) {
    if (std::ranges::count(attackBehaviourList_, Ref(state)) > 0) return false;
    attackBehaviourList_.emplace_back(state);
    AttackStart(state);
    return true;
}

bool BattleObjectManager::RemoveAttackBehaviour(AttackStateBehaviour& state) {
    if (std::erase(attackBehaviourList_, Ref(state)) == 0) return false;
    AttackEnd(state);
    return true;
}

void BattleObjectManager::CloseAllAttacks() {
    attackBehaviourList_.clear();
    for (const BattleDamageObject& attack : attacklist) SwitchVolume(attack.battleTrigger.Get(), false);
}

// ---- Stages of a hit

void BattleObjectManager::AmendHandle(BeHurtInfo& info, bool canCrit) {
    if (canCrit && info.target && !info.target->HasTag(EntityTag::BeBroken)) {
        info.showType = RollCrit(info) ? ShowType::CritAmend : ShowType::Normal;
    }
    onDamageAmending.Invoke(info);
}

bool BattleObjectManager::RollCrit(BeHurtInfo& info) const {
    const CharacterStatus* status = total ? total->status.Get() : nullptr;
    if (!status || !status->attackList.HasAny(info.target->EntityTags())) return false;
    float bonus = status->CRIT();
    const bool isCrit = (info.damage && info.damage->fixedCriticle) || status->CritRateAmend(bonus);
    info.damageInfo.SetDamageRate(info.damageInfo.DamageRate() + bonus);
    return isCrit;
}

void BattleObjectManager::BeDamageAmendHandle(BeHurtInfo& info) {
    using Type = AffixesEffectTriggerType;
    RaiseHitEvent(Type::BeforeOnTotalDamage, info, info.attacker);
    RaiseHitEvent(Type::BeforeTotalBeDamage, info, info.target);
    if (info.showType == ShowType::CritAmend) RaiseHitEvent(Type::OnDamageCritical, info, info.attacker);
    onBeDamagedAmending.Invoke(info);
    if (info.damageInfo.FinalDamage() > 0) {
        RaiseHitEvent(Type::OnTotalDamage, info, info.attacker);
        RaiseHitEvent(Type::OnTotalBeDamage, info, info.target);
    }
    if (info.type == HurtType::Dodged) RaiseHitEvent(Type::OnDamageDodged, info, info.target);
    RaiseHitEvent(Type::OnTotalAttack, info, info.attacker);
    RaiseHitEvent(Type::OnTotalBeAttack, info, info.target);
    onBeDamagedFinalAmending.Invoke(info);
}

void BattleObjectManager::BeDamageDead(BeHurtInfo& info) {
    RaiseHitEvent(AffixesEffectTriggerType::OnTotalDead, info, info.target);
    onBeDamageDead.Raise(info);
}

// ---- Counted switches

void BattleObjectManager::OpenAllBodyInvincible() {
    ++invincibleCount_;
    SwitchAllBodyInvincible(true);
}

void BattleObjectManager::OpenAllBodyInvincible(float seconds) {
    invincibleTimes_.push_back(seconds);
    OpenAllBodyInvincible();
}

void BattleObjectManager::CloseAllBodyInvincible() {
    if (ReleaseRequest(invincibleCount_)) SwitchAllBodyInvincible(false);
}

void BattleObjectManager::UpdateAction(float deltaTime) {
    if (invincibleTimes_.empty()) return;
    for (float& left : invincibleTimes_) left -= deltaTime;
    for (auto over = std::erase_if(invincibleTimes_, [](float left) { return left <= 0; }); over > 0; --over) CloseAllBodyInvincible();
}

void BattleObjectManager::SwitchAllBodyInvincible(bool on) {
    for (const BattleBeDamagedObject& body : bodyList) {
        if (body.beDamaged) body.beDamaged->isInvincible = on;
        if (body.beBuff) body.beBuff->isInvincible = on;
    }
}

bool BattleObjectManager::IsAllInvincible() const {
    return std::ranges::all_of(bodyList, [](const BattleBeDamagedObject& body) { return !body.beDamaged || body.beDamaged->isInvincible; });
}

void BattleObjectManager::OpenAllBodyBlockControlBuff() {
    ++blockControlBuffCount_;
    SwitchAllBodyBlockControlBuff(true);
}

void BattleObjectManager::CloseAllBodyBlockControlBuff() {
    if (ReleaseRequest(blockControlBuffCount_)) SwitchAllBodyBlockControlBuff(false);
}

void BattleObjectManager::SwitchAllBodyBlockControlBuff(bool on) {
    for (const BattleBeDamagedObject& body : bodyList) {
        if (body.beBuff) body.beBuff->blockControlBuff = on;
    }
}

void BattleObjectManager::CloseGameBodyCollider() {
    ++closeGameBodyCount_;
    SwitchGameBodyCollider(false);
}

void BattleObjectManager::OpenGameBodyCollider() {
    if (ReleaseRequest(closeGameBodyCount_)) SwitchGameBodyCollider(true);
}

void BattleObjectManager::SwitchGameBodyCollider(bool on) {
    if (Collider* collider = total ? total->BodyCollider() : nullptr) collider->SetEnabled(on);
}

void BattleObjectManager::OpenRigidbodyKinematic() {
    ++kinematicCount_;
    SwitchRigidbodyKinematic(true);
}

void BattleObjectManager::CloseRigidbodyKinematic() {
    if (ReleaseRequest(kinematicCount_)) SwitchRigidbodyKinematic(false);
}

void BattleObjectManager::SwitchRigidbodyKinematic(bool on) {
    if (Body* body = Root() ? Root()->Get<Body>() : nullptr) body->SetKinematic(on);
}

void BattleObjectManager::SwitchAllBodyCollider(bool on) {
    for (const BattleBeDamagedObject& body : bodyList) SwitchVolume(body.battleTrigger.Get(), on);
}

void BattleObjectManager::TransHandleTo(BattleObjectManager& shape) {
    if (&shape == this) return;
    const auto hand = [&](auto BattleObjectManager::*... events) { ((shape.*events = std::move(this->*events)), ...); };
    using Hub = BattleObjectManager;
    hand(&Hub::onAttackStart, &Hub::onAttackEnd, &Hub::onAttackCheckStart, &Hub::onAttackCheckEnd, &Hub::onDamageOver,
         &Hub::onBeDamagedOver, &Hub::onDamageHit, &Hub::onDamageDead, &Hub::onBeDamageDead, &Hub::onEnemyDead);
    shape.onDamageAmending.TakeOver(onDamageAmending);
    shape.onBeDamagedAmending.TakeOver(onBeDamagedAmending);
    shape.onBeDamagedFinalAmending.TakeOver(onBeDamagedFinalAmending);

    shape.invincibleTimes_ = std::exchange(invincibleTimes_, {});
    shape.SwitchAllBodyInvincible((shape.invincibleCount_ = invincibleCount_) > 0);
    shape.SwitchAllBodyBlockControlBuff((shape.blockControlBuffCount_ = blockControlBuffCount_) > 0);
    shape.SwitchRigidbodyKinematic((shape.kinematicCount_ = kinematicCount_) > 0);
}

}  // namespace tallivar
