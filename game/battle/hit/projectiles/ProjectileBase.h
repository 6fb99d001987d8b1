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

    // The id and the kinds of this projectile. With the tag `Bullet` it uses its owner's attributes for projectiles
    const std::string& ProjectileID() const { return ID(); }
    std::vector<ProjectileTag> projectileTags;
    bool HasTag(ProjectileTag tag) const;
    bool startRotationNotCombieToDirection = false;  // if true, the projectile isn't turned in its direction when it starts
    std::vector<ReleaseAudioParam> releaseAudios;
    Ref<SceneObject> look;  // picture of the projectile, which shrinks just before the lifetime ends

    // Parts of the projectile: the first of each at or below this object, or null
    Ref<BattleObjectTrigger> battleTrigger;
    Ref<DamageBattleComponent> damageComponent;
    ProjectileComponentManager& ComponentManager() { return componentManager_; }

    // The character that has sent out the projectile, the enhancement or rule that has created it, and the character's target
    Ref<CharacterTotalController> ownerTotal;
    Ref<BaseEnhanceTemplate> FromEnhanceTemplate;
    int createByAffixesID = 0;
    Loan<CharacterTotalController> castTarget;

    // Sets the owner and starts the projectile, or restarts it. Position, rotation and custom data don't change. A projectile that is part
    // of a character's template isn't returned to a pool, but stays with its character.
    virtual void Init(CharacterTotalController* owner);
    void Init(CharacterTotalController& owner) { Init(&owner); }
    bool IsInit() const { return stage_ != Stage::Idle; }
    // A number that changes each time the projectile is started or removed. Code that calls listeners compares it afterwards, to detect
    // that a listener has restarted or removed the projectile.
    unsigned Launch() const { return launch_; }

    // Remove the projectile and return it to its pool. ClearForBattleReset also calls all `IBattleResetCleanup` components, but notifies
    // neither rules nor `onClear`
    void Clear(bool raiseDisappear = true);
    void ClearForBattleReset();
    // Removes the projectile at the end of the current step, after all its contacts were processed.
    void ClearAfterStep() { endsAfterStep_ = true; }
    // Notifies the rules that the projectile has ended at a character. Then removes it, unless a rule has restarted it with `Init`.
    void ClearWithTriggerEvent(CharacterTotalController& touched);

    // onClear is raised when the projectile is removed, and onDamageOverCallBack after each hit. Their listeners are removed together with
    // the projectile
    Event<ProjectileBase&> onClear;
    Event<CharacterTotalController&> onDamageOverCallBack;

    // The lifetime of the projectile in seconds. -1 means unlimited
    FloatNumeric dieTime{-1};
    void SetDieTime(float seconds);
    float Age() const { return age_; }
    void RestartLife();

    // Set the damage, and the seconds between two hits on the same target. Nothing happens without a damage component. SetDamageValue also
    // does nothing before `Init`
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
    // The factor for the projectile's speed, calculated from the attribute `bulletSpeedUp` of its owner.
    float SpeedRate() const { return speedRate_; }

    // Start and stop the particles and trails of the projectile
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

    // Returns whether the projectile can hit this character: it is alive, not hidden by `CharacterStatus::isHide`, not the attacker, and of
    // a kind that the projectile affects.
    bool MayHit(const CharacterTotalController& total) const;
    // Called by the damage component after a hit that wasn't blocked or dodged.
    void NoteHit(const BeHurtInfo& info);
    // Called with new move data. Only needed by projectiles that move without a move component.
    virtual void OnMoveData(const ProjectileComponent_MoveData& data) {}

    void OnCreated() override { FindParts(); }
    // Restarts the trails, which may have been stopped when the projectile was last used. Particles start by themselves.
    void OnEnabled() override { SwitchTrails(true, false); }
    bool StopIfNotRunning() const override { return true; }
    void HandleFixedUpdate(float deltaTime) override;

protected:
    // Moves the projectile in each physics step. By default it runs the components, and then searches for contacts along the distance that
    // they have moved the projectile.
    virtual void Fly(float deltaTime);
    // Runs all components. Returns false if one of them has removed or restarted the projectile.
    bool RunComponents(float deltaTime);
    // Finds everything that the projectile has touched since the position `from`, and processes the contacts, the nearest first.
    void SearchContacts(Vec3 from);
    Collider* GetCollider() const { return collider_.Get(); }
    // Called before the projectile is removed, while its data is still valid. Derived classes restore here what they changed on other
    // objects. Described fields are restored automatically. If `isBattleReset` is true, the run is being reset, so nothing new should be
    // created.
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
    std::optional<Vec3> fullLookScale_;  // original scale of `look` while it shrinks
    float age_ = 0, speedRate_ = 1, splashShare_ = 0;
    unsigned launch_ = 0;
    Stage stage_ = Stage::Idle;
    bool hasParts_ = false, endsAfterStep_ = false;
};

}  // namespace tallivar
