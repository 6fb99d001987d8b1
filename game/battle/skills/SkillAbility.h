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

// A machine without a value named after the skill's id starts the skill by the value named after its type.
enum class SkillType { Release, ReleaseKeep, ForceRelease, Passive };
ENUM_NAMES(SkillType, Release, ReleaseKeep, ForceRelease, Passive);

// The step in which a skill's cooldown starts again.
enum class CDStartType { None, InPrepare, InReleaseEnter, InReleaseExit, InAnimExit };
ENUM_NAMES(CDStartType, None, InPrepare, InReleaseEnter, InReleaseExit, InAnimExit);

// One skill of a character, on an object below its SkillManager. A state with a SkillStateBehaviour takes it through its steps:
//
//     PrepareSkill                                  the state is entered
//     AnimUpdate                                    in each step of the state
//     ReleaseEnter, ReleaseUpdate, ReleaseExit      in the state's release range; enter and exit come once each, in pairs
//     AnimExit                                      once, last
class SkillAbility : public Component, public IAssetCache {
public:
    static void Describe(Fields<SkillAbility>& f);

    // What it is
    std::string skillID;
    virtual SkillType Type() const = 0;
    AssetRef<SkillDataBase> baseData;

    // Its owner, from Init until Remove. A revive calls both; listeners of the events below stay
    Ref<CharacterTotalController> total;
    virtual void Init(CharacterTotalController& owner);
    virtual void Remove();

    // Whether it can start. `currentCDTime` counts up to the cooldown
    bool skillDisable = false;
    bool hasCD = false;
    CDStartType cdType = CDStartType::None;
    FloatNumeric skillCD;
    float currentCDTime = 0;
    virtual bool CheckSkill();
    virtual void CDUpdate(float dt);

    // The steps. If the first answers false, the state plays without a release. The last ends the manager's record of the release
    virtual bool PrepareSkill(const SkillArgs& args) { return true; }
    virtual void AnimUpdate(const SkillArgs& args) {}
    virtual void ReleaseEnter(const SkillArgs& args) {}
    virtual void ReleaseUpdate(const SkillArgs& args) {}
    virtual void ReleaseExit(const SkillArgs& args) {}
    virtual void AnimExit(const SkillArgs& args);

    // What callers use in place of the plain enter and exit
    virtual void ReleaseEnterWithEvent(const SkillArgs& args);
    void ReleaseExitWithStateRestore(const SkillArgs& args);
    // Prepare, enter and exit in one call, without a state. Only the enter gets the arguments.
    void ReleaseAtOnce(const SkillArgs& args = {});
    Event<const SkillArgs&> OnSkillRelease;  // before the enter
    Event<> onReleaseEnter, onReleaseExit;   // after their steps

    // Its button is held, or let go
    virtual void KeepSkill() {}
    virtual void StopKeepSkill() {}
    // Set while a waiting state runs: moves on to the next phase.
    std::function<void()> skillTrigger1;

    // What it puts into the world
    bool useEntity = true;
    std::string entityID;
    const std::string& EntityID() const { return entityID.empty() ? skillID : entityID; }
    Loan<SkillEntityBase> skillEntity;
    // Readies `skillEntity`, a new one unless the last is still unreleased. Null if none can be loaded.
    SkillEntityBase* SkillEntityInit();
    // Gives back an entity that was never released.
    virtual void ClearSkillEntity();

    // What it does for its owner's safety
    bool isInvincible = false;
    bool blockControlBuffOnRelease = false;
    // Switches the owner's hurt bodies and buffs off, and on again unless it has died. The skill's last state does the latter if it is
    // still due
    void InInvincible();
    void OutInvincible();

    // Slowing the enemies around
    bool isTimeScaleEnemy = false;
    float timeScaleRadius = 50;
    float timeScale = 0.05f;
    std::vector<Ref<CharacterTotalController>> GetRangeTotal() const;
    void FrozenEnemy(const std::vector<Ref<CharacterTotalController>>& units, float time) const;

    // The attack behaviour that runs in the same state, or null.
    static AttackStateBehaviour* GetAttackState(const SkillArgs& args);

    void OnDestroyed() override;

protected:
    // The prepare that many share: the impulse if there is one, `isInvincible`, and `isTimeScaleEnemy` for the state's length.
    void PrepareOwnerAndEnemies(const SkillArgs& args, DamageExtra* impulseExtra = nullptr);
    void RestartCDIn(CDStartType step);
    virtual bool RaisesReleaseEnter() const { return true; }

private:
    friend class SkillStateBehaviour;

    // How far the release has come, over all states of its tag.
    enum class Phase { None, Prepared, Entered, Exited };

    void SetBlocksControlBuffs(bool blocks);

    Phase phase_ = Phase::None;
    Ref<SkillStateBehaviour> driver_;
    bool blocksControlBuffs_ = false;
    bool isInInvincible_ = false;
};

// A skill that is released once for each press.
class ReleaseSkillAbility : public SkillAbility {
public:
    SkillType Type() const override { return SkillType::Release; }
};

}  // namespace tallivar
