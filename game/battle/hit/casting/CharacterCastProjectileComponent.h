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

// One weapon of a character: it finds a target, aims, and sends out a projectile when the cast manager says so.
class CharacterCastProjectileComponent : public Component {
public:
    static void Describe(Fields<CharacterCastProjectileComponent>& f);

    // What it sends out, and from which of the character's points
    std::string projectileID;
    std::string pointKey;
    float speed = 10, lifeTime = 1;

    // When. The range reaches to the edge of the target
    float cdTime = 1;
    float attackRange = 5;
    bool needAttackAnim = true;

    // How it aims. With `lead` 1 it meets a target that keeps its course, with 0 it goes where the target is now
    float lead = 0;
    float leadsFrom = 0;     // nearer targets would have no time to turn, so their course doesn't count
    float spread = 0;        // degrees to each side, by chance
    float betweenAngle = 0;  // degrees between the shots of a split; the game's default unless it is above 0

    void Init(CharacterTotalController& total);

    // The cool-down has passed; and there is a target too
    bool CanCast() const;
    bool CanAutoCast();
    // Towards the target that it last found, flat and of length 1. Before the first, the side that the character faces.
    Vec3 TargetDirection() const;

    // Searches anew and shoots; without a target, where it last aimed. The cool-down counts from the beginning of the attack, which has
    // played for `preActTime` of its animation. Answers the first shot, or null if there is none.
    ProjectileBase* Cast(float preActTime, float animSpeed);
    // Leaves so many seconds of the cool-down.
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

// Goes round a list of projectiles, one for each cast.
class CharacterCastComboProjectileComponent final : public CharacterCastProjectileComponent {
public:
    static void Describe(Fields<CharacterCastComboProjectileComponent>& f);

    std::vector<std::string> projectileIDList;

private:
    const std::string& NextProjectileID() override;

    size_t next_ = 0;
};

}  // namespace tallivar
