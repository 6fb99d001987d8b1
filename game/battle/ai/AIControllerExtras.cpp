/*
 * Reacts to hits, new targets and frames of an AI by setting its target or showing an icon for it.
 * When a component starts, the shared base finds the controller and calls Init, where the concrete
 * classes subscribe to events or set their target at once. They all work on the same target keeper
 * of the controller, so several of them on one character affect each other.
 */
#include "engine/assets/Template.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/icons/IconKeepShowManager.h"
#include "game/battle/hit/damage/BeHurtInfo.h"

namespace tallivar {

// Optional additions to an AI, as components on its controller's object.
namespace {

class AIControllerExtra : public Component {
public:
    static void Describe(Fields<AIControllerExtra>& f) { f("controller", &AIControllerExtra::controller); }

    Ref<AIDataController> controller;

    void OnStarted() override {
        // A controller set in the data wins; otherwise the one on the same object is used. Without
        // a controller that has a character, Init isn't called and no events are subscribed to.
        if (!controller) controller = Get<AIDataController>();
        if (controller && controller->total) Init();
    }

protected:
    virtual void Init() = 0;

    AITargetKeeper& State() const { return controller->Targets(); }
    // Falls back to this component's own object if the character has no point manager.
    SceneObject& Point() const {
        const Ref<PointManager>& points = controller->total->pointManager;
        return points ? points->GetPoint("Talk") : GetObject();
    }
};

// Makes an attacker the target of a character that has none.
class AIControllerExtraWithBeDamageSetTarget final : public AIControllerExtra {
    static constexpr float seconds = 30;

    void Init() override {
        if (const Ref<BattleObjectManager>& hub = controller->total->battleObjectManager)
            hub->onBeDamagedOver.Add(this, &AIControllerExtraWithBeDamageSetTarget::OnHit);
    }
    void OnHit(BeHurtInfo& hit) {
        // Hits without an attacker are ignored, and a current target is kept, so a second attacker
        // can't draw the character away from the first.
        if (hit.attacker && !State().TarTrans()) State().SetTarget(&hit.attacker->GetObject(), seconds);
    }
};
REGISTER(AIControllerExtraWithBeDamageSetTarget);

// Always sets the same target, even if the AI, the spawner or a revive changes it.
class AIControllerExtraWithLockTarget final : public AIControllerExtra {
public:
    static void Describe(Fields<AIControllerExtraWithLockTarget>& f) {
        f.Base<AIControllerExtra>();
        f("sourceTarget", &AIControllerExtraWithLockTarget::sourceTarget);
    }

    Ref<SceneObject> sourceTarget;

    void OnFrame() override {
        // Frames also run when Init was never called, so the controller is tested here again. The
        // comparison avoids setting the target anew in each frame, and the longest possible float
        // as duration keeps it from running out in practice.
        if (controller && sourceTarget && State().TarTrans() != sourceTarget.Get())
            State().SetTarget(sourceTarget.Get(), std::numeric_limits<float>::max());
    }

private:
    // Sets the target at the start instead of in the next frame.
    void Init() override { OnFrame(); }
};
REGISTER(AIControllerExtraWithLockTarget);

// Shows an icon above a character that has noticed its target.
class AIControllerExtraWithTargetShow final : public AIControllerExtra {
public:
    static void Describe(Fields<AIControllerExtraWithTargetShow>& f) {
        f.Base<AIControllerExtra>();
        f.Operation("ReactionAction", &AIControllerExtraWithTargetShow::ReactionAction);
    }

    void TargetAction() { Show(IconKeepShowSettting::instance()->warnPrefab, Point().Position()); }
    void ReactionAction() { Show(IconKeepShowSettting::instance()->reactionPrefab, State().CurrentReactionValue()); }

private:
    // Only the warning follows an event here. ReactionAction is registered by name in Describe, to
    // be called from outside.
    void Init() override { State().onTargetGet.Add(this, &AIControllerExtraWithTargetShow::TargetAction); }

    void Show(const AssetRef<Template>& icon, const IconData& data) const {
        const Ref<IconKeepShowManager>& icons = TallivarEffectManager::instance()->iconKeepShow;
        // Without a manager or a configured icon nothing is shown.
        if (icons && icon) icons->ShowIcon(&Point(), icon, this, data);
    }
};
REGISTER(AIControllerExtraWithTargetShow);

// A placeholder for a call to allies. It does nothing.
class AIControllerExtraWithCallAlley final : public AIControllerExtra {
    // The base declares Init as pure virtual, so without this the class would be abstract.
    void Init() override {}
};
REGISTER(AIControllerExtraWithCallAlley);

}  // namespace
}  // namespace tallivar
