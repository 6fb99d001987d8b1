#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void EnhanceTemplateEffectBase::Describe(Fields<EnhanceTemplateEffectBase>& f) {
    f("IsLevelUpNeedEffect", &EnhanceTemplateEffectBase::IsLevelUpNeedEffect);
}

void EnhanceTemplateEffectBase::Init(BaseEnhanceTemplate* enhance, CharacterTotalController* total) {
    enhance_ = enhance;
    total_ = total;
    isActive_ = isApplied_ = false;
}

CharacterTotalController* EnhanceTemplateEffectBase::Total() const {
    if (total_) return total_.Get();
    return enhance_ ? enhance_->Total() : nullptr;
}

CharacterTotalController& EnhanceTemplateEffectBase::Owner() const { return *Ref(Total()); }

int EnhanceTemplateEffectBase::Level() const { return enhance_ ? enhance_->CurrentEnhanceLevel() : 1; }

void EnhanceTemplateEffectBase::SetActive(bool active) {
    isActive_ = active;
    Settle();
}

void EnhanceTemplateEffectBase::LevelUp() {
    const bool wasInHook = std::exchange(isInHook_, true);
    Guarded("an enhancement's effect", [&] { OnLevelUP(); });
    isInHook_ = wasInHook;
    Settle();
}

// Calls the hooks until the effect is in the wanted state. An effect that makes its own conditions fail would be switched on and off
// forever, so it stays off after a few times.
void EnhanceTemplateEffectBase::Settle() {
    constexpr int mostTurns = 4;
    for (int turn = 0; !isInHook_ && isApplied_ != isActive_; ++turn) {
        if (turn >= mostTurns && isActive_) return;
        isApplied_ = isActive_;
        isInHook_ = true;
        Guarded("an enhancement's effect", [&] { isApplied_ ? OnEffect() : OnDisableEffect(); });
        isInHook_ = false;
    }
}

}  // namespace tallivar
