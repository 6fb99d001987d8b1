/*
 * Ties a use of SDL's subsystems to the lifetime of an object, and turns SDL's errors into
 * exceptions.
 */
#include "engine/input/SdlSubsystem.h"

#include <SDL.h>

#include <stdexcept>

#include "engine/core/text/Format.h"

namespace tallivar {

SdlSubsystem::SdlSubsystem(uint32_t flags, const char* whatFailed) : flags_(flags) {
    // After a throw here the destructor doesn't run, so a failed start isn't ended.
    if (SDL_InitSubSystem(flags) != 0) ThrowSdlError(whatFailed);
}

SdlSubsystem::~SdlSubsystem() { SDL_QuitSubSystem(flags_); }

void ThrowSdlError(const char* whatFailed) { throw std::runtime_error(Format("{0}: {1}", whatFailed, SDL_GetError())); }

}  // namespace tallivar
