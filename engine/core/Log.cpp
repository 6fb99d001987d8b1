/*
 * Composes messages, prints them to the standard error stream if that is switched on, and then
 * raises them to the listeners of Lines(). Say formats the text and drops repeated "Once"
 * messages, Write sends the line, and Caught turns the current exception into an error line.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <unordered_set>
#include <utility>

#include "engine/core/Event.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

struct SaidOnce {
    std::unordered_set<std::string> texts;
    // Messages are composed in here, so its memory is reused.
    std::string latest;
};

bool isPrinted = true;

}  // namespace

void Log::Say(LogLevel level, bool once, std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
    const auto compose = [&](std::string& text) -> const std::string& {
        // Without arguments nothing is formatted, so braces in the text stay as they are.
        text = arguments.size() == 0 ? pattern : "";
        if (arguments.size() > 0) AppendFormat(text, pattern, {arguments.begin(), arguments.size()});
        return text;
    };
    // Repeated messages may come in every frame, so they must not allocate.
    if (once && !The<SaidOnce>().texts.insert(compose(The<SaidOnce>().latest)).second) return;
    std::string text;
    Write(level, compose(text));
}

void Log::Write(LogLevel level, std::string_view text) {
    // Lines can be logged while there are no clocks, and then carry frame 0.
    const Clocks* clocks = TheIfAny<Clocks>();
    const LogLine line{clocks ? clocks->frame : 0, level, text};
    if (isPrinted) std::fprintf(stderr, "%s\n", Printed(line).c_str());

    // What a listener itself logs isn't passed to listeners, to avoid endless recursion.
    static bool telling = false;
    if (std::exchange(telling, true)) return;
    // Raise catches what a listener throws, so the flag is reset afterwards. The error logged for
    // it is printed but not passed on.
    Lines().Raise(line);
    telling = false;
}

void Log::Caught(std::string_view where) {
    try {
        // Rethrown to learn its type. Outside a catch block this would end the program.
        throw;
    } catch (const std::exception& error) {
        Error("{0}: {1}", where, error.what());
    } catch (...) {
        Error("{0}: an exception of unknown kind", where);
    }
}

Event<const LogLine&>& Log::Lines() {
    static auto& lines = *new Event<const LogLine&>;  // Never destroyed: destructors of static variables may log.
    return lines;
}

bool Log::SetPrinted(bool printed) { return std::exchange(isPrinted, printed); }

std::string Log::Printed(const LogLine& line) {
    constexpr const char* levels[] = {"info", "warning", "error"};
    return Format("[{0}] {1}: {2}", line.frame, levels[static_cast<int>(line.level)], line.text);
}

}  // namespace tallivar
