#pragma once

#include <typeinfo>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "game/battle/hit/projectiles/ProjectileComponent.h"
#include "game/battle/hit/projectiles/ProjectileRecords.h"

namespace tallivar {

class ClassType;

// Manages the current components of a projectile. A removed component stays on its object but is disabled. When the projectile is removed,
// the components of its template are restored.
class ProjectileComponentManager {
public:
    explicit ProjectileComponentManager(ProjectileBase& projectile) : projectile_(projectile) {}

    // Adds a component of exactly this class, and returns it. Reuses an existing one if there is one. Returns null if the class is abstract
    // or isn't a projectile component.
    ProjectileComponent* AddComponent(const ClassType& type);
    void AddComponent(ProjectileComponent& component);
    // Removes all components for which the function returns true. Returns their number.
    int RemoveAllComponent(FunctionRef<bool(const ProjectileComponent&)> unwanted);

    template <class T>
    T* FindComponent() const {
        return static_cast<T*>(Find(Component::CastTo<T>));
    }
    // The components in the order in which they are called: the highest priority is first.
    const std::vector<Ref<ProjectileComponent>>& Components() const { return components_; }

    // Store the data for movement or rotation, and pass it to all components
    void InitMoveComponent(const ProjectileComponent_MoveData& data);
    void InitRotateComponent(const ProjectileComponent_RotateData& data);
    ProjectileComponent_MoveData cacheMoveData;
    ProjectileComponent_RotateData cacheRotateData;

    // Calls a function for each component in order. Stops and returns false as soon as a component has removed or restarted the projectile.
    bool ForEach(FunctionRef<void(ProjectileComponent&)> call) const;
    // Lists all enabled components at and below the projectile's object.
    void Gather();

private:
    void* Find(Component::Cast cast) const;
    void Insert(ProjectileComponent& component);

    ProjectileBase& projectile_;
    std::vector<Ref<ProjectileComponent>> components_;
};

}  // namespace tallivar
