#include "game/devtools/GuiLayout.h"

#include <gtest/gtest.h>
#include <imgui.h>

namespace tallivar {
namespace {

TEST(GuiLayout, APopupOpensInsideTheOpenItemAndReturnsTheChoice) {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    io.DisplaySize = {400, 400};
    io.Fonts->Build();

    const std::vector<std::string> tides{"ebb", "low", "slack", "high", "flood"};
    int chosen = 0;
    GUIContentGroup group;
    group.AddItem("Tide", [&] { chosen = GUILayoutEX::Popup("tide", chosen, tides); });

    // Each click goes to the lowest item on the left: the heading, the closed popup, the first button in its second line.
    ImVec2 lowerLeft;
    const auto frame = [&] {
        ImGui::NewFrame();
        ImGui::SetNextWindowSize({300, 300});
        ImGui::Begin("Panel");
        group.OnGUI();
        lowerLeft = {ImGui::GetItemRectMin().x + 4, ImGui::GetItemRectMax().y - 4};
        ImGui::End();
        ImGui::Render();
    };
    frame();
    for (int click = 0; click < 3; ++click) {
        io.MousePos = lowerLeft;
        for (const bool down : {false, true, false, false}) {
            io.MouseDown[0] = down;
            frame();
        }
    }
    ImGui::DestroyContext();
    EXPECT_EQ(chosen, 4);
}

}  // namespace
}  // namespace tallivar
