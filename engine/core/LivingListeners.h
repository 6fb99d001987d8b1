#pragma once

#include <cstddef>

namespace tallivar {

// For finding leaks: the number of listeners of all events whose objects still exist. It grows if an object subscribes again and again.
std::size_t CountLivingListeners();

}  // namespace tallivar
