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

// The type of a skill. Its only use is to start the skill: if the state machine has no parameter with the skill's id as its name, the
// parameter with the name of the type does that.
enum class SkillType { Release, ReleaseKeep, ForceRelease, Passive };
ENUM_NAMES(SkillType, Release, ReleaseKeep, ForceRelease, Passive);

// The step of a skill at which its cooldown starts again.
enum class CDStartType { None, InPrepare, InReleaseEnter, InReleaseExit, InAnimExit };
ENUM_NAMES(CDStartType, None, InPrepare, InReleaseEnter, InReleaseExit, InAnimExit);

// A skill of a character, on an object below its SkillManager. A state with a SkillStateBehaviour calls its steps:
//
//     PrepareSkill                                  when the state is entered
//     AnimUpdate                                    in each update of the state
//     ReleaseEnter, ReleaseUpdate, ReleaseExit      within the state's release range; enter and exit are called once each, in pairs
//     AnimExit                                      once, at the end
//
// The release range is the part of the state's time in which the skill takes effect.
class SkillAbility : public Component, public IAssetCache {
public:
    static void Describe(Fields<SkillAbility>& f);

    // The id, the type and the settings of the skill
    std::string skillID;
    virtual SkillType Type() const = 0;
    AssetRef<SkillDataBase> baseData;

    // The character that has this skill. It is set by Init and reset by Remove. A revive calls both, but keeps the listeners of the skill's
    // events
    Ref<CharacterTotalController> total;
    virtual void Init(CharacterTotalController& owner);
    virtual void Remove();

    // A skill can be used if it isn't disabled, and if its cooldown is over: `currentCDTime` counts up to `skillCD`
    bool skillDisable = false;
    bool hasCD = false;
    CDStartType cdType = CDStartType::None;
    FloatNumeric skillCD;
    float currentCDTime = 0;
    virtual bool CheckSkill();
    virtual void CDUpdate(float dt);

    // The steps of the skill. If PrepareSkill returns false, the state's animation plays without a release. AnimExit makes the SkillManager
    // forget that the skill is being released
    virtual bool PrepareSkill(const SkillArgs& args) { return true; }
    virtual void AnimUpdate(const SkillArgs& args) {}
    virtual void ReleaseEnter(const SkillArgs& args) {}
    virtual void ReleaseUpdate(const SkillArgs& args) {}
    virtual void ReleaseExit(const SkillArgs& args) {}
    virtual void AnimExit(const SkillArgs& args);

    // Call these instead of ReleaseEnter and ReleaseExit. They also raise the events
    virtual void ReleaseEnterWithEvent(const SkillArgs& args);
    void ReleaseExitWithStateRestore(const SkillArgs& args);
    // Calls PrepareSkill, ReleaseEnter and ReleaseExit at once, without a state of the state machine. Only ReleaseEnter gets the arguments.
    void ReleaseAtOnce(const SkillArgs& args = {});
    Event<const SkillArgs&> OnSkillRelease;  // raised just before ReleaseEnter, in which the skill takes effect
    Event<> onReleaseEnter, onReleaseExit;   // raised after the skill has begun and after it has ended to take effect

    // Called while the skill's button is held, and when it is released
    virtual void KeepSkill() {}
    virtual void StopKeepSkill() {}
    // Moves a skill that waits in a state on to its next phase. Only set while such a state runs.
    std::function<void()> skillTrigger1;

    // The skill entity: an object that the skill puts into the world, such as a projectile
    bool useEntity = true;
    std::string entityID;
    const std::string& EntityID() const { return entityID.empty() ? skillID : entityID; }
    Loan<SkillEntityBase> skillEntity;
    // Prepares `skillEntity` for a release. Creates a new entity unless the previous one wasn't released yet. Returns null if that fails.
    SkillEntityBase* SkillEntityInit();
    // Returns the skill entity to its pool if it wasn't released.
    virtual void ClearSkillEntity();

    // Protection of the character while it uses the skill, against hits and against buffs that take control away
    bool isInvincible = false;
    bool blockControlBuffOnRelease = false;
    // InInvincible makes the character immune to hits and buffs, and OutInvincible ends that unless the character has died. If
    // OutInvincible wasn't called, the immunity ends with the skill's last state
    void InInvincible();
    void OutInvincible();

    // If true, the skill slows down the enemies within `timeScaleRadius`
    bool isTimeScaleEnemy = false;
    float timeScaleRadius = 50;
    float timeScale = 0.05f;
    std::vector<Ref<CharacterTotalController>> GetRangeTotal() const;
    void FrozenEnemy(const std::vector<Ref<CharacterTotalController>>& units, float time) const;

    // Returns the attack behaviour of the state that runs the skill, or null.
    static AttackStateBehaviour* GetAttackState(const SkillArgs& args);

    void OnDestroyed() override;

protected:
    // Applies what many skills need when they are prepared: `isInvincible`, `isTimeScaleEnemy` for the duration of the state, and a camera
    // shake if there is an `impulseExtra`.
    void PrepareOwnerAndEnemies(const SkillArgs& args, DamageExtra* impulseExtra = nullptr);
    void RestartCDIn(CDStartType step);
    virtual bool RaisesReleaseEnter() const { return true; }

private:
    friend class SkillStateBehaviour;

    // How far the release of the skill has come. A skill may use several states with the same tag for a single release.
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
