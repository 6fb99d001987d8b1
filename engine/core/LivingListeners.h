#pragma once

#include <cstddef>

namespace tallivar {

// The listeners of all events whose objects still live. It is for finding leaks: whoever adds himself twice shows here.
std::size_t CountLivingListeners();

}  // namespace tallivar
