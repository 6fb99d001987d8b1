// Move components that don't follow an object: standing, flying in a line or in an arc.
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/moves/Move.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

namespace {

// Stays at the record's position.
class Move_InitPos final : public Move {
    void Advance(float) override {}
};
REGISTER(Move_InitPos);

// Flies in a straight line from the record's position.
class Move_LineMove final : public Move {
public:
    static void Describe(Fields<Move_LineMove>& f) {
        f.Base<Move>();
        f("flyHeight", &Move_LineMove::flyHeight);
    }

    // If above 0, the projectile gradually moves to this height above the floor.
    float flyHeight = 0;

private:
    static constexpr float settleSpeed = 6;

    void Advance(float deltaTime) override {
        Vec3 position = Position() + MoveDir() * (Speed() * deltaTime);
        if (flyHeight > 0) position.y = MoveTowards(position.y, flyHeight, settleSpeed * deltaTime);
        SetPosition(position);
    }
};
REGISTER(Move_LineMove);

// Flies in an arc to the record's target point, and ends there.
class Move_ParabolicMove final : public Move {
    Vec3 Way() const { return RotateAroundYAxis(data_.targetPoint - data_.Position, -data_.paraAngleOffset); }

    float ShareAt(float time) const {
        const float duration = Speed() > 0 ? glm::length(RemoveY(Way())) / Speed() : data_.lifeTime;
        return time + Time::tolerance < duration ? time / duration : 1;
    }

    Vec3 OffsetAt(float share) const { return Way() * share + Vec3(0, 4 * data_.maxHeight * share * (1 - share), 0); }

    void Advance(float deltaTime) override {
        const float before = elapsed_ > deltaTime ? ShareAt(elapsed_ - deltaTime) : 0, now = ShareAt(elapsed_);
        const Vec3 step = OffsetAt(now) - OffsetAt(before);
        SetPosition(Position() + step);
        Projectile().SetMoveDir(step);
        if (now == 1) Projectile().ClearAfterStep();
    }
};
REGISTER(Move_ParabolicMove);

}  // namespace

}  // namespace tallivar
