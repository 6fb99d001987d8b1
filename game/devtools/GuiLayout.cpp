/*
 * Draws a popup, a grid and a list of headings with Dear ImGui, which rebuilds them in each frame.
 * The popup keeps its open state in the window's storage, while `GUIContentGroup` keeps its own in
 * `open_`.
 */
#include "game/devtools/GuiLayout.h"

#include <imgui.h>

#include "engine/core/Log.h"

namespace tallivar {

int GUILayoutEX::Popup(const char* id, int chosen, std::span<const std::string> choices) {
    if (chosen < 0) Log::ErrorOnce("Popup err:{0}", chosen);
    const char* shown = chosen >= 0 && chosen < std::ssize(choices) ? choices[chosen].c_str() : "?";

    ImGui::PushID(id);
    ImGui::BeginGroup();
    // The id depends on the `PushID` above, so each popup has its own flag.
    const ImGuiID flag = ImGui::GetID("open");
    bool isOpen = ImGui::GetStateStorage()->GetBool(flag);
    if (isOpen) {
        ImGui::Text("[%s]", shown);
        for (int index = 0; index < std::ssize(choices); ++index) {
            // With a `lineSize` of 4, the buttons 0 to 3 share a line and button 4 begins the
            // next.
            if (index % lineSize != 0) ImGui::SameLine();
            ImGui::PushID(index);
            if (ImGui::Button(choices[index].c_str())) {
                chosen = index;
                // The loop still draws the remaining buttons. The popup is closed from the next
                // frame on.
                isOpen = false;
            }
            ImGui::PopID();
        }
    } else {
        isOpen = ImGui::Button(shown);
    }
    ImGui::GetStateStorage()->SetBool(flag, isOpen);
    ImGui::EndGroup();
    ImGui::PopID();
    return chosen;
}

void GUILayoutEX::GridGUIShow(int lineCount, int maxCount, FunctionRef<void(int)> showCell) {
    // 10 cells in lines of 4 give (10 / 4 + 1) * 4 = 12, so two are empty. 8 cells also give 12,
    // which adds a whole empty line. A `lineCount` of 0 gives no cells and avoids the division.
    const int cells = lineCount > 0 ? (maxCount / lineCount + 1) * lineCount : 0;
    for (int cell = 0; cell < cells; ++cell) {
        if (cell % lineCount != 0) ImGui::SameLine();
        ImGui::PushID(cell);
        ImGui::BeginGroup();
        if (cell < maxCount) {
            showCell(cell);
        } else {
            ImGui::TextUnformatted("");
        }
        ImGui::EndGroup();
        ImGui::PopID();
    }
}

void GUIContentGroup::OnGUI() {
    for (int index = 0; index < std::ssize(items_); ++index) {
        const Item& item = items_[index];
        ImGui::PushID(index);
        // A click on the open heading closes it, and a click on another one moves `open_` there.
        if (ImGui::Button(item.name.c_str())) open_ = open_ == index ? none : index;
        if (open_ == index && item.onGUI) item.onGUI();
        ImGui::PopID();
    }
}

}  // namespace tallivar
