#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

namespace {

// Ends a projectile at its first valid contact with a character. Rules are notified before, and can restart the projectile.
class ProjectileEndWithTriggerEventComponent final : public ProjectileComponent {
public:
    void AfterContact(Collider& other) override {
        const BattleObjectTrigger* body = other.Get<BattleObjectTrigger>();
        CharacterTotalController* touched = body ? body->HandleTotal() : nullptr;
        if (touched && Projectile().battleTrigger->HasEntered(other)) Projectile().ClearWithTriggerEvent(*touched);
    }
};
REGISTER(ProjectileEndWithTriggerEventComponent);

}  // namespace

}  // namespace tallivar
