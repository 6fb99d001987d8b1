/*
 * Takes a character through creation, initialisation and updates, and enters it in the registry of
 * characters. Creation finds the parts and, unless a scope suppresses it, initialises and
 * registers them as one character. From then on LogicUpdate runs the AI and the frame list, and
 * PhysicUpdate the step list, both in time scaled by the custom animator, and each looks for a
 * death after its parts. The counter of open scopes and the two registry events are shared by all
 * characters. The remaining functions derive position, size and facing from the parts.
 */
#include "game/battle/character/CharacterTotalController.h"

#include <algorithm>

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/animation/figures/Facing.h"
#include "engine/animation/figures/FigureFollower.h"
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/SimpleAIController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/VSBattleManager.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {
namespace {

constexpr float fallOutHeight = -10;

// The depth counts the open scopes, so that they can be nested: with two it is 2, and when the
// inner one ends it is 1 and initialisation is still suppressed.
struct SharedByCharacters {
    int warmupInitSuppressDepth = 0;
    Event<CharacterTotalController&> onAddTotal, onRemoveTotal;
};

// For a lying capsule the size functions below swap the roles of radius and height.
bool IsUpright(const Shape& capsule) { return capsule.axis == CapsuleAxis::Y; }

// Iterates by index, because a part can change the hero's shape, which refills the list.
void UpdateParts(const std::vector<Ref<ManagerBase>>& parts, float deltaTime) {
    // The size is read again in each round, because a refill can leave a shorter list.
    for (size_t index = 0; index < parts.size(); ++index) {
        if (ManagerBase* part = parts[index].Get()) part->UpdateAction(deltaTime);
    }
}

}  // namespace

// Defined here because the header only declares MachineClock and AutoLayerHandle. The value Step
// and the deletion of layerHandle_ need their full definitions.
CharacterTotalController::CharacterTotalController() : totalUpdateMode(MachineClock::Step) {}
CharacterTotalController::~CharacterTotalController() = default;

void CharacterTotalController::Describe(Fields<CharacterTotalController>& f) {
    f("entityTags", &CharacterTotalController::entityTags);
    f("totalUpdateMode", &CharacterTotalController::totalUpdateMode);
    f("needBoneFollow", &CharacterTotalController::needBoneFollow);
    f("needDeadAnim", &CharacterTotalController::needDeadAnim);
    f("defaultGround", &CharacterTotalController::defaultGround);
    f("triggerMove", &CharacterTotalController::triggerMove);
    f("portrait", &CharacterTotalController::portrait);
    f("dialogueColor", &CharacterTotalController::dialogueColor);
    DescribeParts(f);
}
REGISTER(CharacterTotalController);

// ---- Initialisation

void CharacterTotalController::OnCreated() {
    // Happens even if initialisation is suppressed, so that other code can already reach the
    // parts.
    FindParts();
    if (!IsWarmupInitSuppressed()) EnsureRuntimeInitialized();
}

void CharacterTotalController::OnStarted() {
    // Without initialisation the part has neither its `total` nor its Init behind it, so the
    // refresh is left out.
    if (castProjectileManager && isRuntimeInitialized_) castProjectileManager->RefreshMainComponentCD();
}

// Removes a character from the registry if it returns to its pool alive, so that it is no target any more.
void CharacterTotalController::OnDisabled() {
    const bool isBackInPool = LoanNumber() > 0 && !IsActive();
    // FinishDeath has already removed a character that died, so the lookup prevents a second
    // onRemoveTotal event for it.
    if (isBackInPool && FindTotalManager::Instance()->GetTotalReference(*this)) RemoveTotalDic(*this);
}

// Makes repeated calls harmless, such as the one in each ReviveHandle. Init sets the flag at its
// very end, so neither the Init of a part nor a listener of OnAddTotal may call this, or
// initialisation would start over.
void CharacterTotalController::EnsureRuntimeInitialized() {
    if (!isRuntimeInitialized_) Init();
}

void CharacterTotalController::Init() {
    FindParts();
    InitParts();
    if (!needBoneFollow) {
        for (FigureFollower* follower : GetObject().AllInChildren<FigureFollower>(Inactive::Too)) follower->SetEnabled(false);
    }
    // FinishDeath switches this collider off. If it is off here, the character gets the same two
    // steps as in ReviveHandle: the collider on and the model's clip rewound.
    if (Collider* body = BodyCollider(); body && !body->Enabled()) {
        body->SetEnabled(true);
        RewindModelClip();
    }
    // Remembers the setting, because other code can change triggerMove later.
    isOriginTriggerMove_ = triggerMove;
    // Gives ReportMovement a starting point, so that the first report doesn't measure from an
    // unrelated position.
    lastPosition_ = Position();
    AddTotalDic(*this);
    isRuntimeInitialized_ = true;
}

// Starts the clip, applies its pose and stops it within one call, so that the model takes the pose
// without playing the clip.
void CharacterTotalController::RewindModelClip() const {
    ClipPlayer* player = customAnimator ? customAnimator->MeshTrans().Get<ClipPlayer>() : nullptr;
    if (!player || !player->Play()) return;
    player->Sample();
    player->Stop();
}

CharacterTotalController::WarmupInitSuppressScope::WarmupInitSuppressScope() { ++The<SharedByCharacters>().warmupInitSuppressDepth; }

void CharacterTotalController::WarmupInitSuppressScope::Dispose() {
    auto* shared = TheIfAny<SharedByCharacters>();
    // The exchange lets a scope be disposed early and then destroyed: the first call lowers the
    // depth, the second finds isOpen_ false and changes nothing. The shared object isn't created
    // just for this.
    if (std::exchange(isOpen_, false) && shared) --shared->warmupInitSuppressDepth;
}

bool CharacterTotalController::IsWarmupInitSuppressed() { return The<SharedByCharacters>().warmupInitSuppressDepth > 0; }

// ---- Updates

void CharacterTotalController::LogicUpdate() {
    // Comes before the parts, so that they can act on the AI's decisions in the same frame.
    ThinkAI();
    // With triggerMove off, the last position follows the character. Switching it on later
    // therefore doesn't report the distance covered before.
    if (triggerMove)
        ReportMovement();
    else
        lastPosition_ = Position();
    if (!CanRunTimedUpdate()) return;

    const float deltaTime = Time::Delta() * customAnimator->TimeScaleRateNew();
    UpdateParts(frameUpdateList_, deltaTime);
    if (actionManager) actionManager->FrameUpdateAction(deltaTime);
    onUpdateAction.Raise(deltaTime);
    // Comes after the parts and the listeners, so that health lost during this update starts the
    // death in the same frame.
    HandleDeadStart();
}

void CharacterTotalController::PhysicUpdate() {
    if (!CanRunTimedUpdate()) return;

    // Stored before the parts run, so that CurrentDelta already gives them the duration of this
    // step. With a step of 0.02 and a rate of 0.5 it is 0.01.
    currentDelta_ = Time::step * customAnimator->TimeScaleRateNew();
    UpdateParts(fixedUpdateList_, currentDelta_);
    if (actionManager) actionManager->FixedUpdateAction(currentDelta_);
    HandleDeadStart();
    // Comes after the check for a death, so health that is set to 0 here is noticed by the next
    // HandleDeadStart.
    CheckFallOut();
}

void CharacterTotalController::HandleLateUpdate() {
    for (size_t index = 0; index < updateList_.size(); ++index) {
        if (ManagerBase* part = updateList_[index].Get()) part->HandleLateUpdate();
    }
}

// SimpleAI is only used without an AIController. It gets the plain Time::step, so the time scale
// of the custom animator doesn't slow it.
void CharacterTotalController::ThinkAI() {
    if (AIController) return AIController->LogicUpdate();
    if (SimpleAI) SimpleAI->LogicUpdate(Time::step);
}

// Movements below the threshold are added up until they exceed it.
void CharacterTotalController::ReportMovement() {
    const TallivarGameConfigSetting& settings = *TallivarGameConfigSetting::instance();
    checkTimer_ += Time::Delta();
    // The timer restarts at 0 and drops the excess. With an interval of 0.1 and frames of 0.04, a
    // check happens at 0.12, in every third frame.
    if (checkTimer_ < settings.checkInterval) return;
    checkTimer_ = 0;

    const Vec3 position = Position();
    const Vec3 moved = position - lastPosition_;
    // Leaves lastPosition_ as it is, so that slow movement counts in the end. With a threshold of
    // 0.5 and 0.3 per check, the first check reports nothing and the second reports 0.6. The
    // distance is a straight line, so going back and forth cancels out.
    if (glm::length(moved) <= settings.moveThreshold) return;
    RaiseAffixEvent(AffixesEffectTriggerType::OnParentGameObjectMoveDelta, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = this;
        event.parentGO = GetObject();
        event.parentGOMoveDeltaDistance = glm::length(moved);
        event.parentGOMoveDeltaDirection = Normalised(moved);
    });
    lastPosition_ = position;
}

