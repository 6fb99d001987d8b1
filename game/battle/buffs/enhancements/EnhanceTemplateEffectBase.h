#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;

// An effect of an enhancement on its owner. Special attacks and props can also have such effects, and bind them with `Init`.
class EnhanceTemplateEffectBase : public Object {
public:
    static void Describe(Fields<EnhanceTemplateEffectBase>& f);

    // If true, the effect isn't notified of further levels.
    bool IsLevelUpNeedEffect = false;

    // Binds the effect without activating it. Both arguments may be null.
    void Init(BaseEnhanceTemplate* enhance, CharacterTotalController* total);
    BaseEnhanceTemplate* Enhance() const { return enhance_.Get(); }
    // The bound character, otherwise that of the enhancement.
    CharacterTotalController* Total() const;

    // Activates or deactivates the effect, unless it already is. If one of its own hooks calls this, the change follows after that hook has
    // returned.
    bool IsActive() const { return isActive_; }
    void SetActive(bool active);
    // Notifies the effect of a new level. SetActive is also delayed during this hook.
    void LevelUp();

    virtual void OnEffect() = 0;
    virtual void OnDisableEffect() = 0;
    virtual void OnLevelUP() {}

protected:
    // Throws `Gone` if there is no character.
    CharacterTotalController& Owner() const;
    // Returns 1 if there is no enhancement.
    int Level() const;

private:
    void Settle();

    Ref<BaseEnhanceTemplate> enhance_;
    Ref<CharacterTotalController> total_;
    bool isActive_ = false, isApplied_ = false, isInHook_ = false;
};

}  // namespace tallivar
