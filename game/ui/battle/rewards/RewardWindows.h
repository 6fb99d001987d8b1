// The five reward windows. Their arguments are in run/loot/RewardUIParams.h.
#pragma once

#include "game/config/enums/TutorialMaskGetRectType.h"
#include "game/ui/battle/rewards/RewardWindow.h"

namespace tallivar {

// The dish of a new level.
class UI_Win_LevelUPReward final : public RewardWindow {
public:
    UI_Win_LevelUPReward();
    static std::shared_ptr<UI_Win_LevelUPReward> Instance();

    Selectable* ResolveTutorialSelectable(TutorialMaskGetRectType target) const;
};

// A boss's gift. It draws its offers itself, and one of them must be taken.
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

// Everything that a rule gives outright.
class UI_Win_EnhanceRewardShow final : public RewardWindow {
public:
    UI_Win_EnhanceRewardShow();
    static std::shared_ptr<UI_Win_EnhanceRewardShow> Instance();
};

// One of several that a rule offers.
class UI_Win_EnhanceRewardSelectShow final : public RewardWindow {
public:
    UI_Win_EnhanceRewardSelectShow();
    static std::shared_ptr<UI_Win_EnhanceRewardSelectShow> Instance();
};

// The prop that the hero's special attack will use.
class UI_Win_ActivePropReplaceAgentSkill final : public RewardWindow {
public:
    UI_Win_ActivePropReplaceAgentSkill();
    static std::shared_ptr<UI_Win_ActivePropReplaceAgentSkill> Instance();

private:
    void Grant(const Enhancement& offer) override;
};

}  // namespace tallivar
