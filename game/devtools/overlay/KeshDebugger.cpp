/*
 * Shows a debugging window in cheat mode: a frame rate button that expands it, and pages of facts
 * gathered from the C library, system files and the engine while they are drawn. Log lines arrive
 * through a subscription and are kept in a bounded queue, which the console page filters by level.
 * OnFrame measures the rate, and OnGUI builds the window anew each frame from isExpanded and page,
 * which its buttons change. A fact with an empty value appears as "n/a".
 */
#include "game/devtools/overlay/KeshDebugger.h"

#include <imgui.h>
#include <malloc.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <string_view>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/Platform.h"
#include "engine/core/Ref.h"
#include "engine/core/Screen.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"
#include "engine/render/gpu/GraphicsCard.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/pools/GCManager.h"
#include "game/common/Phone.h"
#include "game/common/text/Text.h"
#include "game/devtools/qa/LaunchOptionUtility.h"

namespace tallivar {
namespace {

constexpr const char* unknownFact = "n/a";

void ShowFact(const char* label, const std::string& value) { ImGui::Text("%s%s", label, value.empty() ? unknownFact : value.c_str()); }
// A megabyte is a million bytes here, and the result is rounded down: 1,999,999 bytes give "1MB".
std::string Megabytes(std::size_t bytes) { return Format("{0}MB", bytes / 1'000'000); }

// Returns the value in the first line of a system file that begins with this key, or the whole first line without a key.
std::string SystemFact(const char* file, std::string_view key = {}) {
    // A file that cannot be opened yields no lines, so the result is empty, and ShowFact prints
    // "n/a".
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        // Every line starts with an empty key, so the first line is returned then. With a key,
        // "model name : X" gives "X"; without a colon, npos + 1 wraps to 0 and the whole line is
        // kept.
        if (line.starts_with(key)) return key.empty() ? line : std::string(Trimmed(std::string_view(line).substr(line.find(':') + 1)));
    }
    return {};
}

// The labels mean: total, used and free memory; total and used heap; "unload unused assets", "collect garbage".
void ShowMemoryPage() {
    // malloc keeps small blocks in its arenas and maps big ones separately (hblkhd). Mapped blocks
    // are in use, so they count towards both total and used memory. With an arena of 80 MB, 50 of
    // them used, and 20 MB mapped, the page shows 100 total, 70 used and 30 free.
    const struct mallinfo2 heap = mallinfo2();
    ImGui::TextUnformatted("Memory Information");
    ShowFact("总内存：", Megabytes(heap.arena + heap.hblkhd));
    ShowFact("已占用内存：", Megabytes(heap.uordblks + heap.hblkhd));
    ShowFact("空闲中内存：", Megabytes(heap.fordblks));
    ShowFact("总malloc堆内存：", Megabytes(heap.arena));
    ShowFact("已占用malloc堆内存：", Megabytes(heap.uordblks));
    if (ImGui::Button("卸载未使用的资源")) GCManager::MemFree();
    // Returns free heap pages to the system; blocks in use are untouched.
    if (ImGui::Button("使用GC垃圾回收")) malloc_trim(0);
}

// The labels mean: system, memory, processor, number of processors; name, type, memory, id, vendor and vendor's id of the graphics card;
// the device's model, name, type and id.
void ShowSystemPage() {
    utsname names{};
    uname(&names);
    const std::string id = SystemFact("/etc/machine-id");
    const GraphicsCard card = GraphicsCard::Current();
    ImGui::TextUnformatted("System Information");
    // The plus turns the character arrays into pointers for Format.
    ShowFact("操作系统：", Format("{0} {1}", +names.sysname, +names.release));
    ShowFact("系统内存：", Megabytes(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGE_SIZE)));
    ShowFact("处理器：", SystemFact("/proc/cpuinfo", "model name"));
    ShowFact("处理器数量：", std::to_string(sysconf(_SC_NPROCESSORS_ONLN)));
    ShowFact("显卡：", card.name);
    ShowFact("显卡类型：", card.interface);
    ShowFact("显存：", "");
    ShowFact("显卡标识：", SystemFact("/sys/class/drm/card0/device/device"));
    ShowFact("显卡供应商：", card.vendor);
    ShowFact("显卡供应商标识码：", SystemFact("/sys/class/drm/card0/device/vendor"));
    ShowFact("设备模式：", SystemFact("/sys/class/dmi/id/product_name"));
    ShowFact("设备名称：", names.nodename);
    ShowFact("设备类型：", isPhone ? "Handheld" : "Desktop");
    // Shows eight digits derived from the machine id instead of the id itself; a remainder of 4217
    // becomes 00004217.
    ShowFact("设备标识：", id.empty() ? "" : Format("{0:D8}", std::hash<std::string>()(id) % 100'000'000));
}

// The labels mean: resolution, "full screen".
void ShowScreenPage() {
    Screen& screen = The<Screen>();
    ImGui::TextUnformatted("Screen Information");
    ShowFact("DPI：", screen.Dpi() > 0 ? Format("{0}", screen.Dpi()) : "");
    ShowFact("分辨率：", Format("{0} x {1}", screen.Size().x, screen.Size().y));
    if (ImGui::Button("全屏"))
        screen.SetResolution(screen.Size(), screen.Mode() == WindowMode::Windowed ? WindowMode::FullScreenWindow : WindowMode::Windowed);
    for (const Vec2Int& size : screen.Resolutions()) {
        if (ImGui::Button(Format("{0}x{1}", size.x, size.y).c_str())) screen.SetResolution(size, screen.Mode());
    }
}

// The labels mean: quality, "lower", "raise". There is only one level, so the buttons do nothing.
void ShowQualityPage() {
    ImGui::TextUnformatted("Quality Information");
    ShowFact("图形质量：", "Default [最低]");
    ImGui::Button("降低一级图形质量");
    ImGui::Button("提升一级图形质量");
}

}  // namespace

