#pragma once

#include <cstdint>

namespace tallivar {

// Keeps a part of SDL initialised. SDL counts the users, so several of these may exist at the same time.
class SdlSubsystem {
public:
    // Initialises the parts of SDL that the flags name. Throws if that fails.
    explicit SdlSubsystem(uint32_t flags);
    SdlSubsystem(const SdlSubsystem&) = delete;
    ~SdlSubsystem();

private:
    uint32_t flags_;
};

// Throws SDL's error message for the call that has just failed.
[[noreturn]] void ThrowSdlError(const char* whatFailed);

}  // namespace tallivar
