#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"
#include "game/assets/Loan.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/common/Numerics.h"

namespace tallivar {

class AttackStateBehaviour;
class CharacterTotalController;
class DamageExtra;
class SkillDataBase;
class SkillEntityBase;

// The type of a skill. If the state machine has no value with the skill's id as its name, the skill is started by the value that is named
// after its type.
enum class SkillType { Release, ReleaseKeep, ForceRelease, Passive };
ENUM_NAMES(SkillType, Release, ReleaseKeep, ForceRelease, Passive);

// The step at which a skill's cooldown restarts.
enum class CDStartType { None, InPrepare, InReleaseEnter, InReleaseExit, InAnimExit };
ENUM_NAMES(CDStartType, None, InPrepare, InReleaseEnter, InReleaseExit, InAnimExit);

// A skill of a character, on an object below its SkillManager. A state with a SkillStateBehaviour calls its steps:
//
//     PrepareSkill                                  when the state is entered
//     AnimUpdate                                    in each update of the state
//     ReleaseEnter, ReleaseUpdate, ReleaseExit      within the state's release range; enter and exit are called once each, in pairs
//     AnimExit                                      once, at the end
class SkillAbility : public Component, public IAssetCache {
public:
    static void Describe(Fields<SkillAbility>& f);

    // Identity
    std::string skillID;
    virtual SkillType Type() const = 0;
    AssetRef<SkillDataBase> baseData;

    // The owner, set by Init and reset by Remove. A revive calls both, but keeps the listeners of the events below
    Ref<CharacterTotalController> total;
    virtual void Init(CharacterTotalController& owner);
    virtual void Remove();

    // Availability. `currentCDTime` counts up to the cooldown
    bool skillDisable = false;
    bool hasCD = false;
    CDStartType cdType = CDStartType::None;
    FloatNumeric skillCD;
    float currentCDTime = 0;
    virtual bool CheckSkill();
    virtual void CDUpdate(float dt);

    // The steps. If PrepareSkill returns false, the state plays without a release. AnimExit removes the manager's record of the release
    virtual bool PrepareSkill(const SkillArgs& args) { return true; }
    virtual void AnimUpdate(const SkillArgs& args) {}
    virtual void ReleaseEnter(const SkillArgs& args) {}
    virtual void ReleaseUpdate(const SkillArgs& args) {}
    virtual void ReleaseExit(const SkillArgs& args) {}
    virtual void AnimExit(const SkillArgs& args);

    // Callers use these instead of ReleaseEnter and ReleaseExit
    virtual void ReleaseEnterWithEvent(const SkillArgs& args);
    void ReleaseExitWithStateRestore(const SkillArgs& args);
    // Calls prepare, enter and exit at once, without a state. Only the enter step gets the arguments.
    void ReleaseAtOnce(const SkillArgs& args = {});
    Event<const SkillArgs&> OnSkillRelease;  // raised before ReleaseEnter
    Event<> onReleaseEnter, onReleaseExit;   // raised after ReleaseEnter or ReleaseExit

    // The skill's button is held or released
    virtual void KeepSkill() {}
    virtual void StopKeepSkill() {}
    // Moves on to the next phase. Only set while a waiting state runs.
    std::function<void()> skillTrigger1;

    // The skill entity, which the skill puts into the world
    bool useEntity = true;
    std::string entityID;
    const std::string& EntityID() const { return entityID.empty() ? skillID : entityID; }
    Loan<SkillEntityBase> skillEntity;
    // Prepares `skillEntity` for a release. Creates a new entity unless the previous one wasn't released yet. Returns null if that fails.
    SkillEntityBase* SkillEntityInit();
    // Returns the entity to its pool if it wasn't released.
    virtual void ClearSkillEntity();

    // Protection of the owner
    bool isInvincible = false;
    bool blockControlBuffOnRelease = false;
    // InInvincible disables the owner's hurt bodies and buffs, and OutInvincible enables them again unless the owner has died. If
    // OutInvincible wasn't called, that happens when the skill's last state ends
    void InInvincible();
    void OutInvincible();

    // Slowing down nearby enemies
    bool isTimeScaleEnemy = false;
    float timeScaleRadius = 50;
    float timeScale = 0.05f;
    std::vector<Ref<CharacterTotalController>> GetRangeTotal() const;
    void FrozenEnemy(const std::vector<Ref<CharacterTotalController>>& units, float time) const;

    // Returns the attack behaviour of the same state, or null.
    static AttackStateBehaviour* GetAttackState(const SkillArgs& args);

    void OnDestroyed() override;

protected:
    // Common preparation: applies the camera impulse if there is one, `isInvincible`, and `isTimeScaleEnemy` for the duration of the state.
    void PrepareOwnerAndEnemies(const SkillArgs& args, DamageExtra* impulseExtra = nullptr);
    void RestartCDIn(CDStartType step);
    virtual bool RaisesReleaseEnter() const { return true; }

private:
    friend class SkillStateBehaviour;

    // The progress of the release across all states with the same tag.
    enum class Phase { None, Prepared, Entered, Exited };

    void SetBlocksControlBuffs(bool blocks);

    Phase phase_ = Phase::None;
    Ref<SkillStateBehaviour> driver_;
    bool blocksControlBuffs_ = false;
    bool isInInvincible_ = false;
};

// Base of skills that are released once per press of the button.
class ReleaseSkillAbility : public SkillAbility {
public:
    SkillType Type() const override { return SkillType::Release; }
};

}  // namespace tallivar