void CharacterTotalController::CheckFallOut() {
    // A height of exactly -10 already counts as fallen. The hero is put back at the room's
    // entrance, or at its centre if there is none, and keeps its health. Other characters die.
    if (Position().y > fallOutHeight) return;
    if (!IsMainPlayer()) return Eliminate();
    if (const RoomCreateForm* room = VSBattleManager::currentRoom()) {
        GetObject().SetPosition(room->enterPoint ? room->enterPoint->Position() : room->RoomCenter());
    }
}

// ---- Registry

bool CharacterTotalController::AddTotalDic(CharacterTotalController& total) {
    // Comes before the event, so that listeners already find the character in the registry. In
    // RemoveTotalDic they no longer find it.
    FindTotalManager::Instance()->AddTotal(total);
    OnAddTotal().Raise(total);
    return true;
}

bool CharacterTotalController::RemoveTotalDic(CharacterTotalController& total) {
    FindTotalManager::Instance()->RemoveTotal(total);
    OnRemoveTotal().Raise(total);
    return true;
}

Event<CharacterTotalController&>& CharacterTotalController::OnAddTotal() { return The<SharedByCharacters>().onAddTotal; }
Event<CharacterTotalController&>& CharacterTotalController::OnRemoveTotal() { return The<SharedByCharacters>().onRemoveTotal; }

