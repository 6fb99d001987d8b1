/*
 * Releases unused assets one frame after the request, by starting a task that nobody awaits.
 */
#include "game/Framework/pools/GCManager.h"

#include "engine/assets/Assets.h"
#include "engine/core/time/Task.h"

namespace tallivar {
namespace {

Task<> ReleaseNextFrame() {
    co_await NextFrame();
    The<Assets>().ReleaseUnused();
}

}  // namespace

void GCManager::MemFree() { ReleaseNextFrame(); }

}  // namespace tallivar
