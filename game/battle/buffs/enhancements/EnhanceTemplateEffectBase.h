#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;

// One thing that an enhancement does for its owner. Special attacks and props hold effects too, and bind them by `Init`.
class EnhanceTemplateEffectBase : public Object {
public:
    static void Describe(Fields<EnhanceTemplateEffectBase>& f);

    // True means that it is not told of further levels.
    bool IsLevelUpNeedEffect = false;

    // Binds it, inactive. Either may be none.
    void Init(BaseEnhanceTemplate* enhance, CharacterTotalController* total);
    BaseEnhanceTemplate* Enhance() const { return enhance_.Get(); }
    // The bound character, else the enhancement's.
    CharacterTotalController* Total() const;

    // Applies or withdraws it, unless it is so already. If one of its own hooks causes this, it happens when that hook has returned.
    bool IsActive() const { return isActive_; }
    void SetActive(bool active);
    // Tells it of a further level, in the same protected way.
    void LevelUp();

    virtual void OnEffect() = 0;
    virtual void OnDisableEffect() = 0;
    virtual void OnLevelUP() {}

protected:
    // Throws `Gone` without a character.
    CharacterTotalController& Owner() const;
    // 1 without an enhancement.
    int Level() const;

private:
    void Settle();

    Ref<BaseEnhanceTemplate> enhance_;
    Ref<CharacterTotalController> total_;
    bool isActive_ = false, isApplied_ = false, isInHook_ = false;
};

}  // namespace tallivar
