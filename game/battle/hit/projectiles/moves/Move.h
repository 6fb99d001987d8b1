#pragma once

#include "game/battle/hit/projectiles/ProjectileComponent.h"
#include "game/battle/hit/projectiles/ProjectileRecords.h"

namespace tallivar {

// A way in which a projectile moves. It does nothing until it has been given a record. A copy of the projectile goes on from its new place.
class Move : public ProjectileComponent {
public:
    static void Describe(Fields<Move>& f);

    void InitWithMoveData(const ProjectileComponent_MoveData& data) final;
    // All moves of a projectile share one direction.
    Vec3 MoveDir() const;

    int Priority() const override { return 100; }
    void Tick(float deltaTime) final;
    void ClearRuntimeState() override { hasData_ = false; }

protected:
    // The record has come. By default the projectile goes to its position and takes its direction.
    virtual void Begin();
    // One step, which `elapsed_` includes already.
    virtual void Advance(float deltaTime) = 0;

    float Speed() const;
    Vec3 Position() const;
    void SetPosition(Vec3 position) const;
    // The object that the record binds it to. Once that is gone or inactive, this clears the projectile and answers null.
    const SceneObject* BoundOrEnd() const;

    ProjectileComponent_MoveData data_;
    float elapsed_ = 0;

private:
    bool hasData_ = false;
};

}  // namespace tallivar
