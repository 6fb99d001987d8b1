/*
 * Displays achievements as a face for cells and details, and as two widgets in the square. Faces
 * and cells don't claim or select anything themselves: a click posts an event with the
 * achievement's id or the cell, and a listener acts on it. The widgets in the square refresh when
 * they are enabled and when progress, completion or a claim is announced. The short list there
 * claims directly through AchievementManager.
 */
#include "game/ui/hub/achievements/AchievementWidgets.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/common/text/I18n.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/AchievementViews.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/press/UIComponentEventAdapter.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/square/ComAchievementTarget.h"
#include "game/world/hub/FerryDeparture.h"

namespace tallivar {
namespace {

// Called from OnCreated and not from OnEnabled, where each activation would add the listeners
// again.
template <class Widget>
void RefreshWithAchievements(Widget& widget) {
    for (const auto& key : {ACHIEVEMENT_PROGRESS, ACHIEVEMENT_COMPLETED, ACHIEVEMENT_CLAIMED})
        Visitor::EventCenter()->AddListener(key, &widget, &Widget::Refresh);
}

}  // namespace

void AchievementFace::Describe(Fields<AchievementFace>& f) {
    f("icon", &AchievementFace::icon);
    f("progressBar", &AchievementFace::progressBar);
    f("txtAchiveDes", &AchievementFace::txtAchiveDes);
    f("txtProgress", &AchievementFace::txtProgress);
    f("txtName", &AchievementFace::txtName);
    f("txtUnlockDes", &AchievementFace::txtUnlockDes);
    f("ctrlState", &AchievementFace::ctrlState);
    f("reward", &AchievementFace::reward);
    f("btnReward", &AchievementFace::btnReward);
}
REGISTER(AchievementFace);

void AchievementFace::Show(const AchievementShowData& view) {
    const AchievementDefinition& definition = *view.def;
    achievementId_ = definition.id;
    icon->SetSprite(definition.icon);
    progressBar->SetFill(view.ratio);
    SetText(txtProgress, "{0}/{1}", view.progress, definition.targetValue);
    SetRichText(txtAchiveDes, ToLocalizeStr(definition.CompleteDesc()));
    SetText(txtName, ToLocalizeStr(definition.Title()));
    SetRichText(txtUnlockDes, ToLocalizeStr(definition.UnlockDesc()));
    reward->Show(definition.TryGetPreviewReward());
    // The states count from 1 and the pages from 0: a state of 1 selects page 0, in progress, and
    // 3 selects page 2, claimed.
    ctrlState->SetSelectedIndex(static_cast<int>(view.state) - 1);

    // Show runs again when a cell gets another achievement. Without the removal, one click would
    // then post an event for each achievement shown so far. The id is captured by value, so the
    // click doesn't depend on the view still existing.
    btnReward->clicked.RemoveAllOf(this);
    btnReward->clicked.Add(this, [id = definition.id] { Visitor::EventCenter()->PostEvent(ON_CLICK_ACHIEVEMENT_REWARD, id); });
}

void ComAchievement::Describe(Fields<ComAchievement>& f) {
    f.Base<UIButton>();
    f("face", &ComAchievement::face);
    f("CtrlSelected", &ComAchievement::CtrlSelected);
}
REGISTER(ComAchievement);

// Sends the cell itself, so a listener reads the id from its face.
void ComAchievement::OnClick() { Visitor::EventCenter()->PostEvent(ON_CLICK_COMACHIEVEMENT, this); }

// ---- Widgets in the square

void BtnAchievement::Describe(Fields<BtnAchievement>& f) { f("ctrlRedDot", &BtnAchievement::ctrlRedDot); }
REGISTER(BtnAchievement);

void BtnAchievement::OnCreated() { RefreshWithAchievements(*this); }
// The boolean picks the page: 0 without a reward to claim, 1 with one.
void BtnAchievement::Refresh() { ctrlRedDot->SetSelectedIndex(AchievementManager::Instance()->HasUnReward()); }

void ListAchievementTarget::Describe(Fields<ListAchievementTarget>& f) {
    f("listAchievement", &ListAchievementTarget::listAchievement);
    f("maxShowCount", &ListAchievementTarget::maxShowCount);
    f("requireAnyTags", &ListAchievementTarget::requireAnyTags);
}
REGISTER(ListAchievementTarget);

void ListAchievementTarget::OnCreated() {
    RefreshWithAchievements(*this);
    Visitor::Localization()->AddListener(CHANGED, this, &ListAchievementTarget::Refresh);
}

void ListAchievementTarget::Refresh() {
    // Events also arrive while the list is hidden. They are skipped here, and OnEnabled catches
    // up.
    if (!IsActiveAndEnabled()) return;
    const std::vector<AchievementShowData> targets = BuildShortTargets(maxShowCount, {.anyTag = requireAnyTags});
    listAchievement->Rebuild(static_cast<int>(targets.size()), [&](int index, SceneObject& item) {
        const AchievementShowData& target = targets[index];
        auto& line = item.Need<ComAchievementTarget>();
        line.Refresh(target.def->icon, target.def->CompleteDesc(), target.progress, target.def->targetValue, target.IsClaimable());
        UIComponentEventAdapter::Ensure(&line);
        // An item may come back with another target, so the earlier listener has to go first.
        // Otherwise one click could try to claim two achievements.
        line.onUIBeClick.RemoveAllOf(this);
        line.onUIBeClick.Add(this, [id = target.def->id] {
            // The departure is checked at the click, not when the list is built, so a click during
            // a departure does nothing.
            if (!FerryDeparture::IsInProgress()) AchievementManager::Instance()->TryClaim(id);
        });
    });
}

}  // namespace tallivar
