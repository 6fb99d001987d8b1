#include "game/devtools/stats/DeepProfiler.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "game/devtools/stats/MainThreadInfo.h"

#include <unistd.h>
#include <algorithm>
#include <chrono>
#include <cstdio>

namespace tallivar {
namespace {

using Watcher = ThreadLocalDeepProfiler::Watcher;
using Watchers = std::vector<const Watcher*>;

constexpr int deepestIndent = 49;

// All regions with the same label.
struct LabelGroup {
    std::string_view label;
    int count = 0;
    double totalTime = 0;
    double selfTime = 0;
    Watchers children;
};

// Returns the groups in the order in which their labels first appear.
std::vector<LabelGroup> GroupByLabel(const Watchers& watchers) {
    std::vector<LabelGroup> groups;
    for (const Watcher* watcher : watchers) {
        auto group = std::ranges::find(groups, watcher->label, &LabelGroup::label);
        if (group == groups.end()) group = groups.emplace(groups.end());
        group->label = watcher->label;
        ++group->count;
        group->totalTime += watcher->elapsedMilliseconds;
        group->selfTime += watcher->elapsedMilliseconds;
        for (const Watcher& child : watcher->children) {
            group->selfTime -= child.elapsedMilliseconds;
            group->children.push_back(&child);
        }
    }
    return groups;
}

// Also adds every visited region to `all`.
void AppendTree(std::string& report, const Watchers& siblings, int depth, Watchers& all) {
    all.insert(all.end(), siblings.begin(), siblings.end());
    for (const LabelGroup& group : GroupByLabel(siblings)) {
        for (int level = 0; level < std::min(depth, deepestIndent); ++level) report += " -";
        report += Format(" {0:0.0000}ms ", group.totalTime);
        if (depth > 0 || !group.children.empty()) report += Format("(自身消耗: {0:0.0000} ms) ", group.selfTime);  // own time
        if (group.count > 1) report += Format("{0}x ", group.count);
        report.append(group.label).append("\n");
        AppendTree(report, group.children, depth + 1, all);
    }
}

void AppendHotspots(std::string& report, const Watchers& all) {
    std::vector<LabelGroup> groups = GroupByLabel(all);
    std::ranges::stable_sort(groups, std::greater(), &LabelGroup::selfTime);
    // "Hotspots", "total"
    report += "热点分析\n" + std::string(40, '-') + "\n";
    for (const LabelGroup& group : groups)
        report += Format("{0}x {1} -> {2:0.0000} ms (总计 (w/children): {3:0.0000} ms)\n", group.count, group.label, group.selfTime,
                         group.totalTime);
}

std::string Report(const Watcher& root) {
    // "Main thread; thread"
    std::string report = MainThreadInfo::IsInMainThread() ? "--- 主线程 ---\n" : Format("--- 线程 {0} ---\n", gettid());
    Watchers all;
    AppendTree(report, {&root}, 0, all);
    report += "\n\n";
    AppendHotspots(report, all);
    return report;
}

// Only the main thread may use the log and its listeners, so other threads print directly.
void Say(LogLevel level, const std::string& text) {
    if (MainThreadInfo::IsInMainThread()) return Log::Write(level, text);
    std::fprintf(stderr, "%s\n", text.c_str());
}

double RealMilliseconds() { return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

}  // namespace

ThreadLocalDeepProfiler::ThreadLocalDeepProfiler() : ThreadLocalDeepProfiler(RealMilliseconds) {}

ThreadLocalDeepProfiler::ThreadLocalDeepProfiler(std::function<double()> clock) : clock_(std::move(clock)) {}

void ThreadLocalDeepProfiler::Start(std::string_view label) {
    Watcher& watcher = open_.emplace_back();
    watcher.label = label;
    watcher.startedAt = clock_();
}

void ThreadLocalDeepProfiler::End() {
    if (open_.empty()) {
        Say(LogLevel::Error, "没有需要停止的性能分析");  // no measurement is running
        return;
    }
    Watcher ended = std::move(open_.back());
    open_.pop_back();
    ended.elapsedMilliseconds = clock_() - ended.startedAt;
    if (open_.empty())
        Say(LogLevel::Info, "性能分析\n" + Report(ended));  // measured
    else
        open_.back().children.push_back(std::move(ended));
}

ThreadLocalDeepProfiler& DeepProfiler::Get() {
    thread_local ThreadLocalDeepProfiler profiler;
    return profiler;
}

}  // namespace tallivar
