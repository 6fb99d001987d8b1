#pragma once

#include "game/world/interaction/Interactable.h"

namespace tallivar {

// Opens the window for choosing a level, from which a run starts.
class StartBattlePortal final : public InteractableBase {
public:
    void Interact(SceneObject& entity, std::function<void()> onComplete) override;
};

// Kills all enemies and moves on to the next room.
class TeleporalNextMapPortal final : public InteractableBase {
public:
    void Interact(SceneObject& entity, std::function<void()> onComplete) override;
};

}  // namespace tallivar
