/*
 * Runs the achievements window: it turns the selected tag into a sorted list of views, fills the
 * cells, tabs and detail panel, and claims rewards. OnShowing collects the tags before it calls
 * Refresh, since Refresh filters by the selected tag. Clicks arrive as events, keys and gamepad
 * through the focus overrides, and both end in Select and Claim. The selection is kept as an id
 * and not as an index, so it survives the new order that a progress event may bring.
 */
#include "game/ui/hub/achievements/UI_Win_Achievement.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/Lists.h"
#include "game/common/Numbers.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/progress/TokenManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/achievements/AchievementWidgets.h"
#include "game/ui/hub/purse/ComTopBar.h"

namespace tallivar {

void KeshAchievementParam::Describe(Fields<KeshAchievementParam>& f) {
    f.Base<KeshWindowParam>();
    f("comTopBar", &KeshAchievementParam::comTopBar);
    f("CtrlSelected", &KeshAchievementParam::CtrlSelected);
    f("listAchievementContentGO", &KeshAchievementParam::listAchievementContentGO);
    f("listAchievementTagFilterContentGO", &KeshAchievementParam::listAchievementTagFilterContentGO);
    f("comSelectedAchievement", &KeshAchievementParam::comSelectedAchievement);
    f("btnClose", &KeshAchievementParam::btnClose);
}
REGISTER(KeshAchievementParam);

std::shared_ptr<UI_Win_Achievement> UI_Win_Achievement::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_Achievement>("UI_Win_Achievement");
}
REGISTER_SCREEN(UI_Win_Achievement);

void UI_Win_Achievement::OnInitialize() {
    Bind(Parts().btnClose, [this] { CloseSelf(); });
    Parts().listAchievementContentGO->BindRenderer(this, &UI_Win_Achievement::RenderCell);

    EventCenter& events = *Visitor::EventCenter();
    for (const auto& key : {ACHIEVEMENT_PROGRESS, ACHIEVEMENT_COMPLETED, ACHIEVEMENT_CLAIMED}) {
        events.AddListener(key, this, [this] {
            // A closed window skips the update, because OnShowing refreshes everything anyway.
            if (IsOpen()) Refresh();
        });
    }
    events.AddListener(ON_CLICK_COMACHIEVEMENT, this, [this](ComAchievement* cell) { Select(cell->face->AchievementID()); });
    events.AddListener(ON_CLICK_ACHIEVEMENT_REWARD, this, &UI_Win_Achievement::Claim);
}

void UI_Win_Achievement::OnShowing(const UIParam&) {
    Parts().comTopBar->InitTopBar(
        {{StuffType::Token, static_cast<int>(TokenType::Coin)}, {StuffType::Token, static_cast<int>(TokenType::Gem)}});
    CollectTags();
    Refresh();
}

// ---- Updating the display

// The tags are sorted by name, so the order may change with the language.
void UI_Win_Achievement::CollectTags() {
    tags_.clear();
    for (const AchievementDefinition* definition : AchievementManager::Instance()->Definitions()) {
        for (const AchievementTag tag : definition->TagFromCfg()) AddCE(tags_, tag);
    }
    std::ranges::stable_sort(tags_, {}, [](AchievementTag tag) { return EnumText(tag); });
    // A tag chosen earlier is kept when the window shows again. The first tag becomes the choice
    // only while there is none.
    if (!selectedTag_ && !tags_.empty()) selectedTag_ = tags_.front();
}

void UI_Win_Achievement::Refresh() {
    AchievementViewFilter filter;
    if (selectedTag_) filter.anyTag = {*selectedTag_};
    views_ = FillAchievementViews(filter, AchievementSortBy::IdAsc);
    // Tuples compare from left to right and false sorts before true, so claimable entries lead.
    // The negated ratio puts fuller bars first: 0.8 becomes -0.8, which is less than -0.3. The
    // sort is stable, so entries that tie stay in order of their ids.
    std::ranges::stable_sort(views_, {},
                             [](const AchievementShowData& view) { return std::tuple(!view.IsClaimable(), view.state, -view.ratio); });

    // views_ must be complete by now, as RenderCell reads it by index.
    RefillList(*Parts().listAchievementContentGO, static_cast<int>(views_.size()));
    RefreshTabs();
    RefreshDetail();
}

void UI_Win_Achievement::RefreshTabs() {
    Parts().listAchievementTagFilterContentGO->Rebuild(static_cast<int>(tags_.size()), [this](int index, SceneObject& item) {
        const AchievementTag tag = tags_[index];
        auto& tab = item.Need<ComTagButton>();
        // The requested state is ignored, so a click on the current tab can't deselect it:
        // SelectTag returns at once for the same tag. Another tag leads back here through Refresh,
        // which binds the tabs again.
        tab.Bind(EnumText(tag), tag == selectedTag_, [this, tag](bool) { SelectTag(tag); });
        // One entry is enough to decide on the dot. Those in progress are left out, as they have
        // no reward to claim yet.
        tab.imageRedDot->SetActive(!BuildShortTargets(1, {.inProgress = false, .anyTag = {tag}}).empty());
    });
}

