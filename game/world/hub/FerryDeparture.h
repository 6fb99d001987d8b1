#pragma once

#include <string>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class CharacterTotalController;
class Director;

// The way from the last window into a run: it stores the choices, plays the boarding, and starts the run when that posts
// ON_TELEPORT_OUT_END or stops. It stands in the square's scene, so a departure ends with that.
class FerryDeparture final : public SceneSingleton<FerryDeparture> {
public:
    static void Describe(Fields<FerryDeparture>& f);

    Ref<Director> director;
    std::string audioId;

    // Meanwhile no input reaches the square.
    static bool IsInProgress() { return HasInstance() && CurrentInstance()->inProgress_; }
    // Does nothing during another departure.
    void Begin(int heroId, int skillId);

    void OnFrame() override;
    void OnDisabled() override { SetInProgress(false); }

private:
    void SetInProgress(bool inProgress);
    void PlayBoarding(CharacterTotalController& hero) const;
    void OnTeleportOutEnd();

    bool inProgress_ = false;
};

}  // namespace tallivar
