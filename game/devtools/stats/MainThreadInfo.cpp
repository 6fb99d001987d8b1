#include "game/devtools/stats/MainThreadInfo.h"

#include <atomic>
#include <cstdio>
#include <thread>

namespace tallivar {
namespace {

// Belongs to the process and not to the engine, which other threads must not touch.
std::atomic<std::thread::id> mainThread;
std::atomic_bool hasWarned;

}  // namespace

void MainThreadInfo::CaptureMainThreadInfo() { mainThread = std::this_thread::get_id(); }

bool MainThreadInfo::IsInMainThread() {
    const std::thread::id noted = mainThread;
    // Asked before the start-up has noted it. That may be any thread, so this goes past the log.
    if (noted == std::thread::id() && !hasWarned.exchange(true)) std::fputs("在MainThreadInfo初始化之前调用到了\n", stderr);
    return noted == std::this_thread::get_id();
}

}  // namespace tallivar
