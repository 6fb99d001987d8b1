#pragma once

#include <typeinfo>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "game/battle/hit/projectiles/ProjectileComponent.h"
#include "game/battle/hit/projectiles/ProjectileRecords.h"

namespace tallivar {

class ClassType;

// The behaviours that a projectile has in its present life. One that is removed stays on its object, switched off, and the projectile's
// `Clear` brings back the template's set.
class ProjectileComponentManager {
public:
    explicit ProjectileComponentManager(ProjectileBase& projectile) : projectile_(projectile) {}

    // The component of exactly that class: the one it has, else one that it had, else a new one. Null if the class is abstract or no
    // projectile component.
    ProjectileComponent* AddComponent(const ClassType& type);
    void AddComponent(ProjectileComponent& component);
    // Answers how many it has removed.
    int RemoveAllComponent(FunctionRef<bool(const ProjectileComponent&)> unwanted);

    template <class T>
    T* FindComponent() const {
        return static_cast<T*>(Find(Component::CastTo<T>));
    }
    // In descending priority.
    const std::vector<Ref<ProjectileComponent>>& Components() const { return components_; }

    // Each keeps the record, and hands it to every move or rotate component
    void InitMoveComponent(const ProjectileComponent_MoveData& data);
    void InitRotateComponent(const ProjectileComponent_RotateData& data);
    ProjectileComponent_MoveData cacheMoveData;
    ProjectileComponent_RotateData cacheRotateData;

    // Calls each component in order. It stops, and answers false, as soon as one of them has cleared or relaunched the projectile.
    bool ForEach(FunctionRef<void(ProjectileComponent&)> call) const;
    // Takes the enabled components at and below the projectile's object as its set.
    void Gather();

private:
    void* Find(Component::Cast cast) const;
    void Insert(ProjectileComponent& component);

    ProjectileBase& projectile_;
    std::vector<Ref<ProjectileComponent>> components_;
};

}  // namespace tallivar
