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

// A pooled thing that a character sends out to hit others: a shot, a beam, a pool of fire.
//
//     ProjectileBase* shot = ProjectileLoadManager::CreateAssetProjectileBase("spit", &caster);
//     shot->Init(caster);
//     shot->ComponentManager().InitMoveComponent({.Position = mouth, .Direction = aim, .Speed = 7});
//
// Its collider is switched off and only lends its shape: in each physics step it runs its components, looks for contacts itself, and
// ages. Whatever is done to it lasts for one life; after `Clear` it is as its template again.
class ProjectileBase : public Component, public IAssetCache, public IUpdateable {
public:
    using CustomValue = std::variant<int, float, bool, std::string>;

    static void Describe(Fields<ProjectileBase>& f);

    // What it is. With the tag `Bullet` it takes on its owner's projectile attributes
    const std::string& ProjectileID() const { return ID(); }
    std::vector<ProjectileTag> projectileTags;
    bool HasTag(ProjectileTag tag) const;
    bool startRotationNotCombieToDirection = false;  // it keeps its authored rotation
    std::vector<ReleaseAudioParam> releaseAudios;
    Ref<SceneObject> look;  // shrinks away just before its time runs out

    // Its parts: the first of each on its object or below it, if any
    Ref<BattleObjectTrigger> battleTrigger;
    Ref<DamageBattleComponent> damageComponent;
    ProjectileComponentManager& ComponentManager() { return componentManager_; }

    // Where it comes from, and whom its caster aimed at
    Ref<CharacterTotalController> ownerTotal;
    Ref<BaseEnhanceTemplate> FromEnhanceTemplate;
    int createByAffixesID = 0;
    Loan<CharacterTotalController> castTarget;

    // Binds it to its owner and sets it off, or off again. Place, turn, source and custom data stay as they are. One that no pool has
    // lent lives as long as its character.
    virtual void Init(CharacterTotalController* owner);
    void Init(CharacterTotalController& owner) { Init(&owner); }
    bool IsInit() const { return stage_ != Stage::Idle; }
    // Changes with each `Init` and `Clear`: code that calls listeners in the middle of its work compares it afterwards.
    unsigned Launch() const { return launch_; }

    // Ends it and returns it to its pool, once. The second also runs its `IBattleResetCleanup`s, and tells neither rules nor `onClear`
    void Clear(bool raiseDisappear = true);
    void ClearForBattleReset();
    // Ends it once this step's contacts have been looked at.
    void ClearAfterStep() { endsAfterStep_ = true; }
    // Raises `OnTriggerProjectileTriggerEnd` and ends it, unless a rule has called `Init` meanwhile.
    void ClearWithTriggerEvent(CharacterTotalController& touched);

    // Listeners last for one life
    Event<ProjectileBase&> onClear;
    Event<CharacterTotalController&> onDamageOverCallBack;

    // Its time, in seconds. With -1 it doesn't run out
    FloatNumeric dieTime{-1};
    void SetDieTime(float seconds);
    float Age() const { return age_; }
    void RestartLife();

    // Without a damage component both do nothing, and so does the first before `Init`
    void SetDamageValue(float value);
    void SetDamageInterval(float seconds);

    // Where it is heading: of length 1, or zero. `SetMoveDir` and `SetScale` do nothing before `Init`
    Vec3 MoveDir() const { return moveDir_; }
    void SetMoveDir(Vec3 direction);
    void SetScale(Vec3 scale);
    // Turns its +x into the direction.
    void Aim(Vec3 direction);
    // Its owner's attribute if it is a `Bullet`, else 0.
    float BulletAttribute(CharacterStatusType type) const;
    // What its owner's `bulletSpeedUp` makes of each speed.
    float SpeedRate() const { return speedRate_; }

    // Its particles and trails
    void PlayParticleSystems();
    void StopParticleSystems(bool clear);

    // Values that rules keep on it. A missing one reads as the default, and one of another type throws
    std::map<std::string, CustomValue, std::less<>> customDataDictionary;
    void SetCustomData(std::string_view key, CustomValue value) {
        customDataDictionary.insert_or_assign(std::string(key), std::move(value));
    }
    template <class T>
    T GetCustomData(std::string_view key) const {
        const auto found = customDataDictionary.find(key);
        return found == customDataDictionary.end() ? T() : std::get<T>(found->second);
    }

    // Whether the character is alive, not hidden, not the handler, and among those whom its volume may hit.
    bool MayHit(const CharacterTotalController& total) const;
    // For its damage component: a hit was neither blocked nor dodged.
    void NoteHit(const BeHurtInfo& info);
    // For its manager: a move record has come. A kind that moves by itself reads it here.
    virtual void OnMoveData(const ProjectileComponent_MoveData& data) {}

    void OnCreated() override { FindParts(); }
    // Particles start by themselves; trails may have been stopped in an earlier life or a warm-up.
    void OnEnabled() override { SwitchTrails(true, false); }
    bool StopIfNotRunning() const override { return true; }
    void HandleFixedUpdate(float deltaTime) override;

protected:
    // A kind's own work in each step. By default it runs its components and looks for contacts along the way that they moved it.
    virtual void Fly(float deltaTime);
    // False if one of them has cleared or relaunched it.
    bool RunComponents(float deltaTime);
    // Hands what its shape has met since it was at `from` to its volume, the nearest first.
    void SearchContacts(Vec3 from);
    Collider* GetCollider() const { return collider_.Get(); }
    // It ends, and can still be read. A kind undoes here what it did to others; its described fields are restored afterwards.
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
    std::optional<Vec3> fullLookScale_;  // while it shrinks
    float age_ = 0, speedRate_ = 1, splashShare_ = 0;
    unsigned launch_ = 0;
    Stage stage_ = Stage::Idle;
    bool hasParts_ = false, endsAfterStep_ = false;
};

}  // namespace tallivar
