#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/text/Format.h"

namespace tallivar {

template <class... Args>
class Event;

enum class LogLevel { Info, Warning, Error };

struct LogLine {
    std::int64_t frame;
    LogLevel level;
    std::string_view text;
};

// Writes lines to the log. Patterns are those of Format; a text without arguments is logged as it is. The "Once" functions skip a text that
// was logged before.
class Log {
public:
    static void Info(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Info, false, pattern, {arguments...}); }
    static void Warning(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Warning, false, pattern, {arguments...}); }
    static void Error(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Error, false, pattern, {arguments...}); }
    static void WarningOnce(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Warning, true, pattern, {arguments...}); }
    static void ErrorOnce(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Error, true, pattern, {arguments...}); }
    static void Write(LogLevel level, std::string_view text);

    // Call it inside a catch block. Logs the exception as an error, with the name of the operation that it ended.
    static void Caught(std::string_view where);

    // Raised for every logged line. It is the same event for all engines that the program starts one after another.
    static Event<const LogLine&>& Lines();
    // Switches output to the standard error stream on or off, and returns the previous setting.
    static bool SetPrinted(bool printed);
    // The line as it is printed. An error in frame 12, for example, becomes "[12] error: text".
    static std::string Printed(const LogLine& line);

private:
    static void Say(LogLevel level, bool once, std::string_view pattern, std::initializer_list<FormatArgument> arguments);
};

// Calls the function and logs an exception that leaves it. Returns whether the call succeeded.
template <class Function>
bool Guarded(std::string_view where, Function&& call) {
    try {
        call();
        return true;
    } catch (...) {
        Log::Caught(where);
        return false;
    }
}

}  // namespace tallivar
