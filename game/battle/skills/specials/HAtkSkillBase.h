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

// A hero's special attack: a copy of a prototype in content/specials. This plain kind only pays and starts its cooldown; what happens
// is up to its buff and the hero's machine.
class HAtkSkillBase : public Object {
public:
    static void Describe(Fields<HAtkSkillBase>& f);

    // What it is
    int id = 0;
    const AgentSkillVO* Define() const;
    AssetRef<Sprite> icon;
    AssetRef<Sprite> Icon() const;
    std::string characterPrefabName;                                     // the template of the hero who has it
    int buffID = 0;                                                      // added at the press
    std::vector<std::unique_ptr<EnhanceTemplateEffectBase>> addEffects;  // last for the whole run
    std::vector<StringFormatData> stringFormatDatas;
    std::vector<std::string> GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect = {});

    // What a use costs. One with a single charge isn't ready in the first `CDTime` of a run
    float CDTime = 0;
    int maxCharges = 1;
    bool startWithCD = false;  // for several charges
    int useCostEnergy = 0;     // shop tokens

    CharacterTotalController* Total() const { return total_.Get(); }
    virtual void Init(CharacterTotalController& owner);
    // The prop that it stands for, if any. Its icon and these answers are then the prop's
    virtual ActivePropBase* HeldProp() const { return nullptr; }
    float MaxCDTime() const;
    float GetSkillCDTime() const { return MaxCDTime(); }
    int GetMaxCharges() const;
    int GetUseCostEnergy() const;
    bool CanAffordUseSkill() const { return CanAffordTokens(GetUseCostEnergy()); }
    bool IsSkillCD();
    int GetCurrentCharges();
    float GetCDPercent();

    // Tells the player why, if it can't.
    bool CanCast();
    // The button has been taken; and the cast of the hero's state has come
    virtual void ReleaseStart();
    virtual void ReleaseEnd() { preCastTime_ = Charges::Now(); }
    virtual void HandleUpdate(float deltaTime) {}
    // The state that cuts an attack short at the press; empty if there is none.
    virtual std::string_view InterruptAnimatorStateName() const { return {}; }
    // As `GetCDPercent`, but counted from the last cast.
    float CastCDPercent() const;

    // Pays tokens and a charge, or neither.
    void UseSkill();

protected:
    void RaiseReleased() const;
    // Null if its owner has no such ability.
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
