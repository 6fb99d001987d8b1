#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"

namespace tallivar {

class CharacterTotalController;

// A special attack without an effect at first. Its first cast offers a choice of props, and after that its button uses the chosen prop.
class HAtkSkill_ReleaseActiveProp final : public HAtkSkillBase {
public:
    static void Describe(Fields<HAtkSkill_ReleaseActiveProp>& f);

    std::string switchShapeSkillName;  // ability released while no prop is chosen; despite the name it needn't change the shape
    int randomPool = 0, num = 0;       // id in the table RandomTagData by which the offered props are drawn, and their number

    // Gives the hero an enhancement that the player has chosen. The enhancement's prop is used with the button of this special attack
    // instead of getting its own.
    void SetActivePropEnhance(std::shared_ptr<BaseEnhanceTemplate> enhance);
    // Sets the prop that this special attack uses, and disposes the previous one. `needInit` is false for a prop that is already
    // initialised
    void SetActiveProp(std::shared_ptr<ActivePropBase> prop, bool needInit = true);
    void SetActiveProp(int propID);
    ActivePropBase* HeldProp() const override { return currentActiveProp_.get(); }

    void Init(CharacterTotalController& owner) override;
    void ReleaseStart() override;
    void ReleaseEnd() override;
    std::string_view InterruptAnimatorStateName() const override;

private:
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> DrawOffers() const;

    std::shared_ptr<ActivePropBase> currentActiveProp_;
};

}  // namespace tallivar
