/*
 * Holds what the handbook's tabs share: reading the entries, filling the list and the tag filter,
 * and keeping the selection. Refresh queries the entries, lets the derived tab adjust them, and
 * only then draws the list, the tags and the details. The selection is stored as ids and looked up
 * in the current entries when needed, so it survives a query that reorders them. A click on a tag
 * changes the set of tags and raises onTagsChanged, and the new query is left to whoever calls
 * Refresh.
 */
#include "game/ui/hub/handbook/HandbookTab.h"

#include <algorithm>
#include <tuple>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "game/common/Lists.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/collection/handbook/HandbookManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/handbook/HandbookWidgets.h"

namespace tallivar {
namespace {

// For modules the table of tag positions has priority.
std::vector<std::string> HandbookTagsOf(HandbookType type) {
    std::vector<std::string> tags;
    for (const HandbookVO* page : HandbookCfg::Instance().ConfigList()) {
        for (const std::string& tag : page->tags) {
            if (page->type == type && !tag.empty()) AddCE(tags, tag);
        }
    }
    // Tags of equal rank are ordered by their translated text, and then by id so that equal
    // translations keep a fixed order. Outside the modules the rank is 0 for all tags.
    std::ranges::sort(tags, {}, [type](const std::string& tag) {
        int rank = 0;
        if (type == HandbookType::Enhance) HandbookEnhanceTagSortCfg::Instance().TryGetSortRule(tag, rank);
        return std::tuple(rank, ToLocalizeStr(tag), tag);
    });
    return tags;
}

int IndexOfEntry(const std::vector<HandbookEntry>& entries, int id) {
    const auto found = std::ranges::find(entries, id, &HandbookEntry::Id);
    return found == entries.end() ? -1 : static_cast<int>(found - entries.begin());
}

}  // namespace

void HandbookTab::Describe(Fields<HandbookTab>& f) {
    f("listGrid", &HandbookTab::listGrid);
    f("nothingHere", &HandbookTab::nothingHere);
    f("listTagFilter", &HandbookTab::listTagFilter);
    f("comSelected", &HandbookTab::comSelected);
    f("allOffLoc", &HandbookTab::allOffLoc);
}

// ---- Updating the display

void HandbookTab::Refresh(const std::string& keyword) {
    entries_ = HandbookManager::Instance()->Query(Type(), {.search = keyword, .allTag = selectedTags_});
    // This has to come before the list is filled, because a derived tab may sort the entries or
    // change the selection here.
    OnQueried();
    listGrid->BindRenderer(this, &HandbookTab::RenderTile);
    RefillList(*listGrid, Count());
    nothingHere->SetActive(Count() == 0);
    RefreshTags();
    ShowSelection();
}

void HandbookTab::RefreshTags() {
    if (!listTagFilter) return;
    const std::vector<std::string> tags = HandbookTagsOf(Type());
    // Item 0 clears the filter, so tag items are shifted by one: with 5 tags there are 6 items,
    // and item 3 shows tags[2]. Places of kind Tag use the same numbering.
    listTagFilter->Rebuild(static_cast<int>(tags.size()) + 1, [&](int index, SceneObject& item) {
        auto& button = item.Need<ComTagButton>();
        if (index == 0) {
            return button.Bind(ToLocalizeStr(allOffLoc), selectedTags_.empty(), [this](bool) {
                selectedTags_.clear();
                onTagsChanged.Raise();
            });
        }
        const std::string& tag = tags[index - 1];
        // The handler gets its own copy of the tag, because the list of tags ends with this
        // method.
        button.Bind(ToLocalizeStr(tag), selectedTags_.contains(tag), [this, tag](bool isOn) {
            isOn ? void(selectedTags_.insert(tag)) : void(selectedTags_.erase(tag));
            onTagsChanged.Raise();
        });
    });
}

// ---- Selection

int HandbookTab::SelectedIndex() const { return IndexOfEntry(entries_, selectedId_); }

int HandbookTab::SelectedSkillIndex() const {
    return SelectedIndex() < 0 ? -1 : IndexOfEntry(entries_[SelectedIndex()].Children, selectedSkillId_);
}

void HandbookTab::ShowSelection() const {
    const HandbookEntry* entry = SelectedIndex() < 0 ? nullptr : &entries_[SelectedIndex()];
    // A special attack is found only if its hero is found too, so the entry isn't null when its
    // children are read.
    comSelected->Bind(SelectedSkillIndex() < 0 ? entry : &entry->Children[SelectedSkillIndex()]);
}

void HandbookTab::Select(int id, int skillId) {
    // The old index must be read before the ids change. Afterwards both tiles are redrawn, which
    // moves the highlight from one to the other. Tiles without an active list item are skipped.
    const int before = SelectedIndex();
    selectedId_ = id;
    selectedSkillId_ = skillId;
    for (const int index : {before, SelectedIndex()}) {
        if (listGrid->TryGetActiveItem(index)) listGrid->RefreshItem(index);
    }
    ShowSelection();
    // Selecting a special attack marks nothing as seen, neither it nor its hero.
    if (skillId < 0) HandbookManager::Instance()->MarkSeen(Type(), id);
    onSelected.Raise();
}

// The indices must fit the current entries. A place on a hero passes -1 as the skill id, which
// deselects a special attack.
void HandbookTab::SelectAt(HandbookPlace place) {
    if (!place.IsEntry()) return;
    const HandbookEntry& entry = entries_[place.index];
    Select(entry.Id, place.kind == HandbookPlace::Kind::Skill ? entry.Children[place.skillIndex].Id : -1);
}

// ---- Moving the focus

HandbookPlace HandbookTab::PlaceOf(const Selectable* element) const {
    // This check also matters for the next line: the details may have no usable button, and a null
    // element would then match the action.
    if (!element) return {};
    if (element == comSelected->Action()) return {HandbookPlace::Kind::Action};
    if (const int index = listGrid->TryGetActiveItemIndex(element); index >= 0) return {HandbookPlace::Kind::Tile, index};
    // The loop ends at the first index without an item, and doesn't start on a tab without a
    // filter.
    for (int index = 0; listTagFilter && listTagFilter->GetItemGO(index); ++index) {
        if (listTagFilter->GetItemGO(index) == &element->GetObject()) return {HandbookPlace::Kind::Tag, index};
    }
    return {};
}

// A place of kind None or Skill gives null here. Special attacks are left to the tab that has
// them.
Selectable* HandbookTab::Reveal(HandbookPlace place) const {
    if (place.kind == HandbookPlace::Kind::Action) return comSelected->Action();
    if (place.kind == HandbookPlace::Kind::Tile) {
        const UIComponent* tile = RevealEntry(*listGrid, place.index);
        return tile ? tile->GetObject().InChildren<Selectable>() : nullptr;
    }
    const SceneObject* tag = place.kind == HandbookPlace::Kind::Tag && listTagFilter ? listTagFilter->GetItemGO(place.index) : nullptr;
    if (tag) listTagFilter->EnsureItemVisible(place.index);
    return tag ? tag->Get<Selectable>() : nullptr;
}

// Without a selection, this is the first visible entry that isn't for sale, because the next confirm would buy it. If there is none, it is
// the button that clears the filter.
HandbookPlace HandbookTab::EntryPlace() const {
    if (SelectedIndex() >= 0) return {HandbookPlace::Kind::Tile, SelectedIndex()};
    const int last = listGrid->GetLastVisibleIndex();
    // The search starts at 0 even if the list reports a negative first index. If the last index is
    // negative, the loop is skipped.
    for (int index = std::max(listGrid->GetFirstVisibleIndex(), 0); index <= last; ++index) {
        if (entries_[index].State() != HandbookEntryState::ForSale) return {HandbookPlace::Kind::Tile, index};
    }
    return {HandbookPlace::Kind::Tag, 0};
}

}  // namespace tallivar
