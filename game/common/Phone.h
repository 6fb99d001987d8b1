#pragma once

namespace tallivar {

// Whether this build is for phones and tablets, which have neither keys nor a window.
#ifdef __ANDROID__
constexpr bool isPhone = true;
#else
constexpr bool isPhone = false;
#endif

}  // namespace tallivar
