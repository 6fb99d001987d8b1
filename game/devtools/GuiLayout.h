#pragma once

// Small layouts for developers' panels. All functions must be called while Dear ImGui builds a window.

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/FunctionRef.h"

namespace tallivar {

// Arranges buttons and cells in rows.
class GUILayoutEX {
public:
    static constexpr int lineSize = 4;

    // Shows a button with the text of the current choice. A click on it shows buttons for all choices. Returns the index of the choice. Two
    // popups in the same window need different ids.
    static int Popup(const char* id, int chosen, std::span<const std::string> choices);
    // Calls `showCell` for each index, with `lineCount` cells in each line. The last line is filled with empty cells, or consists only of
    // these.
    static void GridGUIShow(int lineCount, int maxCount, FunctionRef<void(int)> showCell);
};

// A list of headings. At most one is open and shows its content.
class GUIContentGroup {
public:
    void AddItem(std::string name, std::function<void()> onGUI) { items_.push_back({std::move(name), std::move(onGUI)}); }
    void OnGUI();

private:
    struct Item {
        std::string name;
        std::function<void()> onGUI;
    };
    static constexpr int none = -1;

    std::vector<Item> items_;
    int open_ = none;
};

}  // namespace tallivar
