#pragma once

#include <memory>

#include "engine/core/Ref.h"
#include "game/Framework/events/EventKey.h"

namespace tallivar {

class AddTriggerBehaviour;
class AffixesEffectTrigger;
class BaseEnhanceTemplate;
class CharacterTotalController;

// One rule in play, together with where it came from. Contexts are lent by the dispatcher's pool, and may be taken back and lent again at
// any time: code that keeps one asks IsOwnedBy before using it.
//
//     AffixesEffectTriggerContext* context = AffixesEffectGameManager::GetTriggerContextFromPool();
//     context->Trigger = AffixesEffectGameManager::CreateAffixesEffectByID(id);
//     context->Owner = this;
//     total.affixesManager->AddAffixesEffect(context);
class AffixesEffectTriggerContext {
public:
    AffixesEffectTriggerContext();
    ~AffixesEffectTriggerContext();

    std::unique_ptr<AffixesEffectTrigger> Trigger;
    Ref<BaseEnhanceTemplate> FromEnhance;
    Ref<AddTriggerBehaviour> FromAddTriggerBehaviour;
    const void* Owner = nullptr;  // who made it and will remove it; only compared

    // On whose behalf the rule acts: the character that was set, else that of the enhancement, else that of the behaviour.
    CharacterTotalController* FromTotal() const;
    void SetFromTotal(Ref<CharacterTotalController> total) { fromTotal_ = total; }

    // The pool. The version counts how often it was lent
    int PoolVersion() const { return poolVersion_; }
    bool IsInPool() const { return isInPool_; }
    bool IsOwnedBy(const void* owner) const { return Trigger && !isInPool_ && Owner == owner; }

private:
    friend class AffixesEffectGameManager;

    void Clear();

    Ref<CharacterTotalController> fromTotal_;
    int poolVersion_ = 0;
    bool isInPool_ = false, isRegistered_ = false;
};

// One loan of a context: false once the context has gone back to the pool.
class TriggerContextLoan {
public:
    explicit TriggerContextLoan(AffixesEffectTriggerContext* context) : context_(context), version_(context ? context->PoolVersion() : 0) {}

    AffixesEffectTriggerContext* Get() const {
        return context_ && context_->PoolVersion() == version_ && !context_->IsInPool() ? context_ : nullptr;
    }
    bool operator==(const TriggerContextLoan&) const = default;

private:
    AffixesEffectTriggerContext* context_;
    int version_;
};

// On the global centre: a rule has fired.
inline constexpr EventKey<AffixesEffectTriggerContext*> AFFIXEEFFECT_TRIGGER{"AFFIXEEFFECT_TRIGGER"};
// On the global centre: a rule of this id was unregistered, and its owners should drop it.
EventKey<AffixesEffectTriggerContext*> UnregisterAffixesEffectEvent(int ruleId);

}  // namespace tallivar
