#pragma once

#include <limits>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;
class ProjectileBase;

// A weapon of a character. It selects a target, aims, and fires a projectile when the CharacterCastProjectileManager tells it to.
class CharacterCastProjectileComponent : public Component {
public:
    static void Describe(Fields<CharacterCastProjectileComponent>& f);

    // The id of the projectile, and the name of the character's point from which it starts
    std::string projectileID;
    std::string pointKey;
    float speed = 10, lifeTime = 1;

    // Cooldown in seconds, and the range, which is measured to the edge of the target
    float cdTime = 1;
    float attackRange = 5;
    bool needAttackAnim = true;

    // The aim at a moving target. With a `lead` of 1, the shot is aimed at where the target will be, and with 0 at where it is now
    float lead = 0;
    float leadsFrom = 0;     // distance in metres from which there is a lead; nearer targets can't react in time
    float spread = 0;        // random deviation of a shot to each side, in degrees
    float betweenAngle = 0;  // degrees between the shots of a split attack; uses the game's default if not above 0

    void Init(CharacterTotalController& total);

    // CanCast returns whether the cooldown has ended. CanAutoCast also requires a target
    bool CanCast() const;
    bool CanAutoCast();
    // Returns the horizontal direction to the last target. If there was none yet, returns the side that the character faces.
    Vec3 TargetDirection() const;

    // Selects a target and fires. Without a target the shot flies in the last direction. The cooldown starts with the attack animation,
    // `preActTime` / `animSpeed` seconds ago. Returns the first projectile, or null if there is none.
    ProjectileBase* Cast(float preActTime, float animSpeed);
    // Sets the time in seconds until the weapon can fire again.
    void ResetCastTime(float seconds);

protected:
    virtual const std::string& NextProjectileID() { return projectileID; }

private:
    bool SearchesAllAround() const;
    float DistanceToEdge(const CharacterTotalController& other) const;
    bool IsTarget(const CharacterTotalController& other) const;
    CharacterTotalController* SearchTarget() const;
    CharacterTotalController* FindTarget();
    void NoteTarget(const CharacterTotalController* target);

    Vec3 StartFor(const CharacterTotalController* target) const;
    Vec3 DirectionFrom(Vec3 start, const CharacterTotalController* target, float shotSpeed) const;
    ProjectileBase* Create(const std::string& id, bool sounds) const;
    void SendOff(ProjectileBase& shot, Vec3 start, Vec3 direction, CharacterTotalController* target) const;

    Ref<CharacterTotalController> total_;
    Ref<SceneObject> bindTrans_;
    double preCastTime_ = -std::numeric_limits<double>::infinity();
    Vec3 targetDirection_;
};

// Fires the projectiles of a list in turn, one per cast.
class CharacterCastComboProjectileComponent final : public CharacterCastProjectileComponent {
public:
    static void Describe(Fields<CharacterCastComboProjectileComponent>& f);

    std::vector<std::string> projectileIDList;

private:
    const std::string& NextProjectileID() override;

    size_t next_ = 0;
};

}  // namespace tallivar
