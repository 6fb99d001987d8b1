/*
 * Measures how far or how long the owner walks and reacts whenever an interval is full. The
 * animator's move events drive this: start and stop empty the interval, and each moving event
 * leads to Check, which adds what Progress returns. Subclasses define the unit through Progress
 * and Interval, and the concrete skills at the end supply the effect. Progress also moves its own
 * reference point, so each call affects the result of the next.
 */
#include "game/spare/battle/passives/events/MoveSkillAbility.h"

#include <cmath>

#include "engine/animation/machines/StateBehaviour.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/common/Marks.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {

void MoveSkillAbility::Prepare() {
    const auto restart = [this](WalkStateBehaviour&, const StateInfo& state) {
        if (state.tag != BaseParameters::IdleID) return;
        // Called only for its side effect: it moves the reference point to the present, so that
        // the distance covered before this moment does not count.
        Progress();
        gathered_ = 0;
    };
    // Sets the first reference point. Without this call, the first distance would be measured from
    // the initial value of lastPos_.
    Progress();
    gathered_ = 0;
    Listen(total->customAnimator->onMoveStart, restart);
    Listen(total->customAnimator->onMoveStop, restart);
    Listen(total->customAnimator->onMoving, [this](WalkStateBehaviour&, const StateInfo& state) {
        if (state.tag == BaseParameters::IdleID) React();
    });
}

// Succeeds at most once per step. Any excess counts towards the next interval.
bool MoveSkillAbility::Check() {
    gathered_ += Progress();
    if (gathered_ < Interval()) return false;
    // Subtracting instead of setting to 0 keeps the excess. With an interval of 3, a total of 3.4
    // succeeds and leaves 0.4.
    gathered_ -= Interval();
    return true;
}

void MovingIntervalDisAbility::Describe(Fields<MovingIntervalDisAbility>& f) {
    f.Base<SkillAbility>();
    f("intervalDis", &MovingIntervalDisAbility::intervalDis);
}

// Stores the current position and returns the straight distance from the previous one, so short
// steps add up to the length of the path.
float MovingIntervalDisAbility::Progress() { return glm::distance(std::exchange(lastPos_, total->Position()), total->Position()); }

void MovingIntervalTimeAbility::Describe(Fields<MovingIntervalTimeAbility>& f) {
    f.Base<SkillAbility>();
    f("intervalTime", &MovingIntervalTimeAbility::intervalTime);
}

float MovingIntervalTimeAbility::Progress() { return total->CurrentDelta(); }

class MovingItDisReleaseEntityAbility : public MovingIntervalDisAbility, public EnhanceFed {
    void Act() override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(MovingItDisReleaseEntityAbility);

class MovingltDisExertBuffAbility : public MovingIntervalDisAbility {
public:
    static void Describe(Fields<MovingltDisExertBuffAbility>& f) {
        f.Base<MovingIntervalDisAbility>();
        f("buffEntities", &MovingltDisExertBuffAbility::buffEntities);
    }
    void Act() override {
        for (const auto& buff : buffEntities) {
            // Entries may be empty. The list keeps ownership of its buffs, so the same ones are
            // exerted again at the next interval.
            if (buff) total->buffManager->ExertBuff(*buff);
        }
    }

    std::vector<std::unique_ptr<BuffEntity>> buffEntities;
};
REGISTER(MovingltDisExertBuffAbility);

// Creates orbs around the owner while it walks. Each orb increases the damage of hits on enemies. The orbs disappear after an attack that
// has hit an enemy.
class MovingltDisAttackUpAbility : public MovingIntervalDisAbility, public EnhanceFed {
public:
    static void Describe(Fields<MovingltDisAttackUpAbility>& f) {
        f.Base<MovingIntervalDisAbility>();
        f("fxID", &MovingltDisAttackUpAbility::fxID).Mark(EffectId);
        f("value", &MovingltDisAttackUpAbility::value);
        f("singleLiftTime", &MovingltDisAttackUpAbility::singleLiftTime);
    }
    void Act() override {
        // At the maximum number of orbs no effect is created, and the existing orbs do not get
        // more time.
        FXBase* fx = orbs_.size() < MaxAttackUpCount ? FXManager::CreateAssetFX(fxID, this) : nullptr;
        if (!fx) return;
        SceneObject& owner = total->GetObject();
        fx->GetObject().SetParent(&owner);
        fx->Release(owner.Position() + Vec3(0, YOffset, 0), owner.Scale(), owner.Rotation());
        orbs_.push_back({fx, singleLiftTime});
        // The number of orbs has changed, and with it their spacing, so the circle starts again
        // from angle 0.
        turn_ = 0;
    }
    bool HasUpdate() const override { return true; }
    void PassiveUpdate(float dt) override {
        for (size_t i = 0; i < orbs_.size(); ++i) {
            // Spreads the orbs evenly over the circle. With two orbs and a turn of 30, they are at
            // 30 and 210 degrees.
            const float angle = Radians(turn_ + 360.f * static_cast<float>(i) / static_cast<float>(orbs_.size()));
            const Vec3 offset(std::cos(angle) * Radius, YOffset, std::sin(angle) * Radius);
            if (orbs_[i].fx) orbs_[i].fx->GetObject().SetPosition(total->Position() + offset);
            orbs_[i].timeLeft -= dt;
        }
        turn_ = Repeat(turn_ - degreesPerSecond * dt, 360);
        // Also drops orbs whose effect has already gone, so that they no longer count towards the
        // damage or the maximum.
        EndOrbs([](const Orb& orb) { return !orb.fx || orb.timeLeft <= 0; });
    }
    void TakeEnhanceValue(float enhanced) override { value = enhanced; }

private:
    static constexpr size_t MaxAttackUpCount = 5;
    static constexpr float Radius = 1.2f, YOffset = 0.6f, degreesPerSecond = 60;
    struct Orb {
        Loan<FXBase> fx;
        float timeLeft;
    };

    void Prepare() override {
        MovingIntervalDisAbility::Prepare();
        Listen(Hub().onDamageAmending, 0, [this](BeHurtInfo& hit) {
            if (!hit.target || hit.target->GetObject().Tag() != TallivarGameConfigSetting::instance()->enemyTag) return;
            areOrbsUsed_ = true;
            // Uses the number of orbs at the time of the hit: with a value of 0.1, three orbs add
            // 0.3 to the rate.
            AddToRate(hit, value * static_cast<float>(orbs_.size()));
        });
        // Waiting for the end of the attack lets all its hits profit from the orbs. An attack that
        // has hit no enemy leaves them in place.
        Listen(Hub().onAttackCheckEnd, [this] {
            if (areOrbsUsed_) Unprepare();
        });
    }
    // Serves both as cleanup and to use up the orbs after an attack. It leaves the listeners
    // alone, so new orbs can gather afterwards.
    void Unprepare() override {
        areOrbsUsed_ = false;
        EndOrbs([](const Orb&) { return true; });
    }
    void EndOrbs(bool (*isOver)(const Orb&)) {
        const auto end = [&](const Orb& orb) {
            if (!isOver(orb)) return false;
            if (orb.fx) orb.fx->ReleaseOver();
            return true;
        };
        if (std::erase_if(orbs_, end) > 0) turn_ = 0;
    }

    std::string fxID;
    float value = 0;           // added to the damage rate per orb
    float singleLiftTime = 0;  // lifetime of an orb in seconds
    std::vector<Orb> orbs_;
    float turn_ = 0;
    bool areOrbsUsed_ = false;
};
REGISTER(MovingltDisAttackUpAbility);

}  // namespace tallivar
