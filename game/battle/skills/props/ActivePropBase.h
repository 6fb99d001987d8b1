#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/fields/Asset.h"
#include "engine/render/Sprite.h"
#include "game/Framework/events/EventKey.h"
#include "game/battle/buffs/enhancements/descriptions/CompiledStringFormat.h"
#include "game/battle/skills/props/Charges.h"

namespace tallivar {

class AddEffectEnhanceTemplate;
class CharacterTotalController;

// Something that the hero carries and uses by a button. It is a copy of a prototype in content/props, and comes with an enhancement.
class ActivePropBase : public Object, public std::enable_shared_from_this<ActivePropBase> {
public:
    static void Describe(Fields<ActivePropBase>& f);

    int id = 0;
    AssetRef<Sprite> icon;
    float cdTime = 0;  // of one charge
    bool startWithCD = false;
    int maxCharges = 1;
    int useCostEnergy = 0;                  // shop tokens
    std::vector<int> disableUseBuffIDList;  // it can't be used while its owner has one of these
    std::vector<StringFormatData> stringFormatDatas;

    // Its owner, and the enhancement that brought it
    Ref<CharacterTotalController> total;
    virtual void Init(CharacterTotalController& owner);
    virtual void Dispose() {}
    AddEffectEnhanceTemplate* FromEnhance() const { return fromEnhance_.Get(); }
    void SetEnhance(AddEffectEnhanceTemplate* enhance);

    // Whether it can be used
    virtual bool CheckCanUseByBuff(bool showTip) const;
    bool CanAffordUse() const { return CanAffordTokens(useCostEnergy); }
    bool IsCD() { return charges_.IsCoolingDown(ChargeRule()); }
    float CDPercent() { return charges_.RemainingShare(ChargeRule()); }
    int CurrentCharges() const { return charges_.Current(); }
    // It is about to become another prop, and can't be used meanwhile.
    virtual bool IsSwitchingCurrentEnhance() const { return false; }

    // Pays for a use and acts, unless a buff forbids it or tokens or charges are lacking. The caller asks `IsCD`.
    virtual void UseProp();
    void FillImmediateUseOnce() { charges_.GiveOne(ChargeRule()); }

    // One line for each of `stringFormatDatas`, with the numbers that the rules of its enhancement hold now.
    std::vector<std::string> GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect = {});

protected:
    // What a use does, once it is paid.
    virtual void Act() {}
    // Looks and counts like the other from now on.
    void CopyCommonStateFrom(const ActivePropBase& other);

    Charges charges_;

private:
    Charges::Rule ChargeRule() const { return {maxCharges, cdTime}; }

    Ref<AddEffectEnhanceTemplate> fromEnhance_;
    CompiledDescription description_;
};

// On the global centre: the button of that prop plays that effect.
inline constexpr EventKey<Ref<ActivePropBase>, std::string> ACTIVEPROPSLOT_PLAY_FX{"ACTIVEPROPSLOT_PLAY_FX"};

}  // namespace tallivar
