// Moves the focus within a simple list of buttons, such as a row of tabs or the entries of a view.
#pragma once

#include <span>

#include "engine/core/Math.h"
#include "game/input/touch/SelectableData.h"

namespace tallivar {

class Button;

// Moves through plain buttons that are used as tabs.
class UIButtonTabNavigationUtility {
public:
    static bool IsUsable(const Button* button);
    // Clicks and focuses the next usable button in a direction, continuing at the other end. The search starts at `currentIndex`. If that
    // is negative, it starts at `currentButton`, and if that isn't in the list, at the first usable button.
    static bool TryNavigate(std::span<Button* const> buttons, int direction, int currentIndex, const Button* currentButton = nullptr);
};

// Keeps the focus among the buttons in a view's list, even if there are other elements on the screen.
class ViewInputSelectionUtility {
public:
    using Entries = std::span<const SelectableData>;

    static bool IsContained(Entries entries, const Selectable* element);
    // The first usable element in a view's list that stands for this button of the gamepad, or null.
    static Selectable* FindSelectable(Entries entries, PadControl target);

    // Focuses the preferred element if it is usable and in the list, otherwise the first usable entry.
    static bool TrySelectFallback(Entries entries, Selectable* preferred);
    // Moves the focus in a direction. If it is outside the list, it goes to the preferred element or else to the first usable one instead.
    static bool TryMoveSelection(Entries entries, Vec2 direction, Selectable* preferred);
    static void ClearCurrentIfContained(Entries entries);
};

}  // namespace tallivar
