#pragma once

#include "game/world/rooms/SceneMapInitter.h"

namespace tallivar {

// The map of the tutorial: a single room with its own view, and a comic before the hero enters.
class TutorialsMapInitter final : public SceneMapInitter {
public:
    Task<> Prologue() override;
    void BattleStartPreparer() override {}
    void SwitchNextRoom(int) override {}

private:
    int RoomPlanId() const override;
};

// Plays the tutorial's opening, before the hero enters. Defined beside the tutorial's script.
Task<> PlayTutorialPrologue();

}  // namespace tallivar
