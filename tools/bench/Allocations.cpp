#include "tools/bench/Allocations.h"

#include <algorithm>
#include <cstdlib>
#include <new>

namespace {

thread_local int64_t allocations = 0;

void* Counted(void* memory) {
    if (!memory) throw std::bad_alloc();
    ++allocations;
    return memory;
}

}  // namespace

int64_t tallivar::AllocationsSoFar() { return allocations; }

// All other forms of "new" call one of these two, and the library's "delete" is "free".
void* operator new(std::size_t size) { return Counted(std::malloc(std::max<std::size_t>(size, 1))); }

void* operator new(std::size_t size, std::align_val_t alignment) {
    const auto step = static_cast<std::size_t>(alignment);
    return Counted(std::aligned_alloc(step, (size / step + 1) * step));
}
