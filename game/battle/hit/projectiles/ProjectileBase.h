#pragma once

#include <map>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/assets/IAssetCache.h"
#include "game/assets/Loan.h"
#include "game/battle/hit/damage/ProjectileTag.h"
#include "game/battle/hit/projectiles/ProjectileComponentManager.h"
#include "game/common/Numerics.h"
#include "game/common/ReleaseAudioParam.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

class BaseEnhanceTemplate;
class BattleObjectTrigger;
class CharacterTotalController;
class DamageBattleComponent;
enum class CharacterStatusType;
struct ProjectileContact;

// A pooled object that a character sends out to hit others, such as a shot, a beam or a burning area.
//
//     ProjectileBase* shot = ProjectileLoadManager::CreateAssetProjectileBase("spit", &caster);
//     shot->Init(caster);
//     shot->ComponentManager().InitMoveComponent({.Position = mouth, .Direction = aim, .Speed = 7});
//
// The collider is disabled and only provides the shape. In each physics step the projectile runs its components, searches for contacts and
// ages. All changes last until `Clear`, which restores the state of the template.
class ProjectileBase : public Component, public IAssetCache, public IUpdateable {
public:
    using CustomValue = std::variant<int, float, bool, std::string>;

    static void Describe(Fields<ProjectileBase>& f);

    // Identity. With the tag `Bullet` the projectile uses the projectile attributes of its owner
    const std::string& ProjectileID() const { return ID(); }
    std::vector<ProjectileTag> projectileTags;
    bool HasTag(ProjectileTag tag) const;
    bool startRotationNotCombieToDirection = false;  // keeps the rotation of the template
    std::vector<ReleaseAudioParam> releaseAudios;
    Ref<SceneObject> look;  // shrinks just before the lifetime ends

    // Parts of the projectile: the first of each at or below this object, or null
    Ref<BattleObjectTrigger> battleTrigger;
    Ref<DamageBattleComponent> damageComponent;
    ProjectileComponentManager& ComponentManager() { return componentManager_; }

    // Origin of the projectile, and the target of its caster
    Ref<CharacterTotalController> ownerTotal;
    Ref<BaseEnhanceTemplate> FromEnhanceTemplate;
    int createByAffixesID = 0;
    Loan<CharacterTotalController> castTarget;

    // Sets the owner and starts the projectile, or restarts it. Position, rotation, origin and custom data don't change. A projectile that
    // isn't from a pool exists as long as its character.
    virtual void Init(CharacterTotalController* owner);
    void Init(CharacterTotalController& owner) { Init(&owner); }
    bool IsInit() const { return stage_ != Stage::Idle; }
    // Changes with each `Init` and `Clear`. Code that calls listeners compares the value afterwards, to detect that the projectile was
    // restarted or removed.
    unsigned Launch() const { return launch_; }

    // Remove the projectile and return it to its pool. ClearForBattleReset also calls all `IBattleResetCleanup` components, but notifies
    // neither rules nor `onClear`
    void Clear(bool raiseDisappear = true);
    void ClearForBattleReset();
    // Removes the projectile after the contacts of the current step.
    void ClearAfterStep() { endsAfterStep_ = true; }
    // Raises `OnTriggerProjectileTriggerEnd`. Then removes the projectile, unless a rule has restarted it with `Init`.
    void ClearWithTriggerEvent(CharacterTotalController& touched);

    // Listeners are removed when the projectile is removed
    Event<ProjectileBase&> onClear;
    Event<CharacterTotalController&> onDamageOverCallBack;

    // Lifetime in seconds. -1 means unlimited
    FloatNumeric dieTime{-1};
    void SetDieTime(float seconds);
    float Age() const { return age_; }
    void RestartLife();

    // These do nothing without a damage component. SetDamageValue also does nothing before `Init`
    void SetDamageValue(float value);
    void SetDamageInterval(float seconds);

    // The direction of movement, as a unit vector or zero. `SetMoveDir` and `SetScale` do nothing before `Init`
    Vec3 MoveDir() const { return moveDir_; }
    void SetMoveDir(Vec3 direction);
    void SetScale(Vec3 scale);
    // Rotates the projectile so that its +x axis points in this direction.
    void Aim(Vec3 direction);
    // Returns the owner's attribute if the projectile is a `Bullet`, else 0.
    float BulletAttribute(CharacterStatusType type) const;
    // The speed factor from the owner's `bulletSpeedUp`.
    float SpeedRate() const { return speedRate_; }

    // Particles and trails
    void PlayParticleSystems();
    void StopParticleSystems(bool clear);

    // Values that rules store in the projectile. A missing value is returned as its type's default, and a value of another type throws
    std::map<std::string, CustomValue, std::less<>> customDataDictionary;
    void SetCustomData(std::string_view key, CustomValue value) {
        customDataDictionary.insert_or_assign(std::string(key), std::move(value));
    }
    template <class T>
    T GetCustomData(std::string_view key) const {
        const auto found = customDataDictionary.find(key);
        return found == customDataDictionary.end() ? T() : std::get<T>(found->second);
    }

    // True if the character is alive, not hidden, not the handler, and a valid target of the volume.
    bool MayHit(const CharacterTotalController& total) const;
    // Called by the damage component after a hit that wasn't blocked or dodged.
    void NoteHit(const BeHurtInfo& info);
    // Called by the component manager with a new move record. For projectiles that move without components.
    virtual void OnMoveData(const ProjectileComponent_MoveData& data) {}

    void OnCreated() override { FindParts(); }
    // Restarts the trails, which an earlier use or a warm-up may have stopped. Particles start by themselves.
    void OnEnabled() override { SwitchTrails(true, false); }
    bool StopIfNotRunning() const override { return true; }
    void HandleFixedUpdate(float deltaTime) override;

protected:
    // Called in each step. By default it runs the components and searches for contacts along the distance that they have moved the
    // projectile.
    virtual void Fly(float deltaTime);
    // Returns false if a component has removed or restarted the projectile.
    bool RunComponents(float deltaTime);
    // Passes all contacts since the position `from` to the volume, the nearest first.
    void SearchContacts(Vec3 from);
    Collider* GetCollider() const { return collider_.Get(); }
    // Called before the projectile is removed, while its data is still valid. Derived classes restore here what they changed on other
    // objects. Described fields are restored automatically.
    virtual void OnClearing(bool isBattleReset) {}

private:
    enum class Stage { Idle, Flying, Clearing };

    void FindParts();
    void LeaveCache();
    void ArmVolume();
    void ReadAttributes();
    void PlayReleaseAudios();
    void SwitchTrails(bool emitting, bool clear);
    void Meet(const ProjectileContact& contact);
    void Splash(const BeHurtInfo& info);
    void GrowOlder(float deltaTime);
    void End(bool raiseDisappear, bool isBattleReset);
    void ForgetThisLife();

    ProjectileComponentManager componentManager_{*this};
    Ref<Collider> collider_;
    std::vector<SoundTrack> loops_;
    Vec3 moveDir_;
    std::optional<Vec3> fullLookScale_;  // set while `look` shrinks
    float age_ = 0, speedRate_ = 1, splashShare_ = 0;
    unsigned launch_ = 0;
    Stage stage_ = Stage::Idle;
    bool hasParts_ = false, endsAfterStep_ = false;
};

}  // namespace tallivar
