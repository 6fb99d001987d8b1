#pragma once

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// Hears its owner walk in a state tagged "idle", and acts once in each interval. Starting and stopping drop what was gathered.
class MoveSkillAbility : public Reaction<> {
public:
    bool Check() final;

protected:
    void Prepare() override;
    virtual float Interval() const = 0;
    // How much nearer the next act has come since the last call.
    virtual float Progress() = 0;

private:
    float gathered_ = 0;
};

// Every so many metres.
class MovingIntervalDisAbility : public MoveSkillAbility {
public:
    static void Describe(Fields<MovingIntervalDisAbility>& f);

    FloatNumeric intervalDis{3};

private:
    float Interval() const override { return intervalDis.FinalValue(); }
    float Progress() override;

    Vec3 lastPos_;
};

// Every so many seconds.
class MovingIntervalTimeAbility : public MoveSkillAbility {
public:
    static void Describe(Fields<MovingIntervalTimeAbility>& f);

    FloatNumeric intervalTime{1};

private:
    float Interval() const override { return intervalTime.FinalValue(); }
    float Progress() override;
};

}  // namespace tallivar
