#include "game/ui/focus/pages/FocusPage.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/controls/Selectable.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/SelectableProviders.h"

namespace tallivar {

Selectable* FocusExits::Towards(Vec2 direction) const {
    if (std::abs(direction.x) >= std::abs(direction.y)) return direction.x > 0 ? right : left;
    return direction.y > 0 ? up : down;
}

void FocusPage::Add(Selectable* element, FocusExits exits) {
    if (IsSelectableUsable(element)) elements_.emplace_back(element, exits);
}

void FocusPage::AddRow(std::span<Selectable* const> row, FocusExits exits) {
    for (size_t i = 0; i < row.size(); ++i) {
        Add(row[i], {exits.up, exits.down, i > 0 ? row[i - 1] : exits.left, i + 1 < row.size() ? row[i + 1] : exits.right});
    }
}

void FocusPage::AddColumn(std::span<Selectable* const> column, FocusExits exits) {
    for (size_t i = 0; i < column.size(); ++i) {
        Add(column[i], {i > 0 ? column[i - 1] : exits.up, i + 1 < column.size() ? column[i + 1] : exits.down, exits.left, exits.right});
    }
}

void FocusPage::AddGrid(std::span<Selectable* const> elements, int columns, FocusExits exits) {
    const int count = static_cast<int>(elements.size());
    for (int i = 0; i < count; ++i) {
        const bool isLastLine = i / columns == (count - 1) / columns;
        Add(elements[i], {.up = i < columns ? exits.up : elements[i - columns],
                          .down = isLastLine ? exits.down : elements[std::min(i + columns, count - 1)],
                          .left = i % columns == 0 ? exits.left : elements[i - 1],
                          .right = i % columns == columns - 1 || i == count - 1 ? exits.right : elements[i + 1]});
    }
}

const FocusExits* FocusPage::ExitsOf(const Selectable* element) const {
    const auto found = std::ranges::find_if(elements_, [&](const auto& listed) { return listed.first == element; });
    return found == elements_.end() ? nullptr : &found->second;
}

void FocusPage::MoveFocus(Vec2 direction) const {
    const FocusExits* exits = ExitsOf(SelectFormsManager::CurrentSelect());
    MoveFocusTo(exits ? exits->Towards(direction) : entry, direction);
}

bool MoveFocusTo(Selectable* element, Vec2 direction) {
    if (!IsSelectableUsable(element)) return false;
    const Ref<Selectable> target = element;
    SelectFormsManager::CurrentSelectMoveChange(*target, direction);
    if (target) target->Select();
    return true;
}

Selectable* FirstUsable(std::initializer_list<Selectable*> elements) {
    const auto found = std::ranges::find_if(elements, IsSelectableUsable);
    return found == elements.end() ? nullptr : *found;
}

}  // namespace tallivar
