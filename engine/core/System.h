#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/The.h"

namespace tallivar {

class Platform;

// The operating system's services: The<System>(). In tests and scripts they are simulated and change nothing outside the program.
class System {
public:
    // How the program was started. With an empty data folder, a temporary one is used and deleted with the engine.
    struct Start {
        std::vector<std::string> arguments;
        std::filesystem::path dataFolder;
        std::string language = "en";
    };

    System() = default;
    System(const System&) = delete;
    ~System();

    // The command line arguments that the engine didn't use itself. Language() is the system's language, for example "en", "zh-CN" or
    // "de-AT".
    const std::vector<std::string>& Arguments() const { return start_.arguments; }
    const std::string& Language() const { return start_.language; }
    // The folder for the player's files: saves and preferences. It is created if necessary.
    const std::filesystem::path& DataFolder();
    // True in tests and scripts, which play each frame by a call. Nothing may then depend on real time, and no real device is opened.
    bool IsSimulated() const { return !platform_; }

    // The clipboard, and web addresses to open in the browser. Only http and https addresses are opened.
    std::string Clipboard() const;
    void SetClipboard(std::string text);
    bool OpenAddress(const std::string& address);
    const std::string& LastOpenedAddress() const { return lastOpenedAddress_; }
    void KeepAwake(bool awake);

    // The number of frames a second. With 0 or less, frames are as fast as the display.
    int frameRate = 60;
    bool runsInBackground = true;

    // While the program is paused, no frame is played. onFocus is raised when the window gains or loses the focus, onPaused when a pause
    // begins or ends.
    bool IsPaused() const { return paused_; }
    Event<bool> onFocus;
    Event<bool> onPaused;
    Event<> onLowMemory;

    // Ends the program after this frame. In tests and scripts it goes on, and only WantsToQuit returns true. "onQuit" is raised once when
    // the program ends, while all objects still exist.
    void Quit() { wantsToQuit_ = true; }
    bool WantsToQuit() const { return wantsToQuit_; }
    Event<> onQuit;

    // Returns whether anything is still loading. It asks by raising onAskedIfLoading, in which a listener that is still loading sets the
    // flag to true. Screenshots wait until nothing loads.
    bool StillLoads();
    Event<bool&> onAskedIfLoading;

    // Called by the application and by tests, to start these services and to report changes of the window.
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
