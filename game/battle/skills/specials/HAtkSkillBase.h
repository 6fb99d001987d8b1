#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/render/Sprite.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/enhancements/descriptions/CompiledStringFormat.h"
#include "game/battle/skills/props/Charges.h"

namespace tallivar {

class ActivePropBase;
class CharacterTotalController;
class SkillAbility;
struct AgentSkillVO;

// A hero's special attack, copied from a prototype in content/specials. This base class only handles costs and cooldown. The effect depends
// on its buff and the hero's state machine.
class HAtkSkillBase : public Object {
public:
    static void Describe(Fields<HAtkSkillBase>& f);

    // Identity and effects
    int id = 0;
    const AgentSkillVO* Define() const;
    AssetRef<Sprite> icon;
    AssetRef<Sprite> Icon() const;
    std::string characterPrefabName;                                     // template of the hero who has this special attack
    int buffID = 0;                                                      // added when the button is pressed
    std::vector<std::unique_ptr<EnhanceTemplateEffectBase>> addEffects;  // active during the whole run
    std::vector<StringFormatData> stringFormatDatas;
    std::vector<std::string> GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect = {});

    // Costs. With a single charge, the special attack isn't ready before the first `CDTime` of a run has passed
    float CDTime = 0;
    int maxCharges = 1;
    bool startWithCD = false;  // only used with several charges
    int useCostEnergy = 0;     // shop tokens per use

    CharacterTotalController* Total() const { return total_.Get(); }
    virtual void Init(CharacterTotalController& owner);
    // The prop that this special attack represents, or null. If there is one, the icon and the functions below refer to it
    virtual ActivePropBase* HeldProp() const { return nullptr; }
    float MaxCDTime() const;
    float GetSkillCDTime() const { return MaxCDTime(); }
    int GetMaxCharges() const;
    int GetUseCostEnergy() const;
    bool CanAffordUseSkill() const { return CanAffordTokens(GetUseCostEnergy()); }
    bool IsSkillCD();
    int GetCurrentCharges();
    float GetCDPercent();

    // Shows the player the reason if it returns false.
    bool CanCast();
    // Called when the button was pressed, and when the hero's state casts the special attack
    virtual void ReleaseStart();
    virtual void ReleaseEnd() { preCastTime_ = Charges::Now(); }
    virtual void HandleUpdate(float deltaTime) {}
    // The state that interrupts a running attack when the button is pressed. Empty if there is none.
    virtual std::string_view InterruptAnimatorStateName() const { return {}; }
    // The remaining part of the cooldown like `GetCDPercent`, but since the last cast.
    float CastCDPercent() const;

    // Pays with tokens and a charge, or does nothing if either is missing.
    void UseSkill();

protected:
    void RaiseReleased() const;
    // Returns null if the owner doesn't have this ability.
    SkillAbility* FindAbility(std::string_view name) const;
    void ReleaseAbility(std::string_view name) const;

private:
    Charges::Rule ChargeRule() const { return {maxCharges, CDTime}; }

    Ref<CharacterTotalController> total_;
    Charges charges_;
    float preCastTime_ = 0;
    CompiledDescription description_;
};

}  // namespace tallivar
