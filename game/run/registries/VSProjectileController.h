#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/time/Routine.h"

namespace tallivar {

class ProjectileBase;

// The projectiles in flight, of both sides. They add and remove themselves, and are cleared when the run is reset.
class VSProjectileController : public Object {
public:
    // Add or remove a projectile in flight. Adding it again does nothing
    void AddProjectile(ProjectileBase& projectile);
    void RemoveProjectile(ProjectileBase& projectile);

    int ActiveCount() const { return static_cast<int>(projectiles_.size()); }
    // The projectiles in flight, in the order in which their objects were created. An entry is empty if its object was destroyed in flight.
    const std::vector<Ref<ProjectileBase>>& Projectiles() const { return projectiles_; }

    void ClearProjectileList();
    Routine ClearProjectileListBudgeted(int maxPerFrame);
    void Reset() { ClearProjectileList(); }

private:
    bool ClearLast();

    std::vector<Ref<ProjectileBase>> projectiles_;
};

}  // namespace tallivar
