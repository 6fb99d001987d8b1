#pragma once

#include <cstdint>

namespace tallivar {

// Keeps a part of SDL running. SDL counts its users, so any number of these may overlap.
class SdlSubsystem {
public:
    // Throws if it can't be started.
    explicit SdlSubsystem(uint32_t flags);
    SdlSubsystem(const SdlSubsystem&) = delete;
    ~SdlSubsystem();

private:
    uint32_t flags_;
};

// Throws what SDL has to say about the call that has just failed.
[[noreturn]] void ThrowSdlError(const char* whatFailed);

}  // namespace tallivar
