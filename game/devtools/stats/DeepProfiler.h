#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Measures nested regions of code on one thread. When the outermost region ends, logs all regions as a tree, and then the labels sorted by
// their own time.
class ThreadLocalDeepProfiler {
public:
    // A measured region, with the completed regions inside it.
    struct Watcher {
        std::string label;
        double startedAt = 0;
        double elapsedMilliseconds = 0;
        std::vector<Watcher> children;
    };

    // Creates a profiler that measures the real time, or the time that `clock` returns in milliseconds.
    ThreadLocalDeepProfiler();
    explicit ThreadLocalDeepProfiler(std::function<double()> clock);

    void Start(std::string_view label = {});
    void End();

private:
    std::function<double()> clock_;
    std::vector<Watcher> open_;
};

// Marks regions of code that are worth measuring. The marks themselves do nothing. To measure a region, insert `Get().` before them.
class DeepProfiler {
public:
    static void Start(std::string_view /*label*/ = {}) {}
    static void End() {}

    // Returns the profiler for the thread that calls this.
    static ThreadLocalDeepProfiler& Get();
};

}  // namespace tallivar