// ---- Access to parts, position and size

GravityMotor* CharacterTotalController::Motor() const { return gravityMotor ? gravityMotor.Get() : motor.Get(); }

StateMachine* CharacterTotalController::Animator() const { return customAnimator ? customAnimator->Animator() : nullptr; }

// Returns only a capsule, so that the size functions needn't check the kind. A capsule is
// remembered. Any other collider gives null, and the next call searches again.
Collider* CharacterTotalController::GetCollider() const {
    if (!roleCollider_) {
        Collider* found = Get<Collider>();
        if (found && found->GetShape().kind == ShapeKind::Capsule) roleCollider_ = found;
    }
    return roleCollider_.Get();
}

// Without a battle object manager the result is null, even if bodyCollider is set.
Collider* CharacterTotalController::BodyCollider() const {
    if (!battleObjectManager) return nullptr;
    return bodyCollider ? bodyCollider.Get() : battleObjectManager->Get<Collider>();
}

bool CharacterTotalController::IsMainPlayer() const { return RoleAssetManager::Hero() == this; }

bool CharacterTotalController::IsDead() const { return status && status->IsDead(); }

Vec3 CharacterTotalController::Position() const { return GetObject().Position(); }

// Half the width in the world. At scale 1, a capsule with radius 0.5 and height 2 gives 0.5 if it
// is upright, but 2 / 2 = 1 if it lies.
float CharacterTotalController::Radius() const {
    const Collider* capsule = GetCollider();
    if (!capsule) return 0;
    const Shape& shape = capsule->GetShape();
    return (IsUpright(shape) ? shape.radius : shape.height / 2) * GetObject().Scale().x;
}

float CharacterTotalController::Height() const {
    const Collider* capsule = GetCollider();
    if (!capsule) return 0;
    const Shape& shape = capsule->GetShape();
    return (IsUpright(shape) ? shape.height : shape.radius * 2) * GetObject().Scale().y;
}

// Takes the radius before the object's scale is applied: after SetRadius(1) at a scale of 2,
// Radius returns 2.
void CharacterTotalController::SetRadius(float radius) {
    if (Collider* capsule = GetCollider()) IsUpright(capsule->GetShape()) ? capsule->SetRadius(radius) : capsule->SetHeight(radius * 2);
}

void CharacterTotalController::SetHeight(float height) {
    Collider* capsule = GetCollider();
    if (!capsule) return;
    Shape shape = capsule->GetShape();
    IsUpright(shape) ? shape.height = height : shape.radius = height / 2;
    // Keeps the lower end at the root's origin: with a height of 2 the centre is at 1, and the
    // capsule reaches from 0 to 2.
    shape.centre.y = height / 2;
    capsule->SetShape(shape);
}

float CharacterTotalController::Facing() const { return skeletonAnimator ? FacingSign(skeletonAnimator->GetObject().LocalRotation()) : 1; }

void CharacterTotalController::SetFlip() {
    if (skeletonAnimator && Motor()) SetAnimFlip(skeletonAnimator->GetObject(), *Motor());
}

Vec3 CharacterTotalController::ToMotorFrame(Vec3 direction) const { return Motor() ? Motor()->TransToLocalDir(direction) : direction; }

Vec3 CharacterTotalController::DialoguePosition() const { return pointManager ? pointManager->GetPoint("Talk").Position() : Position(); }

// The character must have a status.
void CharacterTotalController::TestAddStrength() { status->AddTestBoost(CharacterStatusType::agility, 50); }

}  // namespace tallivar
