// The five reward windows. Their parameters are in run/loot/RewardUIParams.h.
#pragma once

#include "game/config/enums/TutorialMaskGetRectType.h"
#include "game/ui/battle/rewards/RewardWindow.h"

namespace tallivar {

// Offers an enhancement, called a dish, when the hero has reached a new level.
class UI_Win_LevelUPReward final : public RewardWindow {
public:
    UI_Win_LevelUPReward();
    static std::shared_ptr<UI_Win_LevelUPReward> Instance();

    Selectable* ResolveTutorialSelectable(TutorialMaskGetRectType target) const;
};

// Offers a choice after a boss. The window itself chooses the offers at random, and the player must take one.
class UI_Win_BossRewardChoice final : public RewardWindow {
public:
    UI_Win_BossRewardChoice();
    static std::shared_ptr<UI_Win_BossRewardChoice> Instance();

private:
    std::vector<Enhancement> GatherOffers(RewardUIParam* param) override;
    void OnCardsDealt() override;
    void Grant(const Enhancement& offer) override;

    Enhancement pending_;
};

// Shows everything that a rule gives to the hero.
class UI_Win_EnhanceRewardShow final : public RewardWindow {
public:
    UI_Win_EnhanceRewardShow();
    static std::shared_ptr<UI_Win_EnhanceRewardShow> Instance();
};

// Lets the player choose one of several enhancements that a rule offers.
class UI_Win_EnhanceRewardSelectShow final : public RewardWindow {
public:
    UI_Win_EnhanceRewardSelectShow();
    static std::shared_ptr<UI_Win_EnhanceRewardSelectShow> Instance();
};

// Offers several props, one of which becomes the hero's special attack.
class UI_Win_ActivePropReplaceAgentSkill final : public RewardWindow {
public:
    UI_Win_ActivePropReplaceAgentSkill();
    static std::shared_ptr<UI_Win_ActivePropReplaceAgentSkill> Instance();

private:
    void Grant(const Enhancement& offer) override;
};

}  // namespace tallivar
