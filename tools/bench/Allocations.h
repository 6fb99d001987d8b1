#pragma once

#include <cstdint>

namespace tallivar {

// How often this thread has called "new" so far.
int64_t AllocationsSoFar();

}  // namespace tallivar