void UI_Win_Achievement::RefreshDetail() const {
    const AchievementDefinition* definition = AchievementManager::Instance()->GetDefinition(selectedId_);
    // An id without a definition selects page 0. The details are built afresh and not taken from
    // views_, so they don't depend on the filter.
    Parts().CtrlSelected->SetSelectedIndex(definition != nullptr);
    if (definition) Parts().comSelectedAchievement->Show(AchievementShowData::From(*definition));
}

void UI_Win_Achievement::RenderCell(UIComponent& item, int index) {
    auto& cell = item.Need<ComAchievement>();
    cell.face->Show(views_[index]);
    cell.CtrlSelected->SetSelectedIndex(views_[index].def->id == selectedId_);
    UIRewardFocusUtility::PrepareRewardSelectable(&cell);
}

// ---- Selecting and claiming

void UI_Win_Achievement::SelectTag(AchievementTag tag) {
    // The exchange stores the new tag and returns the previous one. The same tag ends here, and
    // keeps the selection and the scroll position.
    if (std::exchange(selectedTag_, tag) == tag) return;
    selectedId_ = -1;
    ClearOwnFocus();
    Refresh();
    // Called for its scrolling to the top; the returned element isn't needed.
    RevealCell(0);
}

void UI_Win_Achievement::Select(int id) {
    entersAtTop_ = false;
    selectedId_ = id;
    UIVirtualList& list = *Parts().listAchievementContentGO;
    // Redraws the active cells, so that the mark moves from the old selection to the new one.
    // RenderCell compares the ids again for cells that are drawn later.
    for (int index = list.ActiveRange().first; index <= list.ActiveRange().last; ++index) list.RefreshItem(index);
    RefreshDetail();
}

void UI_Win_Achievement::Claim(int id) {
    if (!IsInCharge()) return;
    if (!AchievementManager::Instance()->TryClaim(id)) {
        PlaySound("UIRefuse");
        return;
    }
    // Set only after a successful claim. A refused one leaves the focus and the selection as they
    // are.
    entersAtTop_ = true;
    ClearOwnFocus();
}

// ---- Keys and gamepad

bool UI_Win_Achievement::TryHandleTab(int step) {
    if (!IsOpen() || tags_.empty()) return false;
    // LoopIndex brings the sum back into range: with 4 tags, a step of 1 from index 3 gives 4,
    // which becomes 0. The check for empty tags above keeps the size from being zero.
    const auto current = static_cast<int>(std::ranges::find(tags_, selectedTag_) - tags_.begin());
    SelectTag(tags_[LoopIndex(current + step, static_cast<int>(tags_.size()))]);
    PlaySound("UITab");
    Focus(Entry());
    return true;
}

// Gives -1 for null and for elements without a ComAchievement, which IsOnPage takes as outside the
// list.
int UI_Win_Achievement::IndexOfCell(const Selectable* element) const {
    return element && element->Get<ComAchievement>() ? Parts().listAchievementContentGO->TryGetActiveItemIndex(element) : -1;
}

Selectable* UI_Win_Achievement::RevealCell(int index) const {
    auto* cell = RevealEntryAs<ComAchievement>(*Parts().listAchievementContentGO, index);
    return cell ? cell->GetPrimarySelectable() : nullptr;
}

Selectable* UI_Win_Achievement::Entry() const {
    const auto selected = std::ranges::find(views_, selectedId_, [](const AchievementShowData& view) { return view.def->id; });
    // A selection that isn't among the current views falls back to the first cell.
    return RevealCell(entersAtTop_ || selected == views_.end() ? 0 : static_cast<int>(selected - views_.begin()));
}

Selectable* UI_Win_Achievement::Neighbour(const Selectable& from, Vec2 direction) const {
    // A step of -1 from the first cell gives index -1, for which RevealEntry returns null, so the
    // column doesn't wrap around. The same holds past the last cell.
    return RevealCell(IndexOfCell(&from) + StepAlongColumn(direction));
}

void UI_Win_Achievement::OnFocused(Selectable& element) { Select(element.Need<ComAchievement>().face->AchievementID()); }

void UI_Win_Achievement::OnConfirm(Selectable& focus) {
    // Selecting must come first: it stores the id that Claim uses, and it clears entersAtTop_,
    // which a successful claim then sets.
    OnFocused(focus);
    Claim(selectedId_);
}

}  // namespace tallivar
