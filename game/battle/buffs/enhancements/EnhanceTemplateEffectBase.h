#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;

// An effect of an enhancement on its owner. Special attacks and props can also have such effects.
class EnhanceTemplateEffectBase : public Object {
public:
    static void Describe(Fields<EnhanceTemplateEffectBase>& f);

    // If true, the effect isn't notified when the enhancement gets further levels.
    bool IsLevelUpNeedEffect = false;

    // Sets the enhancement and the character to which the effect belongs, without activating it. Both arguments may be null.
    void Init(BaseEnhanceTemplate* enhance, CharacterTotalController* total);
    BaseEnhanceTemplate* Enhance() const { return enhance_.Get(); }
    // The character to which the effect belongs. If none was set, that of the enhancement.
    CharacterTotalController* Total() const;

    // Whether the effect is active. If one of the effect's own functions calls SetActive, the change follows after that function has
    // returned.
    bool IsActive() const { return isActive_; }
    void SetActive(bool active);
    // Notifies the effect that the enhancement has a new level. If the effect calls SetActive meanwhile, the change follows afterwards.
    void LevelUp();

    virtual void OnEffect() = 0;
    virtual void OnDisableEffect() = 0;
    virtual void OnLevelUP() {}

protected:
    // Returns the character to which the effect belongs. Throws `Gone` if there is none.
    CharacterTotalController& Owner() const;
    // Returns the level of the enhancement, or 1 if there is none.
    int Level() const;

private:
    void Settle();

    Ref<BaseEnhanceTemplate> enhance_;
    Ref<CharacterTotalController> total_;
    bool isActive_ = false, isApplied_ = false, isInHook_ = false;
};

}  // namespace tallivar
