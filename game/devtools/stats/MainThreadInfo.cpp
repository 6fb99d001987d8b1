#include "game/devtools/stats/MainThreadInfo.h"

#include <atomic>
#include <thread>

namespace tallivar {
namespace {

// Belongs to the process and not to the engine, which other threads must not touch.
std::atomic<std::thread::id> mainThread;

}  // namespace

void MainThreadInfo::CaptureMainThreadInfo() { mainThread = std::this_thread::get_id(); }

bool MainThreadInfo::IsInMainThread() { return mainThread == std::this_thread::get_id(); }

}  // namespace tallivar