void KeshDebugger::Describe(Fields<KeshDebugger>& f) { f("AllowDebugging", &KeshDebugger::AllowDebugging); }
REGISTER(KeshDebugger);

void KeshDebugger::OnCreated() {
    // Without cheat mode the log is not subscribed to either, so no lines are collected.
    if (!LaunchOptionUtility::IsCheatModeEnabled()) return SetEnabled(false);
    Log::Lines().Add(this, &KeshDebugger::KeepLine);
}

void KeshDebugger::KeepLine(const LogLine& line) {
    constexpr std::size_t mostLines = 500;
    if (lines_.size() == mostLines) lines_.pop_front();
    lines_.push_back({line.level, Log::Printed(line)});
}

void KeshDebugger::OnFrame() {
    if (!AllowDebugging) return;
    ++frames_;
    const double elapsed = Time::UnscaledNow() - lastReading_;
    if (elapsed < 1) return;
    // 61 frames in 1.01 seconds give 60, and counting restarts from zero.
    fps_ = static_cast<int>(std::exchange(frames_, 0) / elapsed);
    lastReading_ = Time::UnscaledNow();
}

void KeshDebugger::OnGUI() {
    if (!AllowDebugging) return;
    const ImVec2 screen = ImGui::GetIO().DisplaySize;
    // The position is set only once, so the window can be dragged. The size is set every frame, so
    // that a change of isExpanded shows in the next one: on a 1920 x 1080 screen, 1920 x 648.
    ImGui::SetNextWindowPos({0, 0}, ImGuiCond_Once);
    ImGui::SetNextWindowSize(isExpanded ? ImVec2(screen.x, screen.y * 0.6f) : ImVec2(200, 110));
    ImGui::Begin("DEBUGGER", nullptr, ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse);
    // ImGui takes the id from the part after ###. If the changing number were part of it, a press
    // could be lost when the rate changes between pressing and releasing.
    if (ImGui::Button(Format("FPS:{0}###fps", fps_).c_str())) isExpanded = !isExpanded;
    if (isExpanded) {
        ShowHeader();
        switch (page) {
            case DebugType::Console: ShowConsolePage(); break;
            case DebugType::Memory: ShowMemoryPage(); break;
            case DebugType::System: ShowSystemPage(); break;
            case DebugType::Screen: ShowScreenPage(); break;
            case DebugType::Quality: ShowQualityPage(); break;
            case DebugType::Environment: ShowEnvironmentPage(); break;
        }
    }
    // ImGui needs this call whatever Begin returned.
    ImGui::End();
}

void KeshDebugger::ShowHeader() {
    static constexpr std::pair<DebugType, const char*> buttons[] = {{DebugType::Memory, "内存"},          {DebugType::System, "系统"},
                                                                    {DebugType::Screen, "分辨率"},        {DebugType::Quality, "质量"},
                                                                    {DebugType::Environment, "系统环境"}, {DebugType::Console, "Console"}};
    for (const auto& [type, label] : buttons) {
        const float brightness = type == page ? 1 : 0.5f;
        ImGui::SameLine();
        ImGui::PushStyleColor(ImGuiCol_Text, ImVec4(brightness, brightness, brightness, 1));
        // OnGUI reads page after this, so the new page shows in the same frame.
        if (ImGui::Button(label)) page = type;
        ImGui::PopStyleColor();
    }
    ImGui::Separator();
}

void KeshDebugger::ShowConsolePage() {
    static constexpr const char* names[] = {"Info", "Warning", "Error"};
    static constexpr ImU32 colours[] = {IM_COL32_WHITE, IM_COL32(255, 235, 4, 255), IM_COL32(255, 0, 0, 255)};
    if (ImGui::Button("Clear")) {
        lines_.clear();
        selectedLine_.clear();
    }
    // The number of a LogLevel is the index into names, colours and showsLevel_, so their order
    // must follow that of the enum.
    for (std::size_t level = 0; level < showsLevel_.size(); ++level) {
        const auto count = std::ranges::count(lines_, static_cast<LogLevel>(level), &LogData::level);
        ImGui::SameLine();
        ImGui::Checkbox(Format("{0} [{1}]###{0}", names[level], count).c_str(), &showsLevel_[level]);
    }
    // The negative height leaves four text lines free below the list for the selected line.
    ImGui::BeginChild("lines", {0, -4 * ImGui::GetTextLineHeight()}, true);
    for (const LogData& line : lines_) {
        const auto level = static_cast<std::size_t>(line.level);
        if (!showsLevel_[level]) continue;
        ImGui::TextColored(ImColor(colours[level]), "%s", line.text.c_str());
        // A copy, so the text stays readable after KeepLine has dropped the line.
        if (ImGui::IsItemClicked()) selectedLine_ = line.text;
    }
    ImGui::EndChild();
    ImGui::TextWrapped("%s", selectedLine_.c_str());
}

// The labels mean: the project's name, id and version, the engine's version, the company; "close the debugger", "quit".
void KeshDebugger::ShowEnvironmentPage() {
    ImGui::TextUnformatted("Environment Information");
    ShowFact("项目名称：", "Tallivar");
    ShowFact("项目ID：", "");
    ShowFact("项目版本：", Visitor::Settings()->versionInfo);
    ShowFact("Engine版本：", Visitor::Settings()->versionInfo);
    ShowFact("公司名称：", "");
    // Nothing in this class activates the object again.
    if (ImGui::Button("关闭Debugger")) GetObject().SetActive(false);
    if (ImGui::Button("退出程序")) The<System>().Quit();
}

}  // namespace tallivar
