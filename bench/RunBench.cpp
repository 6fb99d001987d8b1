// A whole run by the pilot, undrawn. Tuning the game takes hundreds of them.
#include <ctime>

#include "engine/app/App.h"
#include "engine/core/Log.h"
#include "engine/core/script/Script.h"
#include "tools/bench/Bench.h"

namespace tallivar {

// Each app step adds its processor time to inFrames. What remains of the total is the script's own
// work: 8.5 seconds in frames out of 10 would give 15 percent.
BENCH(WholeRun) {
    const bool wasPrinted = Log::SetPrinted(false);
    App app(AppOptions::ForGame(Display::None));
    std::clock_t inFrames = 0;
    Script script([&] {
        const std::clock_t start = std::clock();
        app.Step();
        inFrames += std::clock() - start;
    });

    script.Run("start", "begin neva 101 1\nqa \"/tgm 1\"");
    // The start script has stepped the app too, so the sum is cleared to cover the same stretch as
    // the total.
    inFrames = 0;
    const std::clock_t start = std::clock();
    const bool hasEnded = script.Run("run", "pilot good end").empty();
    const double total = static_cast<double>(std::clock() - start);
    Log::SetPrinted(wasPrinted);

    bench.Figure("runs that didn't end", !hasEnded, 0);
    bench.Detail("a whole run", total / CLOCKS_PER_SEC);
    bench.Figure("percent of it that are the pilot's own", 100 * (1 - static_cast<double>(inFrames) / total), 20);
}

}  // namespace tallivar
