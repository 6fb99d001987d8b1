#pragma once

#include <span>
#include <utility>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// The elements that the four directions lead to from one element. Null means that the focus stays.
struct FocusExits {
    // Returns the one of the four elements that this direction leads to. A diagonal counts as left or right.
    Selectable* Towards(Vec2 direction) const;

    Selectable *up = nullptr, *down = nullptr, *left = nullptr, *right = nullptr;
};

// The elements that can currently have the focus, with their neighbours, and the one that receives it first.
class FocusPage {
public:
    // Add elements, with the neighbours that the directions lead to. Elements that can't be used are ignored
    void Add(Selectable* element, FocusExits exits);
    // Connects the elements from left to right. `exits.left` and `exits.right` apply to the two ends.
    void AddRow(std::span<Selectable* const> row, FocusExits exits);
    // Connects the elements from top to bottom.
    void AddColumn(std::span<Selectable* const> column, FocusExits exits);
    // Connects the elements line by line. From above a shorter last line, down leads to its end.
    void AddGrid(std::span<Selectable* const> elements, int columns, FocusExits exits);
    // Returns the neighbours of an element, or null if the element isn't on the page.
    const FocusExits* ExitsOf(const Selectable* element) const;
    // Moves the focus in this direction, or to `entry` if it isn't on the page yet.
    void MoveFocus(Vec2 direction) const;

    Selectable* entry = nullptr;

private:
    std::vector<std::pair<Selectable*, FocusExits>> elements_;
};

// Focuses and selects an element, after a move in this direction if there was one. False if the element can't be used.
bool MoveFocusTo(Selectable* element, Vec2 direction = {});

// Returns the first element that can be used, or null if there is none.
Selectable* FirstUsable(std::initializer_list<Selectable*> elements);

}  // namespace tallivar
