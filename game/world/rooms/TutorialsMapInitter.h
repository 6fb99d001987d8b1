#pragma once

#include "game/world/rooms/SceneMapInitter.h"

namespace tallivar {

// The map of the tutorial, which is a single room. Before the hero enters, it opens the tutorial's own battle view and a comic.
class TutorialsMapInitter final : public SceneMapInitter {
public:
    Task<> Prologue() override;
    void BattleStartPreparer() override {}
    void SwitchNextRoom(int) override {}

private:
    int RoomPlanId() const override;
};

// Opens the tutorial's battle view and plays the comic before the hero enters. Defined beside the tutorial's script.
Task<> PlayTutorialPrologue();

}  // namespace tallivar
