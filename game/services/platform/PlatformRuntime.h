#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/Framework/boot/Singleton.h"

namespace tallivar {

// Prepares the platform before the game is entered. Start-up waits for this, but no current platform needs it.
struct PlatformRuntimeInitializer {
    static Task<bool> InitializeAsync() { co_return true; }
};

// Placeholders for a store's client library, which this build doesn't have.
class SteamHelper : public Singleton<SteamHelper> {};

class SteamManager : public SceneSingleton<SteamManager> {
public:
    static void Init(std::uint32_t appId) { instance()->appId_ = appId; }
    static bool Initialized() { return false; }
    std::uint32_t AppId() const { return appId_; }

    void Init() override { GetObject().SetName("SteamManager"); }

private:
    std::uint32_t appId_ = 0;
};

}  // namespace tallivar
