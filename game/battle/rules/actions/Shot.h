#pragma once

#include <string>

#include "engine/core/scene/SceneObject.h"
#include "game/assets/Loan.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/ProjectileRecords.h"
#include "game/battle/rules/language/Access.h"
#include "game/common/geometry/Ground.h"

namespace tallivar::rules {

using MoveRecord = ProjectileComponent_MoveData;

inline constexpr float longFlight = 10;  // maximum lifetime in seconds of projectiles that usually end earlier, with their movement

// A projectile that an action of a rule is setting up, with the steps that all such actions share. If the action fails before Play, a new
// projectile returns to its pool. If a hit or a listener has already ended the projectile, Play and Announce do nothing.
class Shot {
public:
    Shot(const EventRecord& event, ProjectileBase* projectile)
        : event_(event), projectile_(Need(projectile)), isPending_(!projectile->IsInit()) {}
    Shot(const EventRecord& event, const std::string& name) : Shot(event, &MakeProjectile(event, name)) {}
    Shot(const Shot&) = delete;
    ~Shot() {
        if (isPending_ && projectile_) projectile_->Clear(false);
    }

    explicit operator bool() const { return static_cast<bool>(projectile_); }
    ProjectileBase* operator->() const { return &Need(projectile_); }
    // Returns the projectile as the class Kind, or null if it has another class.
    template <class Kind>
    Kind* As() const {
        return dynamic_cast<Kind*>(operator->());
    }

    void Init() const { (*this)->Init(event_.currenTotal.Get()); }
    void Source() const;
    // Starts the projectile, and sets its damage and its lifetime in seconds.
    void Prepare(float damage, float lifeTime) const {
        Init();
        Source();
        (*this)->SetDamageValue(damage);
        (*this)->SetDieTime(lifeTime);
    }

    void MoveTo(Vec3 position) const { (*this)->GetObject().SetPosition(position); }
    void Move(const MoveRecord& data) const { (*this)->ComponentManager().InitMoveComponent(data); }
    void Aim(Vec3 direction) const {
        if (!(*this)->startRotationNotCombieToDirection) (*this)->Aim(direction);
    }
    void Yaw(float degrees) const { Aim(RotateAroundYAxis({1, 0, 0}, degrees)); }

    void Play() {
        isPending_ = false;
        if (projectile_) projectile_->PlayParticleSystems();
    }
    // Calls Play, then notifies the owner's CharacterCastProjectileManager and the rules. In `ownCopy`, the action's copy of the event
    // data, this becomes the projectile, and with `namesOwner` its owner becomes the event's character. If the action creates more
    // projectiles, it evaluates their inputs with this copy.
    void Announce(EventRecord& ownCopy, bool namesOwner = true);

private:
    const EventRecord& event_;
    Loan<ProjectileBase> projectile_;
    bool isPending_;
};

}  // namespace tallivar::rules
