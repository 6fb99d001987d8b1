#pragma once

#include "game/battle/hit/projectiles/ProjectileComponent.h"
#include "game/battle/hit/projectiles/ProjectileRecords.h"

namespace tallivar {

// The base class of components that move a projectile. They do nothing until they get data for the movement. A copied projectile continues
// from its own position.
class Move : public ProjectileComponent {
public:
    static void Describe(Fields<Move>& f);

    void InitWithMoveData(const ProjectileComponent_MoveData& data) final;
    // The direction of the projectile, which all its move components share.
    Vec3 MoveDir() const;

    int Priority() const override { return 100; }
    void Tick(float deltaTime) final;
    void ClearRuntimeState() override { hasData_ = false; }

protected:
    // Called when the projectile gets new move data. By default it sets the projectile's position and direction from it.
    virtual void Begin();
    // Moves the projectile in each physics step. `elapsed_` already includes this step.
    virtual void Advance(float deltaTime) = 0;

    float Speed() const;
    Vec3 Position() const;
    void SetPosition(Vec3 position) const;
    // Returns the object that the projectile follows. If that is destroyed or inactive, removes the projectile and returns null.
    const SceneObject* BoundOrEnd() const;

    ProjectileComponent_MoveData data_;
    float elapsed_ = 0;

private:
    bool hasData_ = false;
};

}  // namespace tallivar
