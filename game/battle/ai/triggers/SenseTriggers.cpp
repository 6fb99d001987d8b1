/*
 * Lets AI transitions react to what surrounds the character: points on its way, noises, pickups,
 * barriers, attackers and touched bodies. Most triggers pass the question on to the driver or to a
 * state of the controller. Some have to prepare a sense first, once in `Init` or for each wait in
 * `Enter`, before `Evaluate` can give a useful answer. The collision trigger does its own
 * filtering, and records the objects it has handled in the ray's sensor rather than in itself.
 */
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "engine/physics/Sensors.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/ai/Zone.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/character/senses/RayDetection3D.h"
#include "game/battle/character/senses/SteerableDetections.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSEnemyRewardController.h"

namespace tallivar {

// Triggers about the character's surroundings.
namespace {

class MoveToPointTrigger final : public FSMTrigger {
    static constexpr float usualRadius = 0.2f;

    bool Evaluate(const GraphValue& value, GraphKey) override {
        auto* way = Controller().FindState<MoveWithPointsState>();
        // Without a value, a point counts as reached within 0.2 units. `Advance` acts on the
        // state's own way, so evaluating this trigger can change that state.
        return way && way->Advance(Driver().Position(), value.IsNone() ? Zone::Sphere(usualRadius) : ZoneOf(value));
    }
};
AI_TRIGGER(MoveToPoint).Value(slots::Optional(slots::Vector3 | slots::Number));

class SeekNoiseTrigger final : public FSMTrigger {
    // The keep time is handed to the driver once, so a later change of `noiseKeepTime` isn't
    // passed on from here.
    void Init() override { Driver().KeepNoisesFor(Controller().noiseKeepTime); }
    bool Evaluate(const GraphValue&, GraphKey) override { return Driver().HasHeardNoise(); }
};
AI_TRIGGER(SeekNoise);

// True if there are pickups in the room.
class SeekExpTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        // Outside a battle session there is no reward list, and the answer is false.
        return run && !run->Reward->RewardList().empty();
    }
};
AI_TRIGGER(SeekExp);

// The barrier sense is on only while a transition waits for this trigger.
class BarrierTrigger final : public FSMTrigger {
    void Enter() override { Driver().WatchForBarriers(true); }
    bool Evaluate(const GraphValue&, GraphKey) override { return Driver().IsAtBarrier(); }
    void Exit(GraphKey) override { Driver().WatchForBarriers(false); }
};
AI_TRIGGER(Barrier);

class CheckAttackTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override { return Driver().SeenAttacker(); }
};
AI_TRIGGER(CheckAttack);

// True if the custom ray on the object with this name has touched another character that can be hurt. Each object counts once.
class CollisionCheckTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        DetectionRay3DToCustom* ray = RayNamed(TextOf(value));
        if (!ray || !ray->GetSensor()) return false;

        bool hasTouched = false;
        // This is a reference to the sensor's own list, so objects added below stay ignored after
        // this call, also for other users of the same sensor.
        std::vector<Ref<SceneObject>>& ignored = ray->GetSensor()->ignored;
        for (const SensorSignal& signal : ray->SignalList()) {
            if (!signal.object || std::ranges::find(ignored, signal.object) != ignored.end()) continue;
            // The object is marked before it is judged. One that is invincible or hidden at the
            // first touch therefore doesn't count later either, unless it is taken off the list.
            ignored.push_back(signal.object);
            // The loop goes on after a hit, so that every signal is marked in this call. If it
            // stopped early, a second object touched at the same moment would make the trigger
            // true again next time.
            hasTouched |= IsVictim(*signal.object);
        }
        return hasTouched;
    }

    DetectionRay3DToCustom* RayNamed(std::string_view name) const {
        if (!Total().rayController) return nullptr;
        for (const Ref<RayDetection3D>& detection : Total().rayController->detectionList) {
            // The cast skips rays of other kinds and empty references. If several rays have the
            // same name, the first in the list is used.
            if (auto* ray = dynamic_cast<DetectionRay3DToCustom*>(detection.Get()); ray && ray->ObjectName() == name) return ray;
        }
        return nullptr;
    }

    bool IsVictim(const SceneObject& touched) const {
        const auto* trigger = touched.InParents<BattleObjectTrigger>();
        // The touched object may be a child of the hurt volume, so the volume is searched upwards.
        // The owner is looked up only if that volume can take damage, which rules out weapons and
        // other volumes.
        const auto* owner = trigger && trigger->Get<BeDamagedBattleComponent>() ? touched.InParents<CharacterTotalController>() : nullptr;
        if (!owner || owner == &Total() || !owner->battleObjectManager || owner->status->isHide || !owner->GetObject().IsActive())
            return false;
        // One vulnerable body is enough: a character with one invincible and one normal body is
        // still a victim, whichever of the two was touched.
        return std::ranges::any_of(owner->battleObjectManager->bodyList, [](const BattleBeDamagedObject& body) {
            return body.battleTrigger && body.battleTrigger->Enabled() && body.beDamaged && !body.beDamaged->isInvincible;
        });
    }
};
AI_TRIGGER(CollisionCheck).Value(slots::Text);

}  // namespace
}  // namespace tallivar
