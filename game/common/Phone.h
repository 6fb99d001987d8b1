#pragma once

namespace tallivar {

// True if this build is for phones and tablets, which have neither a keyboard nor windows.
#ifdef __ANDROID__
constexpr bool isPhone = true;
#else
constexpr bool isPhone = false;
#endif

}  // namespace tallivar
