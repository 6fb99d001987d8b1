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

    // The id of the special attack, its icon, its effects and its description
    int id = 0;
    const AgentSkillVO* Define() const;
    AssetRef<Sprite> icon;
    AssetRef<Sprite> Icon() const;
    std::string characterPrefabName;                                     // template of the hero who has this special attack
    int buffID = 0;                                                      // buff that the hero gets when the button is pressed
    std::vector<std::unique_ptr<EnhanceTemplateEffectBase>> addEffects;  // effects on the hero during the whole run
    std::vector<StringFormatData> stringFormatDatas;
    std::vector<std::string> GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect = {});

    // Costs. If `maxCharges` is 1, the special attack isn't ready before the first `CDTime` of a run has passed
    float CDTime = 0;
    int maxCharges = 1;
    bool startWithCD = false;  // if true, a run starts without charges; only used if `maxCharges` is at least 2
    int useCostEnergy = 0;     // price of each use in shop tokens

    CharacterTotalController* Total() const { return total_.Get(); }
    virtual void Init(CharacterTotalController& owner);
    // The prop that this special attack represents, or null. If there is one, the special attack has the prop's icon, cost, charges and
    // cooldown
    virtual ActivePropBase* HeldProp() const { return nullptr; }
    float MaxCDTime() const;
    float GetSkillCDTime() const { return MaxCDTime(); }
    int GetMaxCharges() const;
    int GetUseCostEnergy() const;
    bool CanAffordUseSkill() const { return CanAffordTokens(GetUseCostEnergy()); }
    bool IsSkillCD();
    int GetCurrentCharges();
    float GetCDPercent();

    // Returns whether the special attack can be used now. If not, the player is shown the reason.
    bool CanCast();
    // ReleaseStart is called when the button was pressed, and ReleaseEnd when the hero's state casts the special attack
    virtual void ReleaseStart();
    virtual void ReleaseEnd() { preCastTime_ = Charges::Now(); }
    virtual void HandleUpdate(float deltaTime) {}
    // The name of the state to which the hero changes when the button is pressed during an attack. Empty if the attack isn't interrupted.
    virtual std::string_view InterruptAnimatorStateName() const { return {}; }
    // The part of the cooldown that remains, from 1 to 0. Unlike the real cooldown, it begins when the hero's state casts the special
    // attack, not when the button is pressed.
    float CastCDPercent() const;

    // Pays for a use with a stored charge and shop tokens, but doesn't release the attack. Does nothing if there aren't enough of them. If
    // there is a `HeldProp`, this uses the prop instead: it pays the prop's price, and the prop has its effect.
    void UseSkill();

protected:
    void RaiseReleased() const;
    // Finds an ability of the hero by its id. Returns null if there is none.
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
