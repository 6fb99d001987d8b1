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

// An item that the hero carries and uses with a button. It is a copy of a prototype in content/props, and is provided by an enhancement.
class ActivePropBase : public Object, public std::enable_shared_from_this<ActivePropBase> {
public:
    static void Describe(Fields<ActivePropBase>& f);

    int id = 0;
    AssetRef<Sprite> icon;
    float cdTime = 0;  // seconds of cooldown per charge
    bool startWithCD = false;
    int maxCharges = 1;
    int useCostEnergy = 0;                  // price of each use in shop tokens
    std::vector<int> disableUseBuffIDList;  // ids of buffs; the prop can't be used while its owner has one of them
    std::vector<StringFormatData> stringFormatDatas;

    // The character that has the prop, and the enhancement that provides it
    Ref<CharacterTotalController> total;
    virtual void Init(CharacterTotalController& owner);
    virtual void Dispose() {}
    AddEffectEnhanceTemplate* FromEnhance() const { return fromEnhance_.Get(); }
    void SetEnhance(AddEffectEnhanceTemplate* enhance);

    // Whether the prop can be used now. This function checks whether a buff prevents it
    virtual bool CheckCanUseByBuff(bool showTip) const;
    bool CanAffordUse() const { return CanAffordTokens(useCostEnergy); }
    bool IsCD() { return charges_.IsCoolingDown(ChargeRule()); }
    float CDPercent() { return charges_.RemainingShare(ChargeRule()); }
    int CurrentCharges() const { return charges_.Current(); }
    // Whether the prop is about to turn into another prop. It can't be used meanwhile.
    virtual bool IsSwitchingCurrentEnhance() const { return false; }

    // Pays for a use and calls Act. Does nothing if a buff prevents the use, or without enough tokens or charges. If `maxCharges` is 1, the
    // cooldown isn't checked: call `IsCD` before.
    virtual void UseProp();
    void FillImmediateUseOnce() { charges_.GiveOne(ChargeRule()); }

    // Returns one line for each of `stringFormatDatas`, with the current values from the enhancement's rules. Calls `playEffect` with the
    // effect of each line that has changed since the last call.
    std::vector<std::string> GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect = {});

protected:
    // Applies the effect of the prop, after its use was paid for.
    virtual void Act() {}
    // Copies the appearance, costs and charges of another prop.
    void CopyCommonStateFrom(const ActivePropBase& other);

    Charges charges_;

private:
    Charges::Rule ChargeRule() const { return {maxCharges, cdTime}; }

    Ref<AddEffectEnhanceTemplate> fromEnhance_;
    CompiledDescription description_;
};

// Posted on the global event centre to play an effect on the button of this prop.
inline constexpr EventKey<Ref<ActivePropBase>, std::string> ACTIVEPROPSLOT_PLAY_FX{"ACTIVEPROPSLOT_PLAY_FX"};

}  // namespace tallivar
