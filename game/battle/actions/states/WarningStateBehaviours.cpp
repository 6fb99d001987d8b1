// States that show a warning on the ground before an attack. The state's own time fills the warning, so a slowed creature also has a slower
// warning.
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/assets/Loan.h"
#include "game/battle/actions/states/AddSpeedStateBehaviour.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/feedback/AttackSignRangeShowManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/hit/volumes/HitLayers.h"
#include "game/common/Marks.h"
#include "game/common/geometry/Ground.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/signs/RangeSign.h"
#include "game/presentation/signs/SectorMeshDrawer.h"

namespace tallivar {

enum class AttackSignType { Line, Circle };
ENUM_NAMES(AttackSignType, Line, Circle);

namespace {

// Returns the rotation that turns +x to this direction.
Quat TurnAlong(Vec3 direction, float degreesOff = 0) { return AngleAxis(degreesOff - GetYRotationAngle3D(direction), {0, 1, 0}); }

// Shows a sector towards the aim, and at "hit" deals the damage of an attack volume to all targets within it.
class SectorAttackStateBehaviour final : public AttackStateBehaviour {
public:
    static void Describe(Fields<SectorAttackStateBehaviour>& f) {
        f.Base<AttackStateBehaviour>();
        f("key", &SectorAttackStateBehaviour::key);
        f("radius", &SectorAttackStateBehaviour::radius);
        f("angle", &SectorAttackStateBehaviour::angle);
        f("hitTime", &SectorAttackStateBehaviour::hitTime);
        f("fxID", &SectorAttackStateBehaviour::fxID).Mark(EffectId);
    }

    std::string key;
    float radius = 3;
    float angle = 90;  // the full opening angle
    StateTime hitTime = StateTime::OfEvent("hit");
    std::string fxID;  // shown at the hit; drawn for a radius of `fxRadius`, along +x

private:
    static constexpr float fxRadius = 5;

    void Enter() override {
        direction_ = TakeAim().direction;
        strikesAt_ = Machine().TimeOf(hitTime, Layer());
        hasStruck_ = false;
        warning_ = SectorMeshDrawer::CreateAtWorldPosition(Total().Position(), direction_, radius, angle, strikesAt_ * State().length);
        AttackStateBehaviour::Enter();
    }

    void Update() override {
        const int visit = Visit();
        AttackStateBehaviour::Update();
        if (!IsStillIn(visit) || hasStruck_) return;
        if (HasReached(State().normalisedTime, strikesAt_)) return Strike();
        if (!warning_) return;
        warning_->timer = State().normalisedTime / strikesAt_ * warning_->lifeTime;
        warning_->GetObject().SetPosition(Total().Position());
    }

    void Leave() override {
        HideWarning();
        AttackStateBehaviour::Leave();
    }

    void Strike() {
        hasStruck_ = true;
        HideWarning();
        FXManager::Play(fxID, Total().Position(), Vec3(radius / fxRadius), TurnAlong(direction_));
        const BattleDamageObject* volume = Total().battleObjectManager->FindATKObject(key);
        if (!volume) return Log::ErrorOnce("{0} has no attack volume \"{1}\"", Total().ObjectName(), key);

        const HitLayers& layers = The<HitLayers>();
        const LayerMask hurtBodies = LayerMask::Of(layers.hurt) | LayerMask::Of(layers.heroHurt);
        for (const Ref<Collider>& found : GetCollidersInSectorRecyclable(Total().Position(), direction_, angle, radius, hurtBodies)) {
            auto* trigger = found ? found->Get<BattleObjectTrigger>() : nullptr;
            if (!trigger || !trigger->Enabled() || !volume->battleTrigger->MayActOn(trigger->EntityTags())) continue;
            auto* body = trigger->GetBattleComponent<BeDamagedBattleComponent>();
            if (body && trigger->ownerTotal && trigger->ownerTotal != &Total()) volume->damage->ManualDamage(*body, *trigger->ownerTotal);
        }
    }

    void HideWarning() {
        if (warning_) warning_->Dispose(false);
    }

