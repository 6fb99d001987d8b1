#pragma once

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// Acts at regular intervals while the owner walks in a state with the tag "idle". Starting and stopping reset the current interval.
class MoveSkillAbility : public Reaction<> {
public:
    bool Check() final;

protected:
    void Prepare() override;
    virtual float Interval() const = 0;
    // Returns the distance or time since the last call.
    virtual float Progress() = 0;

private:
    float gathered_ = 0;
};

// Acts each time that the owner has walked `intervalDis` metres without stopping.
class MovingIntervalDisAbility : public MoveSkillAbility {
public:
    static void Describe(Fields<MovingIntervalDisAbility>& f);

    FloatNumeric intervalDis{3};

private:
    float Interval() const override { return intervalDis.FinalValue(); }
    float Progress() override;

    Vec3 lastPos_;
};

// Acts each time that the owner has walked for `intervalTime` seconds without stopping.
class MovingIntervalTimeAbility : public MoveSkillAbility {
public:
    static void Describe(Fields<MovingIntervalTimeAbility>& f);

    FloatNumeric intervalTime{1};

private:
    float Interval() const override { return intervalTime.FinalValue(); }
    float Progress() override;
};

}  // namespace tallivar
