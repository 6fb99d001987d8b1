#include <chrono>

#include "engine/app/App.h"
#include "engine/core/scene/Scenes.h"
#include "tools/bench/Bench.h"

namespace tallivar {

// What the game goes on loading behind its first scene doesn't count. The software renderer's time does.
BENCH(Start) {
    const auto start = std::chrono::steady_clock::now();
    App app(AppOptions::ForGame(Display::Offscreen));
    while (Scenes::IsLoading()) app.Step();
    KeepResult(app.Shoot());
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    bench.Figure("ms to the first picture", taken.count(), 500);
}

}  // namespace tallivar
