// Passive skills that react to what the owner detects.

#include "game/spare/battle/passives/events/TargetHandleSkillAbility.h"

#include <optional>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/character/senses/SightSenses.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/skills/SkillManager.h"
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"

namespace tallivar {
namespace {

// Returns null if the owner has no ray controller or no such sensor, so callers must check the
// result.
RayHandle3DToSeekTarget* SightOf(const CharacterTotalController& total) {
    return total.rayController ? total.rayController->GetRayHandle<RayHandle3DToSeekTarget>() : nullptr;
}

}  // namespace

void TargetHandleSkillAbility::Prepare() {
    // Forgets the state from an earlier preparation, so that the next target seen counts as a new
    // one.
    hadTarget_ = false;
    if (RayHandle3DToSeekTarget* sight = SightOf(*total)) {
        Listen(sight->OnTarResultChange, [this](RayHandle3DToSeekTarget& seen) {
            const bool hasTarget = seen.TarResult().has_value();
            // Reacts only when the owner gains its first target or loses its last, not when the
            // target changes. Going from none to A reacts with true, from A to B not at all, and
            // from B to none with false.
            if (std::exchange(hadTarget_, hasTarget) != hasTarget) React(hasTarget);
        });
    }
}

class HasFirstTargetAutoAtkActionAbility : public TargetHandleSkillAbility {
public:
    static void Describe(Fields<HasFirstTargetAutoAtkActionAbility>& f) {
        f.Base<SkillAbility>();
        f("parameter", &HasFirstTargetAutoAtkActionAbility::parameter);
    }
    // Losing the target also triggers the reaction, so it is filtered out here. The check for the
    // action manager lets Act use it directly.
    bool Check(bool hasTarget) override { return hasTarget && total->actionManager; }
    void Act(bool) override {
        // An owner can have several attack actions, and the parameter selects which of them to
        // press. If none matches, nothing happens.
        const auto isMine = [&](const AttackAction& action) { return action.parameter == parameter; };
        if (AttackAction* attack = total->actionManager->FindAction<AttackAction>(isMine)) attack->Down(total->CurrentDelta());
    }

    ActionParameters parameter = ActionParameters::Action1;
};
REGISTER(HasFirstTargetAutoAtkActionAbility);

// Base of skills for objects that characters interact with. They check for targets ten times per second.
class WatchingSkillAbility : public PassiveSkillAbility {
public:
    bool HasUpdate() const override { return true; }
    float PassiveUpdateInterval() const override { return PassiveInteractionUpdateInterval; }

protected:
    bool CheckTarget() const {
        const RayHandle3DToSeekTarget* sight = SightOf(*total);
        // Tests only whether there is a result, not what it is. An object without the sensor
        // counts as having no target.
        return sight && sight->TarResult();
    }
};

// Adds a number for the state of the object.
class StatusSkillAbility : public WatchingSkillAbility {
public:
    static void Describe(Fields<StatusSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("readyValue", &StatusSkillAbility::readyValue);
        f("clearValue", &StatusSkillAbility::clearValue);
        f("detectionValue", &StatusSkillAbility::detectionValue);
        f("currentValue", &StatusSkillAbility::currentValue);
    }

    int readyValue = 0, clearValue = 0, detectionValue = 0;
    // Empty until the first update, so that a value of 0 can be told apart from one that was never
    // set.
    std::optional<int> currentValue;
};

// Sets the state machine's value to `clearValue` once.
class BoxSkillAbility : public StatusSkillAbility {
public:
    static void Describe(Fields<BoxSkillAbility>& f) {
        f.Base<StatusSkillAbility>();
        f("statusParameter", &BoxSkillAbility::statusParameter);
    }
    void PassiveUpdate(float) override {
        // The exchange stores the new value and compares the old one with it. The first enabled
        // update finds no old value and goes on, even if clearValue is 0, and later updates stop
        // here. While the skill manager is disabled nothing is stored, so the change waits.
        if (!total->skillManager->Enable() || std::exchange(currentValue, clearValue) == clearValue) return;
        if (StateMachine* machine = total->Animator()) machine->SetInt(statusParameter, clearValue);
    }

    std::string statusParameter;
};
REGISTER(BoxSkillAbility);

// Makes the interactable on the same object available only while that is ready.
class PointSkillAbility : public StatusSkillAbility {
    void PassiveUpdate(float) override {
        if (!total->skillManager->Enable()) return;
        auto* point = Get<BeInteractiveForOpen>();
        const bool isReady = point && point->status == BeinteractiveOpenStatus::Ready;
        if (point) point->openInteractive = isReady;
        // Being ready comes first: an object that is not ready gets clearValue even with a target
        // in view. A ready one gets detectionValue with a target and readyValue without.
        currentValue = !isReady ? clearValue : CheckTarget() ? detectionValue : readyValue;
    }
};
// This skill and the next two add nothing to PointSkillAbility and differ only in the type that is
// registered.
class OpenTalentViewSkillAbility : public PointSkillAbility {};
REGISTER(OpenTalentViewSkillAbility);
class SelectNextRoomTypeSkillAbility : public PointSkillAbility {};
REGISTER(SelectNextRoomTypeSkillAbility);
class StartBattleSkillAbility : public PointSkillAbility {};
REGISTER(StartBattleSkillAbility);

// Stores whether there is a target in view.
class ItemSkillAbility : public WatchingSkillAbility {
protected:
    void PassiveUpdate(float) override { sawTarget_ = CheckTarget(); }

    bool sawTarget_ = false;
};
// The three item skills behave alike. They record whether a target is in view, but do not act on
// it.
class QX_ItemSkillAbility : public ItemSkillAbility {};
REGISTER(QX_ItemSkillAbility);
class ZJ_ItemSkillAbility : public ItemSkillAbility {};
REGISTER(ZJ_ItemSkillAbility);
class ZY_ItemSkillAbility : public ItemSkillAbility {};
REGISTER(ZY_ItemSkillAbility);

// Opens the shop when the first customer appears, and closes it after the last one has left.
class ShopSkillAbility : public ItemSkillAbility {
    void PassiveUpdate(float dt) override {
        // The base class overwrites sawTarget_, so the old value must be saved before the call.
        const bool wasOpen = sawTarget_;
        ItemSkillAbility::PassiveUpdate(dt);
        // Sets the animator's value only on a change: 1 when a target appears and 2 when none is
        // left. As sawTarget_ starts as false, nothing is set before the first customer.
        if (sawTarget_ != wasOpen && total->Animator()) total->Animator()->SetInt("Open", sawTarget_ ? 1 : 2);
    }
};
REGISTER(ShopSkillAbility);

}  // namespace tallivar
