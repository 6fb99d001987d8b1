#pragma once

#include <memory>

#include "engine/core/Ref.h"
#include "game/Framework/events/EventKey.h"

namespace tallivar {

class AddTriggerBehaviour;
class AffixesEffectTrigger;
class BaseEnhanceTemplate;
class CharacterTotalController;

// An active rule together with its origin. Contexts belong to a pool and can be returned and reused at any time, so code that keeps one
// must check IsOwnedBy before using it.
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
    const void* Owner = nullptr;  // the object that has created the context and will remove it; only used for comparison

    // The character for which the rule acts: the one that was set, otherwise that of the enhancement, otherwise that of the
    // AddTriggerBehaviour.
    CharacterTotalController* FromTotal() const;
    void SetFromTotal(Ref<CharacterTotalController> total) { fromTotal_ = total; }

    // Contexts are reused. This number says how often this one was taken from its pool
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

// A safe reference to an AffixesEffectTriggerContext. Get() returns null once the context was returned to its pool.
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

// Posted on the global event centre when a rule has fired.
inline constexpr EventKey<AffixesEffectTriggerContext*> AFFIXEEFFECT_TRIGGER{"AFFIXEEFFECT_TRIGGER"};
// The key of an event on the global event centre. It is posted when a rule with this id was unregistered, so that the rule's character
// removes it.
EventKey<AffixesEffectTriggerContext*> UnregisterAffixesEffectEvent(int ruleId);

}  // namespace tallivar
