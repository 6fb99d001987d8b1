// player SCRIPT [--data DIR] [--size WxH] [--seed N]: the game without a window, played by the lines of a script ("-" reads them from
// the standard input). README.md beside this file lists the lines.
#include <exception>
#include <fstream>
#include <iostream>
#include <sstream>
#include <stdexcept>

#include "engine/app/CommandLine.h"
#include "engine/app/PlayScript.h"

namespace tallivar {
namespace {

std::string ReadScript(const std::string& name) {
    std::ifstream file(name == "-" ? "/dev/stdin" : name);
    if (!file || std::filesystem::is_directory(name)) throw std::runtime_error(name + " can't be read.");
    return (std::ostringstream() << file.rdbuf()).str();
}

// Answers what went wrong, if anything.
std::string Start(int count, char** words) {
    AppOptions options = AppOptions::ForGame(Display::None);
    options.ReadCommandLine(count, words);
    RefuseUnknownOptions(options.arguments);
    if (options.arguments.empty()) return "Usage: player SCRIPT [--data DIR] [--size WxH] [--seed N]";
    const std::string name = options.arguments.front();
    options.arguments.erase(options.arguments.begin());
    const std::string text = ReadScript(name);
    if (text.find("shot") != std::string::npos) options.display = Display::Offscreen;  // without, it needn't unpack any picture

    App app(options);
    const auto print = [](std::string_view lines) { std::cout << lines << std::flush; };
    return PlayScript(app, text, {.name = name, .writesShots = true, .onPrint = print}).failure;
}

}  // namespace
}  // namespace tallivar

int main(int argc, char** argv) try {
    const std::string failure = tallivar::Start(argc, argv);
    if (!failure.empty()) std::cerr << failure << '\n';
    return failure.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
