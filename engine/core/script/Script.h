// A script plays the game from lines of text: a word, then its arguments. Any folder may add a word:
//
//     void Listen(Script& script) { The<Recorder>().Start(script.Word()); }
//     SCRIPT_LINE("listen", Listen);
//
// Scripts are run by the program "player", and from tests by PlayScript (engine/app).
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// One run of a script, as the function behind a line sees it.
class Script {
public:
    static constexpr float frameSeconds = 1.f / 60, usualPatience = 5;

    explicit Script(std::function<void()> playFrame) : playFrame_(std::move(playFrame)) {}

    // Runs all lines. Answers what went wrong, with name, line and what was visible; nothing if all went well.
    std::string Run(std::string_view name, std::string_view text);
    const std::string& Output() const { return output_; }

    // Taking the arguments from left to right. One that is missing or misshapen fails the script, and so does one left over.
    bool HasMore() const { return next_ < words_.size(); }
    std::string Word();
    float Number();
    // "2s", "0.5s".
    float Seconds();
    // Two numbers, pixels from the upper left as read off a picture; or something visible, which is waited for.
    // The answer is in the screen's own pixels, from the lower left.
    Vec2 Place();
    // Looking ahead. Quoted words are never taken for keywords or numbers.
    bool Take(std::string_view keyword);
    std::string_view PeekKeyword() const;
    bool NextIsSeconds() const;

    // Letting time pass. Waiting fails the script when its patience is over.
    void PlayFrame();
    void Play(float seconds);
    void PlayUntil(const std::function<bool()>& done, std::string_view awaited, float patience = usualPatience);
    Vec2 WaitToSee(std::string_view textOrName, float patience = usualPatience);
    static int FramesIn(float seconds);

    // Results. "Print" adds a line to the output.
    void Print(std::string_view text);
    [[noreturn]] void Fail(const std::string& why) const;
    // Work for when the script is over, passed or failed. If it throws, the script has failed.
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