    Vec3 direction_;
    float strikesAt_ = 0;
    bool hasStruck_ = false;
    Loan<SectorMeshDrawer> warning_;
};
REGISTER(SectorAttackStateBehaviour);

// Shows a lane towards the aim or a circle, from `showTime` on. If the state is left before "hit", the sign is removed. The lane of a lunge
// covers exactly the area that the lunge will hit, is full when the lunge starts, and stays in its place until it ends.
class AttackSignStateBehaviour final : public BaseStateBehaviour {
public:
    static void Describe(Fields<AttackSignStateBehaviour>& f) {
        f("type", &AttackSignStateBehaviour::type);
        f("length", &AttackSignStateBehaviour::length);
        f("width", &AttackSignStateBehaviour::width);
        f("radius", &AttackSignStateBehaviour::radius);
        f("angle", &AttackSignStateBehaviour::angle);
        f("colour", &AttackSignStateBehaviour::colour);
        f("pointKey", &AttackSignStateBehaviour::pointKey);
        f("atTarget", &AttackSignStateBehaviour::atTarget);
        f("showTime", &AttackSignStateBehaviour::showTime);
        f("hitTime", &AttackSignStateBehaviour::hitTime);
        f("lifeTime", &AttackSignStateBehaviour::lifeTime);
    }

    AttackSignType type = AttackSignType::Circle;
    float length = 5, width = 1, radius = 1;
    float angle = 0;  // rotates a lane away from the aim
    Colour colour = AttackSignRangeShowManager::warningColour;

    // The sign's place: on the ground below one of the character's points, by default its feet, or at the target's position
    std::string pointKey;
    bool atTarget = false;

    StateTime showTime;
    StateTime hitTime = StateTime::OfEvent("hit");
    std::optional<float> lifeTime;  // in seconds; by default until the hit

private:
    void Enter() override {
        aim_ = TakeAim();
        windUp_ = StateRange{showTime, hitTime}.In(Machine(), Layer());
        lunge_.reset();
        if (const auto* lunge = AddSpeedStateBehaviour::OfMainState(Machine(), Layer())) FitTo(*lunge);
        sign_ = nullptr;
        isShown_ = false;
        Update();
    }

    void FitTo(const AddSpeedStateBehaviour& lunge) {
        const AddSpeedStateBehaviour::Course course = lunge.PlanCourse(Total(), Layer(), aim_.direction, aim_.point);
        if (type == AttackSignType::Line) {
            lunge_ = course;
            windUp_.validEnd = course.range.validStart;
        } else if (lunge.toTarget) {
            aim_.point = Total().Position() + aim_.direction * course.length;  // a wall may end the lunge earlier
        }
    }

    void Update() override {
        if (!isShown_ && HasReached(State().normalisedTime, windUp_.validStart)) Show();
        if (!sign_ || (hasHit_ && !lunge_)) return;
        sign_->timer = SecondsUntil(State().normalisedTime);
        if (!hasHit_ && !lunge_) sign_->GetObject().SetPosition(Place());
        hasHit_ = HasReached(State().normalisedTime, windUp_.validEnd);
    }

    void Leave() override {
        const bool isCalledOff = !hasHit_ || lunge_ || IsOverpowered(Machine());
        if (sign_ && isCalledOff && Display()) Display()->HideSign(sign_.Get());
    }

    void Show() {
        isShown_ = true;
        hasHit_ = false;
        if (!Display()) return;
        const float life = lifeTime.value_or(SecondsUntil(lunge_ ? lunge_->range.validEnd : windUp_.validEnd));
        if (type == AttackSignType::Circle) {
            sign_ = Display()->ShowSignCircle(Place(), radius, life, colour);
        } else {
            const float reach = lunge_ ? lunge_->length + width / 2 : length;
            sign_ = Display()->ShowSignLine(Place(), reach, width, life, TurnAlong(aim_.direction, angle), colour);
        }
        if (sign_) sign_->fillTime = std::min(life, SecondsUntil(windUp_.validEnd));
    }

    // Returns the seconds from the appearance of the sign to this time.
    float SecondsUntil(float normalisedTime) const { return (normalisedTime - windUp_.validStart) * State().length; }

    Vec3 Place() const {
        const Vec3 feet = Total().Position();
        const Vec3 place = atTarget ? aim_.point : pointKey.empty() ? feet : Total().pointManager->GetPoint(pointKey).Position();
        return {place.x, feet.y, place.z};
    }

    static AttackSignRangeShowManager* Display() { return TallivarEffectManager::instance()->signRangeShow.Get(); }

    Aim aim_;
    ValidRange windUp_;
    std::optional<AddSpeedStateBehaviour::Course> lunge_;
    bool isShown_ = false, hasHit_ = false;
    Loan<RangeSign> sign_;
};
REGISTER(AttackSignStateBehaviour);

}  // namespace
}  // namespace tallivar
