/*
 * Gives free heap memory back to the system and keeps the duration and the bytes in use before and
 * after for the getters. The "managed memory" in the log line is the heap of malloc.
 */
#include "game/devtools/stats/BattleGcDiagnostics.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/text/Format.h"

#include <malloc.h>
#include <chrono>

namespace tallivar {
namespace {

struct LastCollection {
    int64_t elapsedMs = 0;
    int64_t bytesBefore = 0;
    int64_t bytesAfter = 0;
};

int64_t BytesInUse() {
    // The word `struct` is needed because the function of the same name hides the type. The sum
    // covers ordinary blocks and those that malloc has mapped separately.
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<int64_t>(heap.uordblks + heap.hblkhd);
}

}  // namespace

void BattleGcDiagnostics::CollectAfterBattleExit(std::string_view reason) {
    using namespace std::chrono;
    LastCollection& last = The<LastCollection>();
    last.bytesBefore = BytesInUse();
    const auto start = steady_clock::now();
    // Releases only memory that is already free, so both byte counts may be equal.
    malloc_trim(0);
    last.elapsedMs = duration_cast<milliseconds>(steady_clock::now() - start).count();
    last.bytesAfter = BytesInUse();
    Log::Info(Format("[BattleGC] {0} forced GC cost {1} ms, managed memory {2} -> {3} bytes.", reason, last.elapsedMs, last.bytesBefore,
                     last.bytesAfter));
}

int64_t BattleGcDiagnostics::LastCollectElapsedMs() { return The<LastCollection>().elapsedMs; }

int64_t BattleGcDiagnostics::LastManagedMemoryBefore() { return The<LastCollection>().bytesBefore; }

int64_t BattleGcDiagnostics::LastManagedMemoryAfter() { return The<LastCollection>().bytesAfter; }

}  // namespace tallivar
