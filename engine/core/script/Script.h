// A script plays the game from lines of text. Each begins with a command, followed by its arguments. Any folder can add commands:
//
//     void Listen(Script& script) { The<Recorder>().Start(script.Word()); }
//     SCRIPT_LINE("listen", Listen);
//
// The program "player" runs scripts, and tests run them with PlayScript (engine/app).
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// A running script, as the functions behind its commands see it.
class Script {
public:
    static constexpr float frameSeconds = 1.f / 60, usualPatience = 5;

    explicit Script(std::function<void()> playFrame) : playFrame_(std::move(playFrame)) {}

    // Runs all lines of a script. Returns an empty text on success, otherwise an error message with the script's name, the line and a list
    // of what was visible on the screen.
    std::string Run(std::string_view name, std::string_view text);
    const std::string& Output() const { return output_; }

    // HasMore returns whether the current line has another argument. The functions below it read the arguments from left to right. The
    // script fails if one is missing, malformed or left over.
    bool HasMore() const { return next_ < words_.size(); }
    std::string Word();
    float Number();
    // Reads a duration such as "2s" or "0.5s".
    float Seconds();
    // Reads a position: two numbers, pixels from the upper left as in a screenshot, or the name of something visible, which is waited for.
    // Returns pixels from the lower left.
    Vec2 Place();
    // Take skips the next argument if it is this keyword, and returns whether it was. Quoted words are never taken as keywords or numbers.
    bool Take(std::string_view keyword);
    std::string_view PeekKeyword() const;
    bool NextIsSeconds() const;

    // Advances the game. If something that is waited for doesn't come in time, the script fails.
    void PlayFrame();
    void Play(float seconds);
    void PlayUntil(const std::function<bool()>& done, std::string_view awaited, float patience = usualPatience);
    Vec2 WaitToSee(std::string_view textOrName, float patience = usualPatience);
    static int FramesIn(float seconds);

    // The script's output and its failure. Print adds a line to the output.
    void Print(std::string_view text);
    [[noreturn]] void Fail(const std::string& why) const;
    // Registers a function for the end of the script, whether it passed or failed. If the function throws, the script fails.
    void AtEnd(std::function<void()> work) { endWork_.push_back(std::move(work)); }
    void FailOnErrors() { failsOnErrors_ = true; }

    std::function<void(std::string_view)> onPrint;

private:
    struct Token {
        std::string text;
        bool quoted = false;
    };

    void Split(std::string_view line);
    std::string RunLines(std::string_view name, std::string_view text);
    void RunLine(std::string_view line);
    void CheckLog() const;

    std::function<void()> playFrame_;
    std::vector<std::function<void()>> endWork_;
    std::vector<Token> words_;
    size_t next_ = 0;
    std::string output_;
    bool failsOnErrors_ = false;
    std::string loggedError_;
};

struct ScriptLineRegistration {
    ScriptLineRegistration(std::string_view word, void (*run)(Script&));
};

}  // namespace tallivar

#define SCRIPT_LINE(word, Function) static const ::tallivar::ScriptLineRegistration scriptLine##Function(word, Function)
