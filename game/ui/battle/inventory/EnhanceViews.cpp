/*
 * Fills the parts of the inventory from an EnhanceManager: the slot buttons, the pages for
 * everything that isn't a module, and the panel that describes one enhancement. Each Refresh gives
 * its buttons an onClick that holds the enhancement and passes it to the info view. The pages work
 * on their own filtered copy of the list, which EnhanceAdd and EnhanceRemove change until the next
 * Refresh replaces it. CustomScroll reports page changes and drags, which update the dots, and the
 * start of a drag also clears the info and the marker.
 */
#include "game/ui/battle/inventory/EnhanceViews.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/battle/inventory/SelectButtons.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/motion/CustomScroll.h"

namespace tallivar {

// ---- Information

void EnhanceInfoView::Describe(Fields<EnhanceInfoView>& f) {
    f("enhanceInfoIcon", &EnhanceInfoView::enhanceInfoIcon);
    f("local_Name", &EnhanceInfoView::local_Name);
    f("local_Info", &EnhanceInfoView::local_Info);
    f("local_Empty", &EnhanceInfoView::local_Empty);
}
REGISTER(EnhanceInfoView);

void EnhanceInfoView::ShowEnhanceInfo(const BaseEnhanceTemplate* enhance) {
    // The three arguments select the other overload, which hides the icon, empties both texts and
    // turns on the placeholder.
    if (!enhance) return ShowEnhanceInfo(nullptr, "", "");
    ShowEnhanceInfo(enhance->EnhanceIcon(), enhance->Define()->nameID, enhance->Define()->describe1ID);
    // Overwrites the plain text of describe1ID with the one built for this enhancement. The call
    // before it is still needed for the icon, the name and the state of the placeholder.
    SetText(local_Info, DescribeEnhancement(*enhance));
}

void EnhanceInfoView::ShowEnhanceInfo(AssetRef<Sprite> icon, std::string_view nameKey, std::string_view infoKey) {
    // Has to test the icon before the next line moves it away.
    enhanceInfoIcon->SetEnabled(static_cast<bool>(icon));
    enhanceInfoIcon->SetSprite(std::move(icon));
    SetText(local_Name, nameKey.empty() ? "" : ToLocalizeStr(nameKey));
    SetText(local_Info, infoKey.empty() ? "" : ToLocalizeStr(infoKey));
    local_Empty->SetActive(infoKey.empty());
}

// ---- Slot types

REGISTER(SeriesEnhanceView);

void SeriesEnhanceView::Refresh(const EnhanceManager& enhancements, EnhanceInfoView& infoView) {
    for (SeriesEnhanceButton* button : GetObject().AllInChildren<SeriesEnhanceButton>(Inactive::Too)) {
        const bool isModuleSlot = button->enhanceSlotType == EnhanceSlotType::module;
        // With several modules the last one counts: for a list of A and B, the slot shows B. Slots
        // of other types get null here and are cleared below.
        const std::shared_ptr<BaseEnhanceTemplate> held =
            isModuleSlot && !enhancements.ModuleList().empty() ? enhancements.ModuleList().back() : nullptr;
        if (held)
            button->EnableEnhance(held->EnhanceIcon(), held->CurrentEnhanceLevel());
        else
            button->DisableEnhance();
        // The shared pointer in the action keeps the enhancement alive until the next Refresh
        // assigns a new action.
        button->onClick = [info = Ref(infoView), held] { info->ShowEnhanceInfo(held.get()); };
        // Must come after onClick is set, because this click is what fills the info view and moves
        // the marker to the slot.
        if (isModuleSlot) button->ClickButton();
    }
}

// ---- Pages

void ExtraEnhanceView::Describe(Fields<ExtraEnhanceView>& f) {
    f("pages", &ExtraEnhanceView::pages);
    f("dots", &ExtraEnhanceView::dots);
    f("defaultColor", &ExtraEnhanceView::defaultColor);
    f("selectColor", &ExtraEnhanceView::selectColor);
}
REGISTER(ExtraEnhanceView);

void ExtraEnhanceView::OnCreated() {
    CustomScroll& scroll = Need<CustomScroll>();
    scroll.onCurrentIndexChange.Add(this, &ExtraEnhanceView::ShowDots);
    scroll.onBeginDrag.Add(this, &ExtraEnhanceView::BeginDrag);
    scroll.onEndDrag.Add(this, &ExtraEnhanceView::EndDrag);
}

void ExtraEnhanceView::Refresh(const EnhanceManager& enhancements, EnhanceInfoView& infoView) {
    infoView_ = infoView;
    extras_ = enhancements.EnhanceList();
    // Filters the copy, so the manager's own list stays as it is and the order of the rest is
    // kept.
    std::erase_if(extras_, [](const Enhancement& owned) { return owned->IsModule(); });
    Rebuild();
}

void ExtraEnhanceView::EnhanceAdd(const Enhancement& enhance) {
    if (enhance->IsModule()) return;
    extras_.push_back(enhance);
    Rebuild();
}

void ExtraEnhanceView::EnhanceRemove(const Enhancement& enhance) {
    // Compares pointers, so it needs the same object that was added. A module isn't in the list,
    // so nothing is rebuilt for it.
    if (std::erase(extras_, enhance) > 0) Rebuild();
}

int ExtraEnhanceView::PageNum() const { return static_cast<int>(pages->Items().size()); }

std::vector<ExtraEnhanceButton*> ExtraEnhanceView::ButtonsOf(int page) const {
    const SceneObject* object = pages->GetItemGO(page);
    return object ? object->AllInChildren<ExtraEnhanceButton>(Inactive::Too) : std::vector<ExtraEnhanceButton*>();
}

// Creates as many pages as necessary, but at least one.
void ExtraEnhanceView::Rebuild() {
    // Counts the buttons in the prefab, because the number of pages must be known before any page
    // exists.
    const size_t perPage = pages->listItemPrefab->AllInChildren<ExtraEnhanceButton>(Inactive::Too).size();
    // Rounds up: 13 extras at 6 per page give (13 + 5) / 6 = 3 pages. Without extras the division
    // gives 0, which is raised to 1.
    const int pageCount = std::max(static_cast<int>((extras_.size() + perPage - 1) / perPage), 1);
    pages->Rebuild(pageCount);

    // Runs on across the pages. Once the extras are used up, the remaining buttons get no icon and
    // level 0, and a click on them shows the placeholder.
    size_t next = 0;
    for (int page = 0; page < pageCount; ++page) {
        for (ExtraEnhanceButton* button : ButtonsOf(page)) {
            const Enhancement shown = next < extras_.size() ? extras_[next++] : nullptr;
            button->InitIcon(shown ? shown->EnhanceIcon() : nullptr);
            button->InitLv(shown ? shown->CurrentEnhanceLevel() : 0);
            button->onClick = [info = infoView_, shown] { info->ShowEnhanceInfo(shown.get()); };
        }
    }

    CustomScroll& scroll = Need<CustomScroll>();
    scroll.pageNum = pageCount;
    if (scroll.CurrentIndex() != 0) scroll.JumpPage(0);
    // Called directly, because without a jump to another page there is no index change that would
    // colour the new dots.
    ShowDots();
}

void ExtraEnhanceView::ShowDots() {
    const int current = Need<CustomScroll>().CurrentIndex();
    // A single page gets no dots at all.
    dots->Rebuild(PageNum() > 1 ? PageNum() : 0,
                  [&](int page, SceneObject& dot) { dot.Need<Picture>().SetColour(page == current ? selectColor : defaultColor); });
}

void ExtraEnhanceView::BeginDrag(int page) {
    // There is no info view before the first Refresh.
    if (infoView_) infoView_->ShowEnhanceInfo(nullptr);
    for (ExtraEnhanceButton* button : ButtonsOf(page)) {
        button->DisSelect();
        // Keeps the drag from also counting as a click on a button of this page. EndDrag turns the
        // buttons on again.
        button->But().SetInteractable(false);
    }
}

void ExtraEnhanceView::EndDrag(int page) {
    for (ExtraEnhanceButton* button : ButtonsOf(page)) button->But().SetInteractable(true);
    ShowDots();
}

}  // namespace tallivar
