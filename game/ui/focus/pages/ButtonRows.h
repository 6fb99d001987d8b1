// The focus within a plain list of buttons: a row of tabs, or the entries of a view.
#pragma once

#include <span>

#include "engine/core/Math.h"
#include "game/input/touch/SelectableData.h"

namespace tallivar {

class Button;

// Steps through plain buttons that serve as tabs.
class UIButtonTabNavigationUtility {
public:
    static bool IsUsable(const Button* button);
    // Clicks and focuses the next usable one in that direction, round the end if need be. It starts at the index; if that is below 0, at
    // the button; failing both, at the first usable one.
    static bool TryNavigate(std::span<Button* const> buttons, int direction, int currentIndex, const Button* currentButton = nullptr);
};

// Keeps the focus among the buttons that a view lists, whatever else is on the screen.
class ViewInputSelectionUtility {
public:
    using Entries = std::span<const SelectableData>;

    static bool IsContained(Entries entries, const Selectable* element);
    // The first usable one that stands for this button of the pad, or null.
    static Selectable* FindSelectable(Entries entries, PadControl target);

    // Focuses the preferred one if it is usable and listed, else the first that is.
    static bool TrySelectFallback(Entries entries, Selectable* preferred);
    // A focus that lies elsewhere only comes in, by the fallback.
    static bool TryMoveSelection(Entries entries, Vec2 direction, Selectable* preferred);
    static void ClearCurrentIfContained(Entries entries);
};

}  // namespace tallivar
