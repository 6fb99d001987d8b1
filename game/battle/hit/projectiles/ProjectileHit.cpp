#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/common/RandomValues.h"
#include "game/common/Transforms.h"
#include "game/common/geometry/Ground.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

namespace {

// Ends a projectile like a shot: at a wall, on the ground, or at the last body that it can hit. Characters that block or dodge it don't
// count, so it continues behind them.
class ProjectileHit final : public ProjectileComponent {
public:
    static void Describe(Fields<ProjectileHit>& f) { f("through", &ProjectileHit::through); }

    // The number of bodies that the projectile passes through before it ends. -1 means all.
    int through = 0;

    void Init() override {
        hitsLeft_ = through + 1 + RandomChanceToInt(Projectile().BulletAttribute(CharacterStatusType::through));
        bouncesLeft_ = RandomChanceToInt(Projectile().BulletAttribute(CharacterStatusType::bounce));
    }

    void Tick(float) override {
        SceneObject& object = Projectile().GetObject();
        if (Projectile().MoveDir().y >= 0 || GetY(object) > 0) return;
        SetY(object, 0);
        Projectile().ClearAfterStep();
    }

    void OnHit(const BeHurtInfo&) override { --hitsLeft_; }

    void AfterContact(Collider&) override {
        if (through >= 0 && hitsLeft_ <= 0) Projectile().Clear();
    }

    void OnWall(Vec3 normal) override {
        const DamageBattleComponent* damage = Projectile().damageComponent.Get();
        if (damage && damage->damageExtra)
            damage->damageExtra->ShowContact({.position = Projectile().GetObject().Position(), .fxPair = "Wall"});
        bouncesLeft_-- > 0 ? Bounce(normal) : Projectile().Clear();
    }

private:
    void Bounce(Vec3 normal) {
        ProjectileBase& projectile = Projectile();
        projectile.SetMoveDir(glm::reflect(projectile.MoveDir(), Normalised(RemoveY(normal))));
        if (projectile.damageComponent) {
            projectile.damageComponent->AddTag(ProjectileTag::WallBounce);
            projectile.damageComponent->ForgetTargets();
        }
        if (BouncesRestartLife()) projectile.RestartLife();
    }

    static bool BouncesRestartLife() {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        return hero && hero->extraStatus && hero->extraStatus->GetFinalInt(ExtraAttrType::BounceRefreshTime) > 0;
    }

    int hitsLeft_ = 1, bouncesLeft_ = 0;
};
REGISTER(ProjectileHit);

}  // namespace

}  // namespace tallivar
