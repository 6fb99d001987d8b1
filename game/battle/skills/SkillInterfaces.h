// What an ability or its entity may offer besides its steps.
#pragma once

#include "engine/core/Event.h"

namespace tallivar {

class BaseEnhanceTemplate;
class SceneObject;
class SkillAbility;

// A skill that works by itself. With `HasUpdate` the skill manager ticks it, at most once in each interval.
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

// A skill that a SkillSimpleReleaseBehaviour can release in one call.
class ISimpleReleasable {
public:
    virtual void SimpleRelease() = 0;

protected:
    ~ISimpleReleasable() = default;
};

// A skill of several stages.
class IMultiStageSkill {
public:
    virtual bool IsCompleteOver() const = 0;
    virtual void SetIsCompleteOver(bool isOver) = 0;
    Event<> OnCompleteOver;

protected:
    ~IMultiStageSkill() = default;
};

// A skill that counts its misses, for the AI.
class IAttackMiss {
public:
    virtual bool MissComplete() const = 0;

protected:
    ~IAttackMiss() = default;
};

// A special skill that lasts until it is told to end.
class IEXSkillAbility {
public:
    virtual void OnEXSkillExit() = 0;

protected:
    ~IEXSkillAbility() = default;
};

// A skill that marks its target with a sign. Null while there is none.
class ISignShow {
public:
    virtual SceneObject* SignShow() const = 0;
    SceneObject* SignShowTrans() const { return SignShow(); }

protected:
    ~ISignShow() = default;
};

// A skill that an enhancement feeds.
class IEnhanceAssociation {
public:
    // Hands the enhancement to the skill's entity, before that is released.
    virtual void BeforeAbilityAction(SkillAbility& skill) = 0;
    virtual void AddEnhance(BaseEnhanceTemplate* enhance) = 0;
    virtual void EnhanceLevelUp(BaseEnhanceTemplate* enhance) = 0;

protected:
    ~IEnhanceAssociation() = default;
};

// A skill entity that wants to know the enhancement of its ability, which may be null.
class IEntityEnhanceAssociation {
public:
    virtual void GetEnhanceInfo(BaseEnhanceTemplate* enhance) = 0;

protected:
    ~IEntityEnhanceAssociation() = default;
};

}  // namespace tallivar
