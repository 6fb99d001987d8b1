#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/config/enums/HubKinds.h"
#include "game/meta/collection/handbook/HandbookEntry.h"

namespace tallivar {

class ComHandbookSelected;
class Selectable;
class UIComponent;
class UIListComponent;
class UIVirtualList;

// Where the focus is on a tab. It outlasts a refresh, which may hand the lists' items to other entries.
struct HandbookPlace {
    enum class Kind { None, Tile, Skill, Tag, Action };

    Kind kind = Kind::None;
    int index = 0;  // of the entry or the tag
    int skillIndex = 0;
};

// One page of the handbook: a list of entries, a filter of tags, and the map that keys and pad follow on it.
class HandbookTab : public Component {
public:
    static void Describe(Fields<HandbookTab>& f);

    Ref<UIVirtualList> listGrid;
    Ref<UIListComponent> listTagFilter;  // may be left out
    Ref<ComHandbookSelected> comSelected;
    std::string allOffLoc;  // the text of the button that clears the tags

    virtual HandbookType Type() const = 0;

    // Queries the entries anew.
    void Refresh(const std::string& keyword);
    void ClearSelection() { selectedId_ = selectedSkillId_ = -1; }
    void Select(int id, int skillId = -1);
    Event<> onTagsChanged;

    // The map. A place that doesn't exist has no element; one that does is scrolled into view
    virtual HandbookPlace PlaceOf(const Selectable* element) const;
    virtual Selectable* Reveal(HandbookPlace place) const;
    virtual HandbookPlace Neighbour(HandbookPlace from, Vec2 direction) const = 0;
    virtual HandbookPlace EntryPlace() const;
    // Selects what lies there. False for a place that is no entry.
    bool SelectAt(HandbookPlace place);

protected:
    virtual void RenderTile(UIComponent& item, int index) = 0;
    // Between the query and the showing.
    virtual void OnQueried() {}

    int Count() const { return static_cast<int>(entries_.size()); }
    int SelectedIndex() const;       // -1 if it isn't listed
    int SelectedSkillIndex() const;  // the same

    std::vector<HandbookEntry> entries_;
    int selectedId_ = -1, selectedSkillId_ = -1;

private:
    void RefreshTags();
    void ShowSelection() const;

    std::set<std::string> selectedTags_;  // text ids
};

// The heroes, one below the other, each with its special attacks to the right.
class HandbookAgentTab final : public HandbookTab {
public:
    HandbookType Type() const override { return HandbookType::Agent; }

    HandbookPlace PlaceOf(const Selectable* element) const override;
    Selectable* Reveal(HandbookPlace place) const override;
    HandbookPlace Neighbour(HandbookPlace from, Vec2 direction) const override;
    HandbookPlace EntryPlace() const override;

private:
    void RenderTile(UIComponent& item, int index) override;
    void OnQueried() override;
    bool CanFocusSkill(int index, int skillIndex) const;
};

// The modules in a grid, with the tags to its right.
class HandbookEnhanceTab final : public HandbookTab {
public:
    HandbookType Type() const override { return HandbookType::Enhance; }

    HandbookPlace Neighbour(HandbookPlace from, Vec2 direction) const override;

private:
    void RenderTile(UIComponent& item, int index) override;
    HandbookPlace NeighbourInGrid(int index, int right, int down) const;
};

}  // namespace tallivar
