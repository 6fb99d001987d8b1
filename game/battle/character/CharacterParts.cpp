// The table of a character's parts, with the order of their initialisation and the kinds of their updates.
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/states/AddSpeedStateBehaviour.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/ai/SimpleAIController.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/looks/AnimatorEventsController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/CharacterCameraManager.h"
#include "game/battle/hit/volumes/TriggerManager.h"
#include "game/battle/passives/talents/CharacterTalentManager.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/battle/timeline/TimelineManager.h"
#include "game/common/ObjectLayers.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/input/receivers/ReceiverAdapters.h"
#include "game/world/interaction/InteractionManager.h"

namespace tallivar {
namespace {

// How the root uses a part. Parts with updates are always initialised.
enum PartUse { OnlyHeld = 0, Initialised = 1, LateTick = 2, FrameTick = 4, StepTick = 8 };

// `use` is a sum of PartUse flags: `LateTick | FrameTick` is 2 + 4 = 6 and puts the part in two
// update lists. `afterInit` runs directly after the part's own Init and before the Init of the
// next row. It isn't called if the part is null or has no flags.
struct PartRow {
    const char* name;
    int use = OnlyHeld;
    void (CharacterTotalController::*afterInit)() = nullptr;
};

}  // namespace

// Buffs, rules and skills rely on this order.
template <class Visit>
void CharacterTotalController::ForEachPart(Visit visit) {
    using Root = CharacterTotalController;
    // The first row, so the attributes are initialised before all other parts and come first in
    // both of their update lists.
    visit(&Root::status, {"status", LateTick | FrameTick});
    visit(&Root::fxManager, {"fxManager", Initialised});
    visit(&Root::cameraManager, {"cameraManager", FrameTick});
    visit(&Root::battleObjectManager, {"battleObjectManager", FrameTick});
    // ApplyDefaultGround uses rayController without a null check, so it has to stay on this row,
    // where the part is known to exist.
    visit(&Root::rayController, {"rayController", LateTick | StepTick, &Root::ApplyDefaultGround});
    visit(&Root::buffManager, {"buffManager", LateTick | FrameTick});
    visit(&Root::enhanceManager, {"enhanceManager", LateTick | FrameTick});
    // Only this part and rayController have StepTick. In a physics step the skills therefore
    // follow the rays.
    visit(&Root::skillManager, {"skillManager", LateTick | StepTick});
    // Has no FrameTick or StepTick, because LogicUpdate and PhysicUpdate call the action manager
    // themselves after their lists. With such a flag it would be updated a second time, through
    // UpdateAction.
    visit(&Root::actionManager, {"actionManager", LateTick, &Root::BindInput});
    visit(&Root::hAtkManager, {"hAtkManager", LateTick | FrameTick});
    visit(&Root::dodgeManager, {"dodgeManager", LateTick | FrameTick});
    visit(&Root::interactionManager, {"interactionManager", LateTick | FrameTick});
    visit(&Root::activePropManager, {"activePropManager", Initialised});
    visit(&Root::talentManager, {"talentManager", Initialised});
    visit(&Root::extra, {"extra", LateTick | FrameTick});
    visit(&Root::customAnimator, {"customAnimator", Initialised});
    visit(&Root::animEventController, {"animEventController", Initialised});
    visit(&Root::castProjectileManager, {"castProjectileManager", LateTick});
    visit(&Root::extraStatus, {"extraStatus", Initialised});

    // The rows from here on have no flags, except AIController. InitParts gives managers among
    // them their `total`, but neither calls their Init nor lists them for updates.
    visit(&Root::motor, {"motor"});
    visit(&Root::skeletonAnimator, {"skeletonAnimator"});
    visit(&Root::pointManager, {"pointManager"});
    visit(&Root::timelineManager, {"timelineManager"});
    visit(&Root::affixesManager, {"affixesManager"});
    visit(&Root::triggerManager, {"triggerManager"});
    // The last row with a flag, so no other part is initialised after it. It has no tick flag,
    // because ThinkAI updates it.
    visit(&Root::AIController, {"AIController", Initialised});
    visit(&Root::SimpleAI, {"SimpleAI"});
    visit(&Root::aiTargetHolder, {"aiTargetHolder"});
}

// The name in a row is also the name of the described field, so renaming one changes both.
// gravityMotor isn't in the table: it is described by hand here, and FindParts doesn't search for
// it.
void CharacterTotalController::DescribeParts(Fields<CharacterTotalController>& f) {
    f("gravityMotor", &CharacterTotalController::gravityMotor);
    ForEachPart([&](auto field, PartRow row) { f(row.name, field); });
}

// Keeps the parts that are already set and includes inactive objects in the search. It runs on
// creation and again in Init, so that a part which was still missing on creation gets a second
// chance.
void CharacterTotalController::FindParts() {
    ForEachPart([&]<class Part>(Ref<Part> CharacterTotalController::*field, PartRow) {
        if (!(this->*field)) this->*field = GetObject().InChildren<Part>(Inactive::Too);
    });
}

void CharacterTotalController::InitParts() {
    // Must come before the passes below, so that a newly added component gets its `total` and its
    // Init like the other parts. ReviveHandle relies on it and uses `extra` without a null check.
    if (!extra) extra = GetObject().GetOrAdd<CharacterTotalExtra>();
    // Sets `total` in all parts first, so that the `Init` of a part can use later ones.
    ForEachPart([&]<class Part>(Ref<Part> CharacterTotalController::*field, PartRow) {
        // Parts of other types are skipped at compile time, whatever flags their rows have. The
        // test needs the complete type of each part, so a new row also needs the include of its
        // part.
        if constexpr (std::derived_from<Part, ManagerBase>) {
            if (ManagerBase* part = (this->*field).Get()) part->total = this;
        }
    });
    ForEachPart([&]<class Part>(Ref<Part> CharacterTotalController::*field, PartRow row) {
        if constexpr (std::derived_from<Part, ManagerBase>) {
            ManagerBase* part = (this->*field).Get();
            // Parts without flags have received their `total` in the first pass, which is all they
            // get here.
            if (!part || row.use == OnlyHeld) return;
            part->Init(*this);
            if (row.afterInit) (this->*row.afterInit)();
        }
    });
    // Comes after all Init calls, because the lists copy the references. A part that an Init has
    // set or replaced is thus listed too. If a field changes later, ListParts has to run again.
    ListParts();
}

// Can be called repeatedly: the lists are emptied first, so no part is updated twice. Example:
// skillManager has 2 + 8 = 10, which contains LateTick and StepTick but not FrameTick (10 & 4 is
// 0), so it enters updateList_ and fixedUpdateList_. The order within each list is that of the
// table.
void CharacterTotalController::ListParts() {
    updateList_.clear();
    frameUpdateList_.clear();
    fixedUpdateList_.clear();
    ForEachPart([&]<class Part>(Ref<Part> CharacterTotalController::*field, PartRow row) {
        if constexpr (std::derived_from<Part, ManagerBase>) {
            ManagerBase* part = (this->*field).Get();
            if (!part) return;
            if (row.use & LateTick) updateList_.emplace_back(part);
            if (row.use & FrameTick) frameUpdateList_.emplace_back(part);
            if (row.use & StepTick) fixedUpdateList_.emplace_back(part);
        }
    });
}

void CharacterTotalController::ApplyDefaultGround() {
    if (!defaultGround) return;
    if (auto* ground = rayController->GetRayHandle<RayHandle3DToGround>()) ground->defaultToGround = true;
    if (!motor) return;
    motor->isDefaultGround = true;
    motor->ApplyDefaultGroundConstraint();
}

// Runs after the Init of the action manager. A character without an InputReceiver, even an
// inactive one, gets no input adapters.
void CharacterTotalController::BindInput() {
    InputReceiver* receiver = GetObject().InChildren<InputReceiver>(Inactive::Too);
    if (!receiver) return;
    PlayerInteractInputRuntimeAdapter::Ensure(&GetObject());
    InputReceiverActionMigrationAdapter::Ensure(receiver, false);
}

// Clears the sources of changes before the attributes start anew, so that whatever they still do
// to the attributes while they end comes before the new values. The other parts aren't initialised
// again.
void CharacterTotalController::ResetStatus() {
    if (enhanceManager) enhanceManager->ClearEnhances();
    if (affixesManager) affixesManager->ClearAffixesEffect();
    if (buffManager) buffManager->ClearBuff();
    if (status) status->Init(*this);
}

// Searches for the parts itself, because fields that the template leaves empty are only filled by
// FindParts. Without a CharacterStatus the character can't die, so the checks after the first one
// are skipped.
void CharacterTotalController::Check(std::vector<std::string>& faults) const {
    const SceneObject& root = GetObject();
    const auto* attributes = root.InChildren<CharacterStatus>(Inactive::Too);
    const auto* animator = root.InChildren<CustomAnimator>(Inactive::Too);
    const auto* machine = animator ? animator->Get<StateMachine>() : nullptr;
    if (!animator) faults.emplace_back("without a CustomAnimator a character neither acts nor dies");
    if (!attributes) return;

    // A row of 0 is allowed in base templates. Templates that include them set it.
    if (attributes->statusID != 0 && !attributes->Define()) faults.push_back(Format("no attribute row {0}", attributes->statusID));
    // DeadHandle takes the layer of the corpse from this component.
    if (!Get<ChangeLayer>()) faults.emplace_back("without a ChangeLayer a corpse stays in the way");
    // DeadHandle and ReviveHandle use the battle object manager without a null check.
    if (!root.InChildren<BattleObjectManager>(Inactive::Too)) faults.emplace_back("a character with health needs a BattleObjectManager");
    // DeadAction waits for this value to become true, for at most deadAnimationEnterTimeout, which
    // is 1 second. If the machine doesn't have it, only the timeout ends the wait. Characters with
    // needDeadAnim off skip the wait and need no value.
    if (needDeadAnim && machine && machine->Controller() && machine->Controller()->FindValue(BaseParameters::DiedStartID) < 0) {
        faults.emplace_back("without the value \"DiedStart\" in its machine a corpse stays a second too long");
    }
    if (machine && machine->Controller()) AddSpeedStateBehaviour::Check(*this, *machine->Controller(), faults);
}

}  // namespace tallivar
