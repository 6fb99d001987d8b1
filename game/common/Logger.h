#pragma once

#include <string_view>

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/text/Format.h"

namespace tallivar {

// The game's debug log, which developers can switch on. While it is off, `Instance` returns null, so no text is even built:
//
//     if (Logger* logger = Logger::Instance()) logger->LogWarning(Format("no buff {0}", id));
//
// Messages that must always appear go to the engine's `Log`.
class Logger {
public:
    static Logger* Instance() { return Logable() ? &The<Logger>() : nullptr; }

    // Switches the log on or off. It is off at the start
    static bool Logable() { return The<Logger>().isOn_; }
    static void SetLogable(bool on) { The<Logger>().isOn_ = on; }

    // Write a message to the log. `LogT` ignores its tag
    void Log(std::string_view message) const {
        if (isOn_) tallivar::Log::Info(message);
    }
    void LogWarning(std::string_view message) const {
        if (isOn_) tallivar::Log::Warning(message);
    }
    void LogError(std::string_view message) const {
        if (isOn_) tallivar::Log::Error(message);
    }
    void LogT(std::string_view tag, std::string_view message) const { Log(message); }

private:
    bool isOn_ = false;
};

}  // namespace tallivar
