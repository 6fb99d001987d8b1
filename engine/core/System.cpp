/*
 * Forwards requests to the platform given to Begin, and answers from its own fields when there is
 * none. Reports of focus and background come from the other direction: they update flags, from
 * which RenewPause alone derives whether the program is paused. Listeners hear only of changes,
 * not of repeated reports.
 */
#include "engine/core/System.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <system_error>

#include "engine/core/Log.h"
#include "engine/core/Platform.h"
#include "engine/core/files/FileWriter.h"

namespace tallivar {
namespace {

bool IsWebAddress(std::string_view address) {
    // Where char is signed, bytes of UTF-8 above 127 would be negative and count as control
    // characters without the unsigned type.
    const auto isControl = [](unsigned char letter) { return letter < ' '; };
    return (address.starts_with("http://") || address.starts_with("https://")) && std::ranges::none_of(address, isControl);
}

std::filesystem::path MakeTemporaryFolder() {
    std::string path = std::filesystem::temp_directory_path() / "tallivar-XXXXXX";
    // mkdtemp replaces the X's in the string itself, so path holds the final name afterwards.
    if (!mkdtemp(path.data())) throw std::system_error(errno, std::generic_category(), path);
    return path;
}

}  // namespace

System::~System() {
    std::error_code ignored;
    // Only DataFolder sets this field, so a folder given to Begin is never deleted here. The error
    // code keeps a failed deletion from throwing out of the destructor.
    if (!temporaryFolder_.empty()) std::filesystem::remove_all(temporaryFolder_, ignored);
}

void System::Begin(Start start, Platform* platform) {
    start_ = std::move(start);
    platform_ = platform;
    if (start_.dataFolder.empty()) return;

    std::error_code error;
    std::filesystem::create_directories(start_.dataFolder, error);
    if (error) Log::Error("The data folder {0} can't be made: {1}", start_.dataFolder.string(), error.message());
}

const std::filesystem::path& System::DataFolder() {
    if (start_.dataFolder.empty()) start_.dataFolder = temporaryFolder_ = MakeTemporaryFolder();
    return start_.dataFolder;
}

std::string System::Clipboard() const { return platform_ ? platform_->Clipboard() : clipboard_; }

void System::SetClipboard(std::string text) {
    clipboard_ = std::move(text);
    if (platform_) platform_->SetClipboard(clipboard_);
}

bool System::OpenAddress(const std::string& address) {
    if (!IsWebAddress(address)) {
        Log::Warning("Only http and https addresses are opened, not \"{0}\".", address);
        return false;
    }
    lastOpenedAddress_ = address;
    return !platform_ || platform_->OpenAddress(address);
}

void System::KeepAwake(bool awake) {
    if (platform_) platform_->KeepAwake(awake);
}

bool System::StillLoads() {
    bool loads = false;
    onAskedIfLoading.Raise(loads);
    return loads;
}

void System::ReportFocus(bool hasFocus) {
    if (hasFocus == hasFocus_) return;
    hasFocus_ = hasFocus;
    onFocus.Raise(hasFocus);
    RenewPause();
}

void System::ReportBackground(bool inBackground) {
    inBackground_ = inBackground;
    RenewPause();
}

void System::RenewPause() {
    // Being in the background pauses in any case, a lost focus only if runsInBackground is false.
    const bool paused = inBackground_ || (!hasFocus_ && !runsInBackground);
    if (paused == paused_) return;
    paused_ = paused;
    onPaused.Raise(paused);
    // Follows the event, so that files which listeners hand over while pausing can be saved too.
    if (paused) The<FileWriter>().SaveWhatIsPending();
}

}  // namespace tallivar
