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
class SceneObject;
class Selectable;
class UIComponent;
class UIListComponent;
class UIVirtualList;

// The position of the focus on a tab. It stays valid after a refresh, which may assign list items to other entries.
struct HandbookPlace {
    enum class Kind { None, Tile, Skill, Tag, Action };
    bool IsEntry() const { return kind == Kind::Tile || kind == Kind::Skill; }

    Kind kind = Kind::None;
    int index = 0;  // the index of the tag if `kind` is Tag, otherwise of the entry
    int skillIndex = 0;
};

// Base of the handbook's tabs. Each has a list of entries, a filter of tags, and rules for moving the focus.
class HandbookTab : public Component {
public:
    static void Describe(Fields<HandbookTab>& f);

    Ref<UIVirtualList> listGrid;
    Ref<SceneObject> nothingHere;        // shown if no entry matches
    Ref<UIListComponent> listTagFilter;  // optional
    Ref<ComHandbookSelected> comSelected;
    std::string allOffLoc;  // the text of the button that clears all tags

    virtual HandbookType Type() const = 0;

    // Reads and shows the entries that match the keyword and the selected tags.
    void Refresh(const std::string& keyword);
    void ClearSelection() { selectedId_ = selectedSkillId_ = -1; }
    void Select(int id, int skillId = -1);
    Event<> onTagsChanged, onSelected;

    // Moving the focus. `Reveal` scrolls a position into view and returns its element, or null if the position doesn't exist
    virtual HandbookPlace PlaceOf(const Selectable* element) const;
    virtual Selectable* Reveal(HandbookPlace place) const;
    virtual HandbookPlace Neighbour(HandbookPlace from, Vec2 direction) const = 0;
    virtual HandbookPlace EntryPlace() const;
    // Selects the entry at this position, if there is one.
    void SelectAt(HandbookPlace place);

protected:
    virtual void RenderTile(UIComponent& item, int index) = 0;
    // Called after the entries have been read and before they are shown.
    virtual void OnQueried() {}

    int Count() const { return static_cast<int>(entries_.size()); }
    int SelectedIndex() const;       // -1 if the selected entry isn't in the list
    int SelectedSkillIndex() const;  // -1 if no special attack in the list is selected

    std::vector<HandbookEntry> entries_;
    int selectedId_ = -1, selectedSkillId_ = -1;

private:
    void RefreshTags();
    void ShowSelection() const;

    std::set<std::string> selectedTags_;  // text ids
};

// Shows the heroes in a column, with their special attacks to the right.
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

// Shows the modules in a grid, with the tags to the right.
class HandbookEnhanceTab final : public HandbookTab {
public:
    HandbookType Type() const override { return HandbookType::Enhance; }

    HandbookPlace Neighbour(HandbookPlace from, Vec2 direction) const override;

private:
    void RenderTile(UIComponent& item, int index) override;
    HandbookPlace NeighbourInGrid(int index, int right, int down) const;
};

}  // namespace tallivar
