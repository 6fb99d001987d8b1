#pragma once

#include <cstdint>
#include <string_view>

namespace tallivar {

// Returns free memory to the system after a fight, and logs how long that took and how much memory is still in use.
class BattleGcDiagnostics {
public:
    static void CollectAfterBattleExit(std::string_view reason);

    // Return how long the last release of memory took, and how many bytes were in use before and after it
    static int64_t LastCollectElapsedMs();
    static int64_t LastManagedMemoryBefore();
    static int64_t LastManagedMemoryAfter();
};

}  // namespace tallivar
