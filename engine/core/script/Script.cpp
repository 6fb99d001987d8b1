/*
 * Runs a script line by line and turns whatever goes wrong into one error message. Static
 * registrations fill a table from command words to functions. For each line, RunLine splits the
 * text into words_, looks up the first word and calls its function, which reads the other words
 * through next_ and advances the game through playFrame_. Failures travel as exceptions up to
 * RunLines, which stops at the first one and adds the place in the script.
 */
#include "engine/core/script/Script.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Screen.h"
#include "engine/core/script/VisibilityQuery.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar {
namespace {

// A local static is built on first use, so registrations in other source files can run in any
// order before main. The keys are views: a registered word must outlive the map, as the literals
// given to SCRIPT_LINE do.
auto& KnownLines() {
    static std::map<std::string_view, void (*)(Script&)> lines;
    return lines;
}

std::optional<float> AsNumber(std::string_view word) {
    const std::optional<float> number = ParseNumber<float>(word);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

// The unit is required: "0.5s" gives 0.5, while a plain "5" gives nothing and remains a number.
std::optional<float> AsSeconds(std::string_view word) {
    return word.ends_with('s') ? AsNumber(word.substr(0, word.size() - 1)) : std::nullopt;
}

}  // namespace

std::string Script::Run(std::string_view name, std::string_view text) {
    std::string failure = RunLines(name, text);
    try {
        // The list is moved out first, so work that registers more work doesn't change the vector
        // being iterated.
        for (const auto& work : std::exchange(endWork_, {})) work();
    } catch (const std::exception& error) {
        // An earlier failure of the script takes precedence over one from the end work.
        if (failure.empty()) failure = Format("{0}: {1}", name, error.what());
    }
    return failure;
}

std::string Script::RunLines(std::string_view name, std::string_view text) {
    const Subscription listening = Log::Lines().Add([this](const LogLine& line) {
        // The listener only stores the first error. CheckLog throws it later, outside the logging
        // call.
        if (failsOnErrors_ && line.level == LogLevel::Error && loggedError_.empty()) loggedError_ = line.text;
    });

    for (int number = 1; !text.empty(); ++number) {
        const std::string_view line = text.substr(0, text.find('\n'));
        // The last line may lack a newline, and then size() + 1 would exceed what is left.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        try {
            RunLine(line);
        } catch (const std::exception& failure) {
            return Format("{0}:{1}: {2}\nVisible:\n{3}", name, number, failure.what(), VisibilityQuery::WhatIsVisible());
        }
    }
    return "";
}

void Script::RunLine(std::string_view line) {
    Split(line);
    if (!HasMore()) return;

    const std::string word = Word();
    const auto known = KnownLines().find(word);
    if (known == KnownLines().end()) Fail(Format("no line begins with \"{0}\"", word));
    known->second(*this);
    if (HasMore()) Fail(Format("\"{0}\" is one word too many", Word()));
    // Catches errors logged by commands that play no frame.
    CheckLog();
}

void Script::Split(std::string_view line) {
    constexpr std::string_view blanks = " \t\r";
    words_.clear();
    next_ = 0;
    // A # starts a comment only where a word could begin, so a#b stays one word. The line: expect
    // "New game" 2s # soon, gives the words expect, New game and 2s, the second marked as quoted.
    for (size_t at = line.find_first_not_of(blanks); at != line.npos && line[at] != '#'; at = line.find_first_not_of(blanks, at)) {
        const bool quoted = line[at] == '"';
        const size_t begin = at + quoted;
        // For an unquoted word at the end of the line this is npos. substr then takes the rest,
        // and the next search finds nothing.
        const size_t end = line.find_first_of(quoted ? "\"" : blanks, begin);
        if (quoted && end == line.npos) Fail("a quotation mark is missing");
        words_.push_back({std::string(line.substr(begin, end - begin)), quoted});
        at = end + quoted;
    }
}

std::string Script::Word() {
    if (!HasMore()) Fail("the line ends too early");
    return words_[next_++].text;
}

float Script::Number() {
    const std::string word = Word();
    const std::optional<float> number = AsNumber(word);
    if (!number) Fail(Format("expected a number, found \"{0}\"", word));
    return *number;
}

