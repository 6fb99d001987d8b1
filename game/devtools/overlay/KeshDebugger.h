#pragma once

#include <array>
#include <deque>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/Screen.h"
#include "engine/core/System.h"
#include "game/devtools/overlay/GuiHost.h"

namespace tallivar {

// A small window with the frame rate. It can be expanded to show pages about memory, system, screen and log. Needs "-CheatMode".
class KeshDebugger : public GuiPanel {
public:
    enum class DebugType { Console, Memory, System, Screen, Quality, Environment };

    static void Describe(Fields<KeshDebugger>& f);

    int Fps() const { return fps_; }

    bool AllowDebugging = true;
    bool isExpanded = false;
    DebugType page = DebugType::Memory;

    void OnCreated() override;
    void OnFrame() override;
    void OnGUI() override;

private:
    struct LogData {
        LogLevel level;
        std::string text;
    };

    void KeepLine(const LogLine& line);
    void ShowHeader();
    void ShowConsolePage();
    void ShowEnvironmentPage();

    int fps_ = 0, frames_ = 0;
    double lastReading_ = 0;
    std::deque<LogData> lines_;
    std::array<bool, 3> showsLevel_{true, true, true};
    std::string selectedLine_;
};

}  // namespace tallivar
