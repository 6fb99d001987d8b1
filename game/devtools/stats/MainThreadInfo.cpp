#include "game/devtools/stats/MainThreadInfo.h"

#include <atomic>
#include <cstdio>
#include <thread>

namespace tallivar {
namespace {

// Static, because other threads must not use the engine's objects.
std::atomic<std::thread::id> mainThread;
std::atomic_bool hasWarned;

}  // namespace

void MainThreadInfo::CaptureMainThreadInfo() { mainThread = std::this_thread::get_id(); }

bool MainThreadInfo::IsInMainThread() {
    const std::thread::id noted = mainThread;
    // Start-up hasn't called CaptureMainThreadInfo yet. This may be any thread, so the message doesn't go to the log.
    // "Called before MainThreadInfo was initialised"
    if (noted == std::thread::id() && !hasWarned.exchange(true)) std::fputs("在MainThreadInfo初始化之前调用到了\n", stderr);
    return noted == std::this_thread::get_id();
}

}  // namespace tallivar
