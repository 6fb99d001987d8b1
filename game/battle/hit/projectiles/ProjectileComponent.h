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

// A behaviour of a projectile, at or below its object: how it moves, how it rotates, or what ends it. The component manager calls all
// enabled components in order of descending priority. Each call may remove the projectile.
class ProjectileComponent : public Component {
public:
    virtual int Priority() const { return 0; }

    // Called when the component is added, and when the projectile is started with `Init`.
    virtual void Init() {}
    // Called when the projectile gets new data for its movement
    virtual void InitWithMoveData(const ProjectileComponent_MoveData& data) {}
    virtual void InitWithRotateData(const ProjectileComponent_RotateData& data) {}
    // Called in each physics step, before the search for contacts.
    virtual void Tick(float deltaTime) {}
    // Called when the projectile has damaged a target. The hit isn't fully processed yet, so don't end the projectile here, but in
    // `AfterContact`.
    virtual void OnHit(const BeHurtInfo& info) {}
    // Called after a contact was processed. The projectile is at the position where it has touched the collider.
    virtual void AfterContact(Collider& other) {}
    // Called when the projectile has hit a wall.
    virtual void OnWall(Vec3 normal) {}
    // Called when the projectile returns to its pool. Only needed by components that are added while the projectile flies, because all
    // others are restored from the template.
    virtual void ClearRuntimeState() {}

protected:
    ProjectileBase& Projectile() const { return *projectile_; }

private:
    friend class ProjectileComponentManager;

    ProjectileBase* projectile_ = nullptr;  // the projectile at or above this object
};

}  // namespace tallivar
