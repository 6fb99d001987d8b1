/*
 * Keeps the list of a projectile's active components and calls them by priority. `Gather` rebuilds
 * the list from the enabled components, while adding and removing change it one component at a
 * time, together with the enabled flag. Movement and rotation data are stored first and then
 * handed out through `ForEach`, which stops if the projectile ends during a call. Entries can be
 * null, so loops test them before use.
 */
#include "game/battle/hit/projectiles/ProjectileComponentManager.h"

#include <algorithm>

#include "engine/core/fields/ClassType.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/common/SimplePool.h"

namespace tallivar {

void ProjectileComponentManager::Gather() {
    components_.clear();
    Scratch<ProjectileComponent*> all;
    projectile_.GetObject().CollectInChildren(*all, Inactive::Too);
    for (ProjectileComponent* component : all) {
        if (component->Enabled()) Insert(*component);
    }
}

// Sets the back pointer that `Projectile()` dereferences without a test, so this must run before
// any call to the component. A new priority 3 in the list 5, 3, 0 lands between 3 and 0, so equal
// priorities keep their order of insertion.
void ProjectileComponentManager::Insert(ProjectileComponent& component) {
    component.projectile_ = &projectile_;
    const auto comesLater = [&](const Ref<ProjectileComponent>& other) { return other && other->Priority() < component.Priority(); };
    components_.insert(std::ranges::find_if(components_, comesLater), component);
}

ProjectileComponent* ProjectileComponentManager::AddComponent(const ClassType& type) {
    if (!type.IsKindOf<ProjectileComponent>() || !type.GetComponentMaker()) return nullptr;
    SceneObject& object = projectile_.GetObject();
    Scratch<ProjectileComponent*> all;
    object.CollectInChildren(*all, Inactive::Too);
    // Compares the exact class, so a derived component isn't reused. Disabled ones count too, so a
    // removed component comes back instead of leaving another copy on the object.
    const auto known = std::ranges::find_if(all, [&](const ProjectileComponent* each) { return each->Kind().type == *type.id; });
    auto& component = known != all.end() ? **known : static_cast<ProjectileComponent&>(object.Attach(type.GetComponentMaker()()));
    AddComponent(component);
    return &component;
}

void ProjectileComponentManager::AddComponent(ProjectileComponent& component) {
    if (std::ranges::count(components_, Ref(component)) > 0) return;
    component.SetEnabled(true);
    Insert(component);
    // Must follow `Insert`, because `Init` may call `Projectile()`.
    component.Init();
}

int ProjectileComponentManager::RemoveAllComponent(FunctionRef<bool(const ProjectileComponent&)> unwanted) {
    return std::erase_if(components_, [&](const Ref<ProjectileComponent>& component) {
        if (!component || !unwanted(*component)) return false;
        component->SetEnabled(false);
        return true;
    });
}

void* ProjectileComponentManager::Find(Component::Cast cast) const {
    for (const Ref<ProjectileComponent>& component : components_) {
        if (void* match = component ? cast(*component) : nullptr) return match;
    }
    return nullptr;
}

void ProjectileComponentManager::InitMoveComponent(const ProjectileComponent_MoveData& data) {
    cacheMoveData = data;
    // The projectile gets the stored data before its components do, and they read the same stored
    // copy, not the argument.
    projectile_.OnMoveData(cacheMoveData);
    ForEach([&](ProjectileComponent& component) { component.InitWithMoveData(cacheMoveData); });
}

void ProjectileComponentManager::InitRotateComponent(const ProjectileComponent_RotateData& data) {
    cacheRotateData = data;
    ForEach([&](ProjectileComponent& component) { component.InitWithRotateData(cacheRotateData); });
}

// Iterates by index, because a call may add or remove components.
bool ProjectileComponentManager::ForEach(FunctionRef<void(ProjectileComponent&)> call) const {
    const unsigned launch = projectile_.Launch();
    for (size_t i = 0; i < components_.size(); ++i) {
        if (ProjectileComponent* component = components_[i].Get()) call(*component);
        // Checked after each call, so that the remaining components aren't called for a flight
        // that is already over.
        if (projectile_.Launch() != launch) return false;
    }
    return true;
}

}  // namespace tallivar
