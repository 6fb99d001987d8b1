#include "game/ui/battle/rewards/RewardWindows.h"

#include <algorithm>

#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/battle/skills/specials/HAtkSkill_ReleaseActiveProp.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/run/loot/RewardUIParams.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {
namespace {

using RewardCards = RewardWindowRules::Cards;
using RewardSource = RandomPoolReservationSource;

// A number of draws from a random pool.
struct BossDraw {
    int poolId = 0, count = 0;
};

std::vector<BossDraw> BossDrawsOf(const RewardUIParam* param) {
    if (const auto* boss = dynamic_cast<const BossRewardChoiceUIParam*>(param))
        return {{boss->pool1ID, boss->pool1Num}, {boss->pool2ID, boss->pool2Num}};

    const BattleSession* run = VSBattleManager::CurrentSession();
    const BattlePlanVO* plan = run ? run->Wave->planData() : nullptr;
    const int finishedStage = run ? run->Wave->CurrentStage - 1 : -1;
    if (!plan || finishedStage < 0 || finishedStage >= std::ssize(plan->waveStageToReward)) return {};
    return {{plan->waveStageToReward[finishedStage], 3}};
}

}  // namespace

// ---- Rules of the windows

UI_Win_LevelUPReward::UI_Win_LevelUPReward()
    : RewardWindow({.cards = RewardCards::One,
                    .source = RewardSource::DirectReward,
                    .canBeRefused = true,
                    .replacesModules = true,
                    .candidateOutlastsOverlay = true}) {}

UI_Win_BossRewardChoice::UI_Win_BossRewardChoice()
    : RewardWindow({.cards = RewardCards::Row,
                    .source = RewardSource::BossReward,
                    .replacesProps = true,
                    .focusesAtOnce = true,
                    .directionResetsHolds = true,
                    .announcesProps = true}) {}

UI_Win_EnhanceRewardShow::UI_Win_EnhanceRewardShow()
    : RewardWindow({.cards = RewardCards::Fan,
                    .source = RewardSource::DirectReward,
                    .canBeRefused = true,
                    .replacesModules = true,
                    .replacesProps = true,
                    .candidateOutlastsOverlay = true}) {}

UI_Win_EnhanceRewardSelectShow::UI_Win_EnhanceRewardSelectShow()
    : RewardWindow({.cards = RewardCards::Row,
                    .source = RewardSource::RewardChoice,
                    .canBeRefused = true,
                    .replacesModules = true,
                    .replacesProps = true,
                    .focusesAtOnce = true,
                    .directionResetsHolds = true,
                    .announcesProps = true}) {}

UI_Win_ActivePropReplaceAgentSkill::UI_Win_ActivePropReplaceAgentSkill()
    : RewardWindow({.cards = RewardCards::Row, .source = RewardSource::ActivePropChoice, .directionResetsHolds = true}) {}

#define REWARD_WINDOW(Window)                                                                           \
    std::shared_ptr<Window> Window::Instance() { return Visitor::Logic()->Singleton<Window>(#Window); } \
    REGISTER_SCREEN(Window)

REWARD_WINDOW(UI_Win_LevelUPReward);
REWARD_WINDOW(UI_Win_BossRewardChoice);
REWARD_WINDOW(UI_Win_EnhanceRewardShow);
REWARD_WINDOW(UI_Win_EnhanceRewardSelectShow);
REWARD_WINDOW(UI_Win_ActivePropReplaceAgentSkill);
#undef REWARD_WINDOW

std::shared_ptr<KeshWindow> FindRewardWindow(RewardWindowKind kind) {
    switch (kind) {
        case RewardWindowKind::LevelUp: return UI_Win_LevelUPReward::Instance();
        case RewardWindowKind::BossChoice: return UI_Win_BossRewardChoice::Instance();
        case RewardWindowKind::Show: return UI_Win_EnhanceRewardShow::Instance();
        case RewardWindowKind::Select: return UI_Win_EnhanceRewardSelectShow::Instance();
        case RewardWindowKind::ActiveProp: return UI_Win_ActivePropReplaceAgentSkill::Instance();
    }
    return nullptr;
}

// ---- Level reward

Selectable* UI_Win_LevelUPReward::ResolveTutorialSelectable(TutorialMaskGetRectType target) const {
    return IsOpen() && target == TutorialMaskGetRectType::LevelUpGetButton ? FirstUsable({Parts().btnAccept.Get()}) : nullptr;
}

// ---- Boss reward

// A draw repeats a card only if its pool has no other. One that finds nothing is skipped.
std::vector<RewardWindow::Enhancement> UI_Win_BossRewardChoice::GatherOffers(RewardUIParam* param) {
    std::vector<Enhancement> offers;
    DrawCounts offered = EnhanceUtility::ShopOfferCounts();
    RandomPoolOfferContext ticket = RandomPoolManager::Instance()->BeginOfferContext(RewardSource::BossReward);
    for (const BossDraw& draw : BossDrawsOf(param)) {
        const RandomTagDataVO* tag = VSShopController::GetRandomTagDataVOByID(draw.poolId);
        for (int i = 0; i < draw.count; ++i) {
            const RandomStuffDataVO* row = EnhanceUtility::DrawAnother(tag, offered, offers);
            if (!row) row = VSShopController::GetRandomStuffDataByRandomTagDataVO(tag, offered);
            Enhancement offer = row ? EnhanceUtility::CreateFromRow(*row) : nullptr;
            if (offer && ticket.Reserve(row->id, &offered)) offers.push_back(std::move(offer));
        }
    }
    ticket.Commit();
    return offers;
}

// Selects the reward that the run has stored as pending. It is removed when another reward is taken. If the player replaces a prop instead,
// the pending reward stays. It is no longer pending then, because otherwise the next boss reward would remove it.
void UI_Win_BossRewardChoice::OnCardsDealt() {
    pending_ = std::exchange(VSBattleManager::CurrentSession()->Data->bossRewardTemplate, nullptr);
    if (!pending_) return;
    const auto same = std::ranges::find(Offers(), pending_->enhanceTemplateID, &BaseEnhanceTemplate::enhanceTemplateID);
    if (same != Offers().end()) Select(static_cast<int>(same - Offers().begin()));
}

void UI_Win_BossRewardChoice::Grant(const Enhancement& offer) {
    const Enhancement pending = std::exchange(pending_, nullptr);
    if (std::ranges::count(HeroEnhancements()->EnhanceList(), pending) > 0) {
        RandomPoolManager::Instance()->ReturnConsume(pending->fromRandomStuffDataID);
        HeroEnhancements()->RemoveEnhance(pending.get());
    }
    RewardWindow::Grant(offer);
}

// ---- Prop for the special attack

void UI_Win_ActivePropReplaceAgentSkill::Grant(const Enhancement& offer) {
    const Ref<HAtkManager> slot = RoleAssetManager::Hero()->hAtkManager;
    if (auto* special = slot ? dynamic_cast<HAtkSkill_ReleaseActiveProp*>(slot->hAtkBase.get()) : nullptr) {
        special->SetActivePropEnhance(offer);
        BindSpecialAttackButton(*special);
    } else {
        RandomPoolManager::Instance()->ReturnConsume(offer->fromRandomStuffDataID);
    }
    Shop()->NormalizeCurrentShopOffersByOwnershipLimit();
}

}  // namespace tallivar
