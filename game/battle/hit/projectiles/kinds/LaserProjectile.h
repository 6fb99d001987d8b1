#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

class Line;

// A beam from an object up to its length or the first wall. It hits by its damage interval, and ends with the object.
class LaserProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<LaserProjectile>& f);

    Ref<SceneObject> bindStartTrans;
    float rotateAngleSpeed = 0;  // degrees a second
    float maxLength = 10;

    // What shows it. The two effects are drawn for a beam of `drawnRadius`
    static constexpr float drawnRadius = 0.17f;
    Ref<Line> line;
    Ref<SceneObject> startEffect, endEffect;

    void SetDirection(Vec3 direction);
    // The width of the line, and of what it hits.
    void SetRadius(float radius) { radius_ = radius; }
    // Turns and places the beam, and looks for contacts.
    void OnUpdate(float deltaTime);

private:
    void Fly(float deltaTime) override { OnUpdate(deltaTime); }
    void Draw(Vec3 start, Vec3 end) const;

    Vec3 direction_{1, 0, 0};
    float radius_ = drawnRadius;
};

}  // namespace tallivar