float Script::Seconds() {
    const std::string word = Word();
    const std::optional<float> seconds = AsSeconds(word);
    if (!seconds || *seconds < 0) Fail(Format("expected a time like 0.5s, found \"{0}\"", word));
    return *seconds;
}

Vec2 Script::Place() {
    // Braces guarantee evaluation from left to right, so x is read before y. On a screen 600
    // pixels high, "100 50" becomes (100, 550).
    if (AsNumber(PeekKeyword())) return {Number(), The<Screen>().Size().y - Number()};
    return WaitToSee(Word());
}

Vec2 Script::WaitToSee(std::string_view textOrName, float patience) {
    std::optional<Vec2> place;
    PlayUntil([&] { return (place = VisibilityQuery::WhereIs(textOrName)).has_value(); }, Format("\"{0}\"", textOrName), patience);
    // Has a value here, since PlayUntil returns only after the condition held and throws
    // otherwise.
    return *place;
}

std::string_view Script::PeekKeyword() const { return HasMore() && !words_[next_].quoted ? std::string_view(words_[next_].text) : ""; }

bool Script::Take(std::string_view keyword) {
    if (PeekKeyword() != keyword) return false;
    ++next_;
    return true;
}

bool Script::NextIsSeconds() const { return AsSeconds(PeekKeyword()).has_value(); }

// At 60 frames a second, 0.5 s is 30 frames. Even 0 s gives one frame.
int Script::FramesIn(float seconds) { return std::max(RoundToInt(seconds / frameSeconds), 1); }

void Script::PlayFrame() {
    playFrame_();
    CheckLog();
}

void Script::Play(float seconds) {
    for (int frames = FramesIn(seconds); frames > 0; --frames) PlayFrame();
}

void Script::PlayUntil(const std::function<bool()>& done, std::string_view awaited, float patience) {
    // The condition is tested before each frame and once more after the last. If it holds at once,
    // no frame is played; with a patience of 2 s, up to 120 are.
    for (int framesLeft = FramesIn(patience); !done(); --framesLeft) {
        if (framesLeft == 0) Fail(Format("waited {0} s in vain for {1}", patience, awaited));
        PlayFrame();
    }
}

void Script::Print(std::string_view text) {
    const size_t start = output_.size();
    output_ += text;
    if (!text.ends_with('\n')) output_ += '\n';
    // Passes on just the new piece, including its newline. The view points into output_, so a
    // later Print can invalidate it.
    if (onPrint) onPrint(std::string_view(output_).substr(start));
}

void Script::Fail(const std::string& why) const { throw std::runtime_error(why); }

void Script::CheckLog() const {
    if (!loggedError_.empty()) Fail("an error was logged: " + loggedError_);
}

ScriptLineRegistration::ScriptLineRegistration(std::string_view word, void (*run)(Script&)) {
    // emplace leaves an existing entry alone and reports false. For a SCRIPT_LINE, the throw
    // happens during static initialization and ends the program.
    if (!KnownLines().emplace(word, run).second) throw std::logic_error(Format("Two script lines are called \"{0}\".", word));
}

namespace {

// run SECONDS
void Run(Script& script) { script.Play(script.Seconds()); }
SCRIPT_LINE("run", Run);

// expect TEXT [PATIENCE]: plays on until it is visible.
void Expect(Script& script) {
    // Read in its own statement, because the order in which function arguments are evaluated is
    // unspecified.
    const std::string text = script.Word();
    script.WaitToSee(text, script.HasMore() ? script.Seconds() : Script::usualPatience);
}
SCRIPT_LINE("expect", Expect);

// size WIDTH HEIGHT
void Size(Script& script) {
    The<Screen>().Resize(Vec2{script.Number(), script.Number()});
    script.PlayFrame();
}
SCRIPT_LINE("size", Size);

// fail-on-error: from here on, an error in the log fails the script.
void FailOnError(Script& script) { script.FailOnErrors(); }
// Errors logged before this line don't count, as the listener ignores them until the flag is set.
SCRIPT_LINE("fail-on-error", FailOnError);

}  // namespace
}  // namespace tallivar
