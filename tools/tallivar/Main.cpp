// The game.
#include <algorithm>
#include <exception>
#include <iostream>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/app/CommandLine.h"
#include "engine/app/FolderLock.h"
#include "engine/core/Folders.h"

namespace tallivar {
namespace {

constexpr const char* usage = R"(tallivar [OPTIONS]
  --data DIR       where saves and preferences are kept
  --size WxH       of the window
  --seed N         for the dice
  --picture FILE   draws the first screen into a file, without a window
  -CheatMode       the back-quote key opens a console
)";

void ExpectContent() {
    for (const std::filesystem::path& folder : {ContentFolder() / "templates", ProgramFolder() / "baked"}) {
        if (!std::filesystem::is_directory(folder))
            throw std::runtime_error(folder.string() + " is missing: build the target \"content\".");
    }
}

void TakePicture(App& app, const std::string& file) {
    app.Run(1);
    if (!app.RunWhileLoading()) throw std::runtime_error("The game doesn't finish loading.");
    if (!app.Shoot().Save(file)) throw std::runtime_error(file + " can't be written.");
}

void Start(int count, char** words) {
    AppOptions options = AppOptions::ForGame(Display::Window);
    options.ReadCommandLine(count, words);
    if (std::ranges::count(options.arguments, "--help") > 0) return void(std::cout << usage);
    const std::optional<std::string> picture = options.TakeOption("--picture");
    RefuseUnknownOptions(options.arguments);
    ExpectContent();
    if (picture) options.display = Display::Offscreen;
    if (options.dataFolder.empty()) options.dataFolder = SystemDataFolder();

    const FolderLock lock(options.dataFolder);
    App app(options);
    picture ? TakePicture(app, *picture) : app.Play();
}

}  // namespace
}  // namespace tallivar

int main(int argc, char** argv) try { tallivar::Start(argc, argv); } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
