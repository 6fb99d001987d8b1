#pragma once

#include <string>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class CharacterTotalController;
class Director;

// The departure from the square into a run. It stores the player's choices, plays the boarding timeline, and starts the run when the
// timeline posts ON_TELEPORT_OUT_END or stops. It belongs to the square's scene, so a departure ends when the scene is left.
class FerryDeparture final : public SceneSingleton<FerryDeparture> {
public:
    static void Describe(Fields<FerryDeparture>& f);

    Ref<Director> director;
    std::string audioId;

    // Whether a departure is in progress. Meanwhile the square receives no input.
    static bool IsInProgress() { return HasInstance() && CurrentInstance()->inProgress_; }
    // Starts a departure with this hero and special attack. Does nothing during another departure.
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
