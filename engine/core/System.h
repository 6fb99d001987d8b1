#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/The.h"

namespace tallivar {

class Platform;

// The operating system, as the game sees it: The<System>(). In tests and scripts it is simulated and changes nothing outside.
class System {
public:
    // How the program was started. An empty data folder stands for a temporary one that goes with the engine.
    struct Start {
        std::vector<std::string> arguments;
        std::filesystem::path dataFolder;
        std::string language = "en";
    };

    System() = default;
    System(const System&) = delete;
    ~System();

    // The arguments are those that the engine didn't take for itself. The language is the system's: "en", "zh-CN", "de-AT".
    const std::vector<std::string>& Arguments() const { return start_.arguments; }
    const std::string& Language() const { return start_.language; }
    // Where the player's own files go: saves, preferences. The folder exists.
    const std::filesystem::path& DataFolder();
    // True wherever frames are played by hand. Then nothing may end by real time, and no real device is opened.
    bool IsSimulated() const { return !platform_; }

    // Services. Only http and https addresses are opened.
    std::string Clipboard() const;
    void SetClipboard(std::string text);
    bool OpenAddress(const std::string& address);
    const std::string& LastOpenedAddress() const { return lastOpenedAddress_; }
    void KeepAwake(bool awake);

    // Pace. A frame rate up to 0 means as fast as the display.
    int frameRate = 60;
    bool runsInBackground = true;

    // The player turns away and comes back. While paused, no frame is played.
    bool HasFocus() const { return hasFocus_; }
    bool IsPaused() const { return paused_; }
    Event<bool> onFocus;
    Event<bool> onPaused;
    Event<> onLowMemory;

    // The program ends after this frame; a script only notes the wish. "onQuit" comes once, while everything still lives.
    void Quit() { wantsToQuit_ = true; }
    bool WantsToQuit() const { return wantsToQuit_; }
    Event<> onQuit;

    // Raised by StillLoads: listeners that still load set the flag. Pictures of the game are taken when none does.
    bool StillLoads();
    Event<bool&> onAskedIfLoading;

    // For the application and for tests.
    void Begin(Start start, Platform* platform = nullptr);
    void ReportFocus(bool hasFocus);
    void ReportBackground(bool inBackground);

private:
    void RenewPause();

    Start start_;
    Platform* platform_ = nullptr;
    std::filesystem::path temporaryFolder_;
    std::string clipboard_, lastOpenedAddress_;
    bool hasFocus_ = true, inBackground_ = false, paused_ = false, wantsToQuit_ = false;
};

}  // namespace tallivar
