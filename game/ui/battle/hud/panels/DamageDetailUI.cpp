/*
 * Reads the run's damage records at intervals, sorts them by the damage that will be displayed and
 * writes them into pooled rows, whose bars are relative to the largest entry. The buttons choose
 * between the run's two sets of records and between the open and the collapsed page. A change of
 * mode and the start of a wave both go through ResetUI, which empties the list and makes the next
 * frame rebuild it.
 */
#include "game/ui/battle/hud/panels/DamageDetailUI.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSDamageDetailManager.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

namespace {

// Limits the regular rebuilding to 20 times per second, even if refreshInterval is 0.
constexpr float shortestDamageRefresh = 0.05f;

// Damage with an id but no enhancement was caused by the special attack.
AssetRef<Sprite> IconOf(const DamageDetail& detail) {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    AssetRef<Sprite> own;
    if (detail.fromEnhanceVo) {
        own = SpriteManager::Instance()->GetSprite(detail.fromEnhanceVo->icon);
    } else if (detail.damageDetailID >= 0 && hero && hero->hAtkManager && hero->hAtkManager->hAtkBase) {
        own = hero->hAtkManager->hAtkBase->Icon();
    }
    // The default also serves damage with neither an enhancement nor an id, and a special attack
    // that is no longer there.
    return own ? own : TallivarGameConfigSetting::instance()->defaultDamageDetailUI;
}

// NaN and negative damage become 0 and infinity becomes the largest float, so that sorting has a
// consistent order and the division for the bar stays finite.
float ShownDamage(float damage) { return std::isnan(damage) ? 0 : Round(Clamp(damage, 0.f, std::numeric_limits<float>::max())); }

}  // namespace

void DamageDetailComponent::Describe(Fields<DamageDetailComponent>& f) {
    f("icon", &DamageDetailComponent::icon);
    f("imageValue", &DamageDetailComponent::imageValue);
    f("txtValue", &DamageDetailComponent::txtValue);
}
REGISTER(DamageDetailComponent);

void DamageDetailComponent::SetNameAndValue(const DamageDetail& detail, float topDamage) {
    icon->SetSprite(IconOf(detail));
    SetText(txtValue, "{0:0}", ShownDamage(detail.damage));
    // Both values are rounded as in the text: 50 against a top of 200 fills a quarter. A top that
    // rounds to 0 leaves the bar empty instead of dividing 0 by 0.
    imageValue->SetFill(ShownDamage(topDamage) > 0 ? ShownDamage(detail.damage) / ShownDamage(topDamage) : 0);
}

void DamageDetailUI::Describe(Fields<DamageDetailUI>& f) {
    f("rowPrefab", &DamageDetailUI::rowPrefab);
    f("refreshInterval", &DamageDetailUI::refreshInterval);
    f("toggleTotal", &DamageDetailUI::toggleTotal);
    f("toggleRound", &DamageDetailUI::toggleRound);
    f("openButton", &DamageDetailUI::openButton);
    f("closeButton", &DamageDetailUI::closeButton);
    f("imageSelectedTotal", &DamageDetailUI::imageSelectedTotal);
    f("imageSelectRound", &DamageDetailUI::imageSelectRound);
    f("pages", &DamageDetailUI::pages);
}
REGISTER(DamageDetailUI);

void DamageDetailUI::OnCreated() {
    toggleTotal->clicked.Add(this, [this] { SetCurrentMode(true); });
    toggleRound->clicked.Add(this, [this] { SetCurrentMode(false); });
    openButton->clicked.Add(this, [this] { SetOpen(true); });
    closeButton->clicked.Add(this, [this] { SetOpen(false); });
}

void DamageDetailUI::Init() {
    if (BattleSession* run = VSBattleManager::CurrentSession()) waveStart_ = run->Wave->onWaveStart.Add([this] { ResetUI(); });
    SetCurrentMode(false);
    SetOpen(true);
}

void DamageDetailUI::ResetUI() {
    rows_.ReturnAll();
    // This time has already passed, so the next OnFrame rebuilds the list without waiting for the
    // interval.
    nextRefreshTime_ = 0;
}

void DamageDetailUI::SetCurrentMode(bool totalSelected) {
    isTotal_ = totalSelected;
    imageSelectedTotal->SetActive(totalSelected);
    imageSelectRound->SetActive(!totalSelected);
    ResetUI();
}

void DamageDetailUI::SetOpen(bool open) { pages->SetSelectedIndex(open ? 0 : 1); }

void DamageDetailUI::OnFrame() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    // Unscaled time keeps the list up to date while the game's time is slowed or stopped.
    if (!run || Time::UnscaledNow() < nextRefreshTime_) return;
    nextRefreshTime_ = Time::UnscaledNow() + std::max(refreshInterval, shortestDamageRefresh);

    // The pointers lead into the run's records and are used only within this call, so they are
    // collected anew each time.
    sorted_.clear();
    for (const auto& [key, detail] : isTotal_ ? run->DamageDetail->detailDic : run->DamageDetail->roundDetialDic)
        sorted_.push_back(&detail);
    // Rows that are already visible stay when there are no records. Emptying the list is the task
    // of ResetUI.
    if (sorted_.empty()) return;
    std::ranges::sort(sorted_, std::greater(), [](const DamageDetail* detail) { return ShownDamage(detail->damage); });

    rows_.Resize(rowPrefab, static_cast<int>(sorted_.size()));
    for (size_t i = 0; i < sorted_.size(); ++i) rows_.Taken()[i]->SetNameAndValue(*sorted_[i], sorted_[0]->damage);
}

}  // namespace tallivar
