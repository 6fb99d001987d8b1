#pragma once

#include <span>
#include <utility>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// Where the four directions lead from one element; null where they lead nowhere.
struct FocusExits {
    // A diagonal counts as sideways.
    Selectable* Towards(Vec2 direction) const;

    Selectable *up = nullptr, *down = nullptr, *left = nullptr, *right = nullptr;
};

// The elements that the focus can be on at the moment, each with its exits, and where it comes in.
class FocusPage {
public:
    // Elements that can't be used are left out
    void Add(Selectable* element, FocusExits exits);
    // They lead to each other sideways. `exits.left` and `exits.right` hold for the two ends.
    void AddRow(std::span<Selectable* const> row, FocusExits exits);
    // The same from top to bottom.
    void AddColumn(std::span<Selectable* const> column, FocusExits exits);
    // Null for an element that isn't on the page.
    const FocusExits* ExitsOf(const Selectable* element) const;

    Selectable* entry = nullptr;

private:
    std::vector<std::pair<Selectable*, FocusExits>> elements_;
};

// Gives an element the focus and selects it, after a move in that direction if there was one. False if it can't be used.
bool MoveFocusTo(Selectable* element, Vec2 direction = {});

// Null if none can be used.
Selectable* FirstUsable(std::initializer_list<Selectable*> elements);

}  // namespace tallivar
