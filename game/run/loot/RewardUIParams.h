// What the shop and the five reward windows are opened with. A reward's argument goes to `VSUIShowEffectController::Show`.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/Framework/screens/KeshScreen.h"
#include "game/config/enums/RunKinds.h"

namespace tallivar {

class BaseEnhanceTemplate;

struct KeshShopUIParam : IUIParam {
    // Runs once, when the player leaves.
    std::function<void()> onClosed;
};

enum class RewardWindowKind { LevelUp, BossChoice, Show, Select, ActiveProp };

// The offers are fresh instances whose copies the opener has taken from the draw pool. From then on the queue and the window answer
// for those copies: what the player doesn't take goes back.
struct RewardUIParam : IUIParam {
    virtual RewardWindowKind Kind() const = 0;
    // The list, or the single enhancement if the list is empty. The argument keeps neither.
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> TakeOffers();

    std::string desID;  // the headline; without one the window shows its own
    RewardInfoType infoType = RewardInfoType::EnhanceModule;
    std::shared_ptr<BaseEnhanceTemplate> enhanceTemplate;
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhanceTemplateList;
    std::function<void()> onClosed;
};

// One offer, to take or to sell.
struct LevelUPRewardUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::LevelUp; }
};

// Brings no offers: the window draws them from two random-tag pools when it opens.
struct BossRewardChoiceUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::BossChoice; }

    int pool1ID = 0, pool1Num = 0, pool2ID = 0, pool2Num = 0;
};

// All offers are taken or sold together.
struct EnhanceRewardShowUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::Show; }
};

// One of the offers is taken or sold.
struct EnhanceRewardSelectShowUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::Select; }
};

// One of the offers becomes the hero's special attack.
struct ActivePropReplaceAgentSkillShowUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::ActiveProp; }
};

// Puts the copy of an offer that wasn't taken back into the draw pool.
void ReturnOfferToPool(const BaseEnhanceTemplate& offer);

}  // namespace tallivar
