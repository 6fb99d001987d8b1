#pragma once

#include <cstddef>

namespace tallivar {

// The listeners of all events whose objects still live. For finding leaks: an object that adds itself again and again makes this grow.
std::size_t CountLivingListeners();

}  // namespace tallivar
