#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

class Line;

// A beam that starts at an object and ends at its maximum length or at the first wall. It hits at the damage interval, and ends when the
// object is destroyed or inactive.
class LaserProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<LaserProjectile>& f);

    Ref<SceneObject> bindStartTrans;
    float rotateAngleSpeed = 0;  // speed at which the beam rotates, in degrees per second
    float maxLength = 10;

    // The width of the beam in metres, despite the name, at which its two effects have their normal size. For other widths they are scaled
    static constexpr float drawnRadius = 0.17f;
    Ref<Line> line;
    Ref<SceneObject> startEffect, endEffect;

    void SetDirection(Vec3 direction);
    // Sets the width of the beam in metres, despite the name, both for its picture and for hits.
    void SetRadius(float radius) { radius_ = radius; }
    // Rotates and places the beam, and searches for contacts.
    void OnUpdate(float deltaTime);

private:
    void Fly(float deltaTime) override { OnUpdate(deltaTime); }
    void Draw(Vec3 start, Vec3 end) const;

    Vec3 direction_{1, 0, 0};
    float radius_ = drawnRadius;
};

}  // namespace tallivar
