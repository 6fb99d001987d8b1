#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Collider;
class ProjectileBase;
struct BeHurtInfo;
struct ProjectileComponent_MoveData;
struct ProjectileComponent_RotateData;

// One behaviour of a projectile, on its object or below it: how it moves, how it turns, what ends it. The projectile's manager runs the
// enabled ones, in descending priority. Any of the calls may clear the projectile.
class ProjectileComponent : public Component {
public:
    virtual int Priority() const { return 0; }

    // It has joined the projectile, or the projectile's `Init` has been called.
    virtual void Init() {}
    // The projectile has been given a record
    virtual void InitWithMoveData(const ProjectileComponent_MoveData& data) {}
    virtual void InitWithRotateData(const ProjectileComponent_RotateData& data) {}
    // In each physics step, before the projectile looks for contacts.
    virtual void Tick(float deltaTime) {}
    // The projectile's damage has landed. The hit is still going on, so end the projectile in `AfterContact`.
    virtual void OnHit(const BeHurtInfo& info) {}
    // The projectile stands at a contact, which its volume has just been told of.
    virtual void AfterContact(Collider& other) {}
    // It has flown into a wall.
    virtual void OnWall(Vec3 normal) {}
    // For one that was added in flight, and so has no template to be restored from: the projectile goes back to its pool.
    virtual void ClearRuntimeState() {}

protected:
    ProjectileBase& Projectile() const { return *projectile_; }

private:
    friend class ProjectileComponentManager;

    ProjectileBase* projectile_ = nullptr;  // on its own object or above it
};

}  // namespace tallivar
