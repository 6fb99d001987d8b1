#pragma once

// Small layouts for developers' panels. All of them are called while Dear ImGui builds a window.

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/FunctionRef.h"

namespace tallivar {

// Ways of setting buttons and cells out in rows.
class GUILayoutEX {
public:
    static constexpr int lineSize = 4;

    // A button with the chosen text, which unfolds into rows of buttons with all of them. Answers the index that is chosen now.
    // Two popups in one window need different ids.
    static int Popup(const char* id, int chosen, std::span<const std::string> choices);
    // Calls `showCell` for each index, so many to a line. The last line is filled up with empty cells, or is all empty.
    static void GridGUIShow(int lineCount, int maxCount, FunctionRef<void(int)> showCell);
};

// A column of headings, of which one at most is open and shows its content.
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
