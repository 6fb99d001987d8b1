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

// Patterns are those of Format; a text without arguments stands as it is. "Once" leaves out a text that this run has logged before.
class Log {
public:
    static void Info(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Info, false, pattern, {arguments...}); }
    static void Warning(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Warning, false, pattern, {arguments...}); }
    static void Error(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Error, false, pattern, {arguments...}); }
    static void InfoOnce(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Info, true, pattern, {arguments...}); }
    static void WarningOnce(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Warning, true, pattern, {arguments...}); }
    static void ErrorOnce(std::string_view pattern, const auto&... arguments) { Say(LogLevel::Error, true, pattern, {arguments...}); }
    static void Write(LogLevel level, std::string_view text);

    // Inside a catch block: logs what was caught as an error, after the name of what it ended.
    static void Caught(std::string_view where);

    // Hears every line, whichever engine runs.
    static Event<const LogLine&>& Lines();
    // Lines go to the standard error stream unless this is switched off. Answers how it was.
    static bool SetPrinted(bool printed);
    // "[12] error: text"
    static std::string Printed(const LogLine& line);

private:
    static void Say(LogLevel level, bool once, std::string_view pattern, std::initializer_list<FormatArgument> arguments);
};

// The house rule for exceptions: one that leaves the call ends that call alone, and is logged. Answers whether the call came through.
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
