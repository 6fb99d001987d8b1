// Interfaces that abilities and skill entities can implement.
#pragma once

#include "engine/core/Event.h"

namespace tallivar {

class BaseEnhanceTemplate;
class SceneObject;
class SkillAbility;

// A skill that works without being released. If `HasUpdate` returns true, the skill manager calls `PassiveUpdate`, with at least
// `PassiveUpdateInterval` seconds between two calls.
class IPassiveSkill {
public:
    virtual bool HasUpdate() const = 0;
    virtual float PassiveUpdateInterval() const = 0;
    virtual void PreparePassive() = 0;
    virtual void PassiveUpdate(float dt) = 0;
    virtual void RemovePassive() = 0;

protected:
    ~IPassiveSkill() = default;
};

// A skill that SkillSimpleReleaseBehaviour can release with a single call.
class ISimpleReleasable {
public:
    virtual void SimpleRelease() = 0;

protected:
    ~ISimpleReleasable() = default;
};

// A skill with several stages. It is completely over when the last of them has ended.
class IMultiStageSkill {
public:
    virtual bool IsCompleteOver() const = 0;
    virtual void SetIsCompleteOver(bool isOver) = 0;
    Event<> OnCompleteOver;

protected:
    ~IMultiStageSkill() = default;
};

// A skill that counts its misses or hits, so that an AI can change its behaviour after a certain number. MissComplete returns whether that
// number is reached.
class IAttackMiss {
public:
    virtual bool MissComplete() const = 0;

protected:
    ~IAttackMiss() = default;
};

// Any skill can implement this interface. OnEXSkillExit is called when the skill is interrupted.
class IEXSkillAbility {
public:
    virtual void OnEXSkillExit() = 0;

protected:
    ~IEXSkillAbility() = default;
};

// A skill that marks its target with a sign. SignShow returns that sign, or null if there is none.
class ISignShow {
public:
    virtual SceneObject* SignShow() const = 0;
    SceneObject* SignShowTrans() const { return SignShow(); }

protected:
    ~ISignShow() = default;
};

// A skill whose effect depends on an enhancement, that is, an upgrade that the hero has gained in the run.
class IEnhanceAssociation {
public:
    // Passes the enhancement that AddEnhance has set to the skill's entity, before that is released.
    virtual void BeforeAbilityAction(SkillAbility& skill) = 0;
    virtual void AddEnhance(BaseEnhanceTemplate* enhance) = 0;
    virtual void EnhanceLevelUp(BaseEnhanceTemplate* enhance) = 0;

protected:
    ~IEnhanceAssociation() = default;
};

// A skill entity that uses the enhancement of its ability. The enhancement can be null.
class IEntityEnhanceAssociation {
public:
    virtual void GetEnhanceInfo(BaseEnhanceTemplate* enhance) = 0;

protected:
    ~IEntityEnhanceAssociation() = default;
};

}  // namespace tallivar
