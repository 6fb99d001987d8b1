// Attack states that fire projectiles.
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"

namespace tallivar {
namespace {

// Fires at each of the given times. If the state is left earlier, the remaining shots are skipped.
class CastingState : public AttackStateBehaviour {
protected:
    virtual std::span<const StateTime> CastTimes() const = 0;

    void Enter() override {
        casts_.clear();
        for (const StateTime& time : CastTimes()) casts_.emplace_back(StateRange{time, time}.In(Machine(), Layer()));
        AttackStateBehaviour::Enter();
    }

    void Update() override {
        // Attacks on layers above 0 are played by the arms. A dodge or a stun needs the arms too, and so ends the attack.
        if (Layer() > 0 && !IsIdle(Machine())) return BreakOff();

        const int visit = Visit();
        AttackStateBehaviour::Update();
        for (RangeWatch& cast : casts_) {
            if (!IsStillIn(visit) || !cast.Begins(State())) continue;
            cast.Close();
            if (Total().castProjectileManager) Total().castProjectileManager->CastAll(PlayedSeconds());
        }
    }

private:
    // The played time of the current loop, in seconds of the animation.
    float PlayedSeconds() const {
        const StateInfo& state = State();
        return (state.loop ? Repeat(state.normalisedTime, 1) : state.normalisedTime) * state.length * std::abs(state.speed);
    }

    void BreakOff() {
        if (!IsMainState()) return;
        Machine().Play(Machine().Controller()->layers[Layer()].states.front().path, Layer());
        Machine().Update(0);
    }

    std::vector<RangeWatch> casts_;
};

class CastAttackStateBehaviour final : public CastingState {
public:
    static void Describe(Fields<CastAttackStateBehaviour>& f) {
        f.Base<AttackStateBehaviour>();
        f("castTime", &CastAttackStateBehaviour::castTime);
    }

    StateTime castTime = StateTime::OfEvent("hit");

private:
    std::span<const StateTime> CastTimes() const override { return {&castTime, 1}; }
};
REGISTER(CastAttackStateBehaviour);

class ComboCastAttackStateBehaviour final : public CastingState {
public:
    static void Describe(Fields<ComboCastAttackStateBehaviour>& f) {
        f.Base<AttackStateBehaviour>();
        f("castTimes", &ComboCastAttackStateBehaviour::castTimes);
    }

    std::vector<StateTime> castTimes;

private:
    std::span<const StateTime> CastTimes() const override { return castTimes; }
};
REGISTER(ComboCastAttackStateBehaviour);

}  // namespace
}  // namespace tallivar
