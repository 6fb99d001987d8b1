#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Stopwatches for the nested regions of one thread. When the outermost region ends it logs them as a tree, and then by the time
// that each label spent itself.
class ThreadLocalDeepProfiler {
public:
    // A measured region, with those that ended inside it.
    struct Watcher {
        std::string label;
        double startedAt = 0;
        double elapsedMilliseconds = 0;
        std::vector<Watcher> children;
    };

    // Reads the real time, or a clock that answers milliseconds.
    ThreadLocalDeepProfiler();
    explicit ThreadLocalDeepProfiler(std::function<double()> clock);

    void Start(std::string_view label = {});
    void End();

private:
    std::function<double()> clock_;
    std::vector<Watcher> open_;
};

// Marks stretches of work that are worth measuring. The marks cost nothing and measure nothing: to get figures, put `Get().` before them.
class DeepProfiler {
public:
    static void Start(std::string_view /*label*/ = {}) {}
    static void End() {}

    // The calling thread's profiler.
    static ThreadLocalDeepProfiler& Get();
};

}  // namespace tallivar
