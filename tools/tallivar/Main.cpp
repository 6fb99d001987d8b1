// tallivar [--data DIR] [--size WxH] [--seed N] [--picture FILE]: the game. Other arguments are the game's own.
#include <exception>
#include <iostream>
#include <stdexcept>

#include "engine/app/App.h"

namespace tallivar {
namespace {

void TakePicture(App& app, const std::string& file) {
    app.Run(1);
    if (!app.RunWhileLoading()) throw std::runtime_error("The game doesn't finish loading.");
    if (!app.Shoot().Save(file)) throw std::runtime_error(file + " can't be written.");
}

void Start(int count, char** words) {
    AppOptions options = AppOptions::ForGame(Display::Window);
    options.ReadCommandLine(count, words);
    const std::optional<std::string> picture = options.TakeOption("--picture");
    if (picture) options.display = Display::Offscreen;
    if (options.dataFolder.empty()) options.dataFolder = SystemDataFolder();

    App app(options);
    picture ? TakePicture(app, *picture) : app.Play();
}

}  // namespace
}  // namespace tallivar

int main(int argc, char** argv) try { tallivar::Start(argc, argv); } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
