/*
 * Sorts and draws the column of heroes and works out where the focus goes on this tab. Each query
 * passes through OnQueried before the tiles are drawn, so the selection is settled by then. For
 * navigation, PlaceOf turns an element into a place, Neighbour derives the next place from it, and
 * Reveal turns that place back into an element. Neighbour may name a special attack that can't be
 * focused, in which case Reveal falls back to the hero's icon.
 */
#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Selectable.h"
#include "game/meta/collection/handbook/HandbookEntry.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/handbook/HandbookTab.h"
#include "game/ui/hub/handbook/HandbookWidgets.h"

namespace tallivar {

REGISTER(HandbookAgentTab);

// Sorts the heroes by id. If the selected hero isn't in the results, the first one is selected.
void HandbookAgentTab::OnQueried() {
    std::ranges::stable_sort(entries_, {}, &HandbookEntry::Id);
    // An absent selection stays absent, and a hero that is still listed keeps its selected special
    // attack.
    if (selectedId_ < 0 || SelectedIndex() >= 0) return;
    // This also drops the special attack, whose id belonged to the hero that is gone. With no
    // results, nothing remains selected.
    ClearSelection();
    if (Count() > 0) selectedId_ = entries_.front().Id;
}

void HandbookAgentTab::RenderTile(UIComponent& item, int index) {
    item.Need<ComHandbookAgentTile>().Bind(entries_[index], selectedId_, selectedSkillId_);
}

// The special attacks of a hero who isn't purchased can't be focused. The index must not be
// negative, because only the upper end is checked.
bool HandbookAgentTab::CanFocusSkill(int index, int skillIndex) const {
    return entries_[index].IsPurchased && skillIndex < std::ssize(entries_[index].Children);
}

HandbookPlace HandbookAgentTab::PlaceOf(const Selectable* element) const {
    const HandbookPlace place = HandbookTab::PlaceOf(element);
    if (place.kind != HandbookPlace::Kind::Tile) return place;
    // The base class has just found this index among the active items, so the item exists here.
    const UIListComponent& skills = *listGrid->TryGetActiveItem(place.index)->Need<ComHandbookAgentTile>().listSkills;
    for (int skillIndex = 0; skills.GetItemGO(skillIndex); ++skillIndex) {
        if (skills.GetItemGO(skillIndex) == &element->GetObject()) return {HandbookPlace::Kind::Skill, place.index, skillIndex};
    }
    return place;
}

Selectable* HandbookAgentTab::Reveal(HandbookPlace place) const {
    if (place.kind != HandbookPlace::Kind::Skill) return HandbookTab::Reveal(place);
    const auto* tile = RevealEntryAs<ComHandbookAgentTile>(*listGrid, place.index);
    if (!tile) return nullptr;
    if (!CanFocusSkill(place.index, place.skillIndex)) return tile->icon->GetPrimarySelectable();
    return tile->listSkills->GetItemGO(place.skillIndex)->Get<Selectable>();
}

HandbookPlace HandbookAgentTab::EntryPlace() const {
    if (SelectedSkillIndex() < 0) return HandbookTab::EntryPlace();
    return {HandbookPlace::Kind::Skill, SelectedIndex(), SelectedSkillIndex()};
}

HandbookPlace HandbookAgentTab::Neighbour(HandbookPlace from, Vec2 direction) const {
    using Kind = HandbookPlace::Kind;
    const bool isSideways = std::abs(direction.x) > std::abs(direction.y);
    if (from.kind == Kind::Tag) return EntryPlace();
    // Up or left returns to the entries. Other directions give an empty place.
    if (from.kind == Kind::Action) return direction.y > 0 || (isSideways && direction.x < 0) ? EntryPlace() : HandbookPlace();

    if (isSideways) {
        // Left skips the other special attacks: from the third one, the focus goes straight to the
        // hero.
        if (direction.x < 0) return {Kind::Tile, from.index};
        const int next = from.kind == Kind::Skill ? from.skillIndex + 1 : 0;
        return CanFocusSkill(from.index, next) ? HandbookPlace{Kind::Skill, from.index, next} : HandbookPlace();
    }
    const int index = from.index + (direction.y > 0 ? -1 : 1);
    if (index < 0) return {};
    if (index >= Count()) return {Kind::Action};
    // The column is kept where possible. Moving down from skill index 2 to a hero with one special
    // attack gives skill index 0.
    return {from.kind, index, CanFocusSkill(index, from.skillIndex) ? from.skillIndex : 0};
}

}  // namespace tallivar
