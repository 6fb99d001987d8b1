// The parameters of the shop and of the five reward windows. Pass a reward's parameter to `VSUIShowEffectController::Show`.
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
    // Called once, when the player leaves the shop.
    std::function<void()> onClosed;
};

enum class RewardWindowKind { LevelUp, BossChoice, Show, Select, ActiveProp };

// The parameter of a reward window, with its offers. These must be new instances whose copies the caller has taken from the run's pool of
// enhancements. From then on the window, or VSUIShowEffectController while the window waits to open, is responsible for these copies: those
// that the player doesn't take return to the pool.
struct RewardUIParam : IUIParam {
    virtual RewardWindowKind Kind() const = 0;
    // Returns all offers: the list, or the single enhancement if the list is empty. Clears both.
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> TakeOffers();

    std::string desID;  // a text id for the headline; without it the window shows its own
    RewardInfoType infoType = RewardInfoType::EnhanceModule;
    std::shared_ptr<BaseEnhanceTemplate> enhanceTemplate;
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhanceTemplateList;
    std::function<void()> onClosed;
};

// For a window with one offer, which the player takes or sells.
struct LevelUPRewardUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::LevelUp; }
};

// For the window after a boss. It has no offers: the window draws them when it opens, with two filters from the table RandomTagData.
struct BossRewardChoiceUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::BossChoice; }

    int pool1ID = 0, pool1Num = 0, pool2ID = 0, pool2Num = 0;
};

// For a window with several offers, which the player takes or sells together.
struct EnhanceRewardShowUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::Show; }
};

// For a window with several offers, of which the player takes or sells one.
struct EnhanceRewardSelectShowUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::Select; }
};

// For a window with several offers, one of which becomes the hero's special attack.
struct ActivePropReplaceAgentSkillShowUIParam : RewardUIParam {
    RewardWindowKind Kind() const override { return RewardWindowKind::ActiveProp; }
};

// Puts the copy of an offer back into the run's pool of enhancements, if the player hasn't taken the offer.
void ReturnOfferToPool(const BaseEnhanceTemplate& offer);

}  // namespace tallivar
