#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/common/Transforms.h"

namespace tallivar {

namespace {

// Rotates a projectile so that its +x axis points in the direction of movement. Without a direction, the rotate record is used.
class ProjectileRotate final : public ProjectileComponent {
public:
    static void Describe(Fields<ProjectileRotate>& f) { f("keptUpright", &ProjectileRotate::keptUpright); }

    // A drawing with a top and a bottom. While the projectile flies to the left, it is mirrored so that it isn't upside down.
    Ref<SceneObject> keptUpright;

    int Priority() const override { return 50; }
    void Init() override { turnedTo_ = {}; }
    void Tick(float) override { Turn(); }
    void InitWithMoveData(const ProjectileComponent_MoveData&) override { Turn(); }

    void InitWithRotateData(const ProjectileComponent_RotateData& data) override {
        Turn();
        if (!data.isNeedFlipX) return;
        SceneObject& object = Projectile().GetObject();
        SetLocalScaleX(object, std::copysign(object.LocalScale().x, data.flipVec.x));
    }

private:
    void Turn() {
        ProjectileBase& projectile = Projectile();
        const ProjectileComponentManager& records = projectile.ComponentManager();
        if (projectile.startRotationNotCombieToDirection || records.cacheMoveData.startRotationNotCombieToDirection) return;
        const Vec3 direction = projectile.MoveDir() == Vec3(0) ? records.cacheRotateData.rotateVec : projectile.MoveDir();
        if (std::exchange(turnedTo_, direction) == direction) return;
        projectile.Aim(direction);
        if (keptUpright) SetLocalScaleY(*keptUpright, std::copysign(keptUpright->LocalScale().y, direction.x));
    }

    Vec3 turnedTo_;
};
REGISTER(ProjectileRotate);

}  // namespace

}  // namespace tallivar
