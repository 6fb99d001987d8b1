#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/FSMManager.h"
#include "game/battle/ai/Zone.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

// Triggers about the target and about hits.
namespace {

class SeekTargetTrigger : public FSMTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override {
        if (const auto* targets = Controller().FindState<TargetManageState>()) return Holds(*targets);
        // The AI of the object {1} needs the state {0}
        Log::Error("角色ai配置需要{0},GameObject名称:{1}", "TargetManageState", Controller().ObjectName());
        return false;
    }
    virtual bool Holds(const AITargetKeeper& targets) const { return targets.TarTrans(); }
};
AI_TRIGGER(SeekTarget);

class ReactionTargetTrigger final : public SeekTargetTrigger {
    bool Holds(const AITargetKeeper& targets) const override { return targets.CurrentReactionTar(); }
};
AI_TRIGGER(ReactionTarget);

// True if the target is within a box or radius at an offset in front of the character. An optional third number is the most by which the
// zone shrinks. The random amount is drawn once per target, so that the creatures of a pack don't all attack at the same moment.
class AttackTargetTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        SceneObject* target = Target();
        if (!target) return false;
        const Zone zone = ZoneOf(value[1]).Shrunk(GetRandomOffsetValue(value[2].As<float>().value_or(0), *target));
        return zone.Contains(Driver().FromFacing(RemoveY(target->Position() - Driver().Position())) -
                             value[0].As<Vec3>().value_or(Vec3(0)));
    }
    void Forget() override { randomOffsetTarget_ = nullptr; }

    float GetRandomOffsetValue(float range, SceneObject& target) {
        if (range != randomOffsetRange_ || randomOffsetTarget_ != &target) {
            randomOffsetRange_ = range;
            randomOffsetTarget_ = target;
            randomOffsetValue_ = range == 0 ? 0 : Range(0.f, range);
        }
        return randomOffsetValue_;
    }

    float randomOffsetRange_ = 0, randomOffsetValue_ = 0;
    Ref<SceneObject> randomOffsetTarget_;
};
AI_TRIGGER(AttackTarget).Value(slots::List(slots::Vector3, slots::Vector3 | slots::Number, slots::Optional(slots::Number)));

class CheckDistanceToPlayerTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        if (!hero) return false;
        return ZoneOf(value[1]).Contains(Driver().FromFacing(hero->Position() - Driver().Position()) -
                                         value[0].As<Vec3>().value_or(Vec3(0)));
    }
};
AI_TRIGGER(CheckDistanceToPlayer).Value(slots::List(slots::Vector3, slots::Number));

class SignArriveTrigger final : public FSMTrigger {
    static constexpr float usualRadius = 0.5f;

    bool Evaluate(const GraphValue& value, GraphKey) override {
        if (Controller().FindState(StateID::SkillSign))
            return Driver().IsSignNear(TextOf(value[0]), Target(), value[1].As<float>().value_or(usualRadius));
        // The AI of the object {1} needs the state {0}
        Log::Error("角色ai配置需要{0},GameObject名称:{1}", "SkillSignState", Controller().ObjectName());
        return false;
    }
};
AI_TRIGGER(SignArrive).Value(slots::List(slots::Text, slots::Optional(slots::Number)));

class HurtTargetTrigger final : public FSMTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override { return Driver().RemembersHurt(); }
};
AI_TRIGGER(HurtTarget);

// Base class of the triggers about hits since a transition last started to wait.
class HurtWatchTrigger : public FSMTrigger {
protected:
    void Init() override { hurts_.Watch(Total()); }
    void Enter() override { hurts_.Clear(); }

    HurtWatch hurts_;
};

class BeHurtTrigger final : public HurtWatchTrigger {
    bool Evaluate(const GraphValue&, GraphKey) override { return hurts_.TakeFlinch(); }
};
AI_TRIGGER(BeHurt);

class HurtAccumulateTrigger final : public HurtWatchTrigger {
    bool Evaluate(const GraphValue& value, GraphKey) override { return value.As<float>() && hurts_.Damage() >= *value.As<float>(); }
};
AI_TRIGGER(HurtAccumulate).Value(slots::Number);

}  // namespace
}  // namespace tallivar
