#pragma once

#include <cstdint>

namespace tallivar {

// Keeps a part of SDL initialised. SDL counts the users, so several of these may exist at the same time.
class SdlSubsystem {
public:
    // Initialises the parts of SDL that the flags name. Throws if that fails, with this beginning of the message.
    explicit SdlSubsystem(uint32_t flags, const char* whatFailed = "SDL can't be started");
    SdlSubsystem(const SdlSubsystem&) = delete;
    ~SdlSubsystem();

private:
    uint32_t flags_;
};

// Throws SDL's error message for the call that has just failed.
[[noreturn]] void ThrowSdlError(const char* whatFailed);

}  // namespace tallivar
