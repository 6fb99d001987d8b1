#pragma once

#include <cstdint>
#include <string_view>

namespace tallivar {

// Hands free memory back to the system once the player has left a fight, and says what that cost and what is still in use.
class BattleGcDiagnostics {
public:
    static void CollectAfterBattleExit(std::string_view reason);

    // Figures of the last collection; memory is in bytes
    static int64_t LastCollectElapsedMs();
    static int64_t LastManagedMemoryBefore();
    static int64_t LastManagedMemoryAfter();
};

}  // namespace tallivar
