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

// A special attack that begins empty. Its first cast offers a choice of props, and from then on its button uses the chosen one.
class HAtkSkill_ReleaseActiveProp final : public HAtkSkillBase {
public:
    static void Describe(Fields<HAtkSkill_ReleaseActiveProp>& f);

    std::string switchShapeSkillName;  // the ability that plays while it is empty
    int randomPool = 0, num = 0;       // so many offers from that random tag

    // The player has accepted an offer: it joins as an extra enhancement, and its prop comes here instead of into the bar.
    void SetActivePropEnhance(std::shared_ptr<BaseEnhanceTemplate> enhance);
    // Disposes of the one it held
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
