/*
 * Holds the data and the clock that the move components share, and leaves the actual movement to
 * `Begin` and `Advance`. Position and direction aren't stored here but read from the projectile
 * and written to it, so that several components can work on the same flight.
 */
#include "game/battle/hit/projectiles/moves/Move.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

REGISTER(Move);

// The state is described so that copies of a flying projectile continue the movement.
void Move::Describe(Fields<Move>& f) {
    f("hasData", &Move::hasData_);
    f("data", &Move::data_);
    f("elapsed", &Move::elapsed_);
}

void Move::InitWithMoveData(const ProjectileComponent_MoveData& data) {
    data_ = data;
    hasData_ = true;
    // The clock has to be at 0 before `Begin`, because overrides may calculate their first
    // position from it.
    elapsed_ = 0;
    Begin();
}

void Move::Begin() {
    SetPosition(data_.Position);
    Projectile().SetMoveDir(data_.Direction);
}

void Move::Tick(float deltaTime) {
    if (!hasData_) return;
    elapsed_ += deltaTime;
    Advance(deltaTime);
}

Vec3 Move::MoveDir() const { return Projectile().MoveDir(); }
// The rate is read at each call, so a change applies in mid-flight.
float Move::Speed() const { return data_.Speed * Projectile().SpeedRate(); }
Vec3 Move::Position() const { return Projectile().GetObject().Position(); }
void Move::SetPosition(Vec3 position) const { Projectile().GetObject().SetPosition(position); }

const SceneObject* Move::BoundOrEnd() const {
    if (data_.bindTransform && data_.bindTransform->IsActive()) return data_.bindTransform.Get();
    Projectile().Clear();
    return nullptr;
}

}  // namespace tallivar
