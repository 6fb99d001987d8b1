/*
 * Changes a hero's body between child objects while one root component stays in charge. A request
 * is only stored at first; CheckToEmotionShape carries it out by closing the old shape and then
 * entering the new one. Entering copies state from the parts that the root still points to, then
 * points the root to the new parts and initialises them, so this order must hold. At creation the
 * normal shape's parts are installed before the base class starts.
 */
#include "game/battle/character/EmotionCharacterTotalController.h"

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/looks/AnimatorEventsController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/feedback/CharacterCameraManager.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"

namespace tallivar {
namespace {

// Keeps a part that is already set, so repeated Init calls don't replace it. Inactive objects are
// searched too, because a shape is initialised again while its object is still switched off.
template <class Part>
void FindPartBelow(const SceneObject& shape, Ref<Part>& part) {
    if (!part) part = shape.InChildren<Part>(Inactive::Too);
}

void InitPartIfAny(ManagerBase* part, CharacterTotalController& total) {
    if (part) part->Init(total);
}

}  // namespace

void EmotionShapeForm::Describe(Fields<EmotionShapeForm>& f) {
    f("radius", &EmotionShapeForm::radius);
    f("height", &EmotionShapeForm::height);
    f("baObjManager", &EmotionShapeForm::baObjManager);
    f("customAnimator", &EmotionShapeForm::customAnimator);
    f("skeletonAnimator", &EmotionShapeForm::skeletonAnimator);
    f("animatorEventController", &EmotionShapeForm::animatorEventController);
    f("fxManager", &EmotionShapeForm::fxManager);
    f("cameraManager", &EmotionShapeForm::cameraManager);
    f("pointManager", &EmotionShapeForm::pointManager);
    f("bodyCollider", &EmotionShapeForm::bodyCollider);
    f("bindCharacterProjectManager", &EmotionShapeForm::bindCharacterProjectManager);
}
REGISTER(EmotionShapeForm);

// Runs at creation and again before a change of shape. `bodyCollider` isn't searched for, so it
// stays empty unless it is set as a field.
void EmotionShapeForm::Init(EmotionCharacterTotalController& total) {
    emotionTotal_ = total;
    FindPartBelow(GetObject(), baObjManager);
    FindPartBelow(GetObject(), customAnimator);
    FindPartBelow(GetObject(), skeletonAnimator);
    FindPartBelow(GetObject(), animatorEventController);
    FindPartBelow(GetObject(), fxManager);
    FindPartBelow(GetObject(), cameraManager);
    FindPartBelow(GetObject(), pointManager);
    FindPartBelow(GetObject(), bindCharacterProjectManager);
}

// Overwrites the root's parts even where this shape has none, so none of these stays behind from
// the previous shape. The casting manager isn't exchanged here, because TakeOverCasting still has
// to read the old one.
void EmotionShapeForm::SwitchModules() {
    CharacterTotalController& total = *emotionTotal_;
    total.battleObjectManager = baObjManager;
    total.customAnimator = customAnimator;
    total.skeletonAnimator = skeletonAnimator;
    total.animEventController = animatorEventController;
    total.pointManager = pointManager;
    total.fxManager = fxManager;
    total.cameraManager = cameraManager;
    total.bodyCollider = bodyCollider;
}

void EmotionShapeForm::ExitEmotionShape() {
    // Deactivating the object rebinds its state machine, which doesn't leave the attack states.
    baObjManager->CloseAllAttacks();
    GetObject().SetActive(false);
}

void EmotionShapeForm::EnterEmotionShape() {
    EmotionCharacterTotalController& total = *emotionTotal_;
    // Must be read before SwitchModules replaces the root's `skeletonAnimator`. The last step
    // copies the old model's rotation from it.
    const Ref<StateFigure> modelBefore = total.skeletonAnimator;
    total.SetRadius(radius);
    total.SetHeight(height);
    GetObject().SetActive(true);

    baObjManager->total = total;
    baObjManager->BodyListInit();  // finds the bodies, before they receive the state of the switches
    // Until SwitchModules runs, `total` still refers to the previous shape's managers. The
    // transfers here read from them; after SwitchModules they would copy the new shape's state
    // onto itself.
    total.battleObjectManager->TransHandleTo(*baObjManager);
    total.customAnimator->TransValueToShape(*customAnimator);
    baObjManager->SetCloseGameBodyColliderCount(total.battleObjectManager->CloseGameBodyColliderCount());
    SwitchModules();

    // Hide and show calls are counted on the root, so a hidden hero stays hidden in its new body:
    // two hides and one show leave the counter at -1.
    if (!total.ModelShowState() && total.Animator()) total.Animator()->Play(BaseParameters::InvisibleStateID);
    InitModules();
    if (total.rayController) total.rayController->DetectionListInit();
    TakeOverCasting();
    if (modelBefore && skeletonAnimator) skeletonAnimator->GetObject().SetLocalRotation(modelBefore->GetObject().LocalRotation());
}

void EmotionShapeForm::InitModules() {
    CharacterTotalController& total = *emotionTotal_;
    baObjManager->Init(total);
    // Applies the count that EnterEmotionShape copied from the previous shape: 0 passes true, 2
    // passes false.
    baObjManager->SwitchGameBodyCollider(baObjManager->CloseGameBodyColliderCount() < 1);
    customAnimator->Init(total);
    if (total.Animator()) total.Animator()->Update(0);
    InitPartIfAny(animatorEventController.Get(), total);
    InitPartIfAny(pointManager.Get(), total);
    InitPartIfAny(fxManager.Get(), total);
    InitPartIfAny(cameraManager.Get(), total);
}

void EmotionShapeForm::TakeOverCasting() {
    CharacterCastProjectileManager* casting = bindCharacterProjectManager.Get();
    // A shape without its own casting manager leaves the root with the one it already had.
    if (!casting) return;
    // Has to come before the root's pointer is replaced below, since that pointer is the source of
    // the count.
    casting->SyncCantAutoAttackCountFrom(emotionTotal_->castProjectileManager.Get());
    casting->Init(*emotionTotal_);
    emotionTotal_->castProjectileManager = casting;
    if (casting->MainComponent) casting->MainComponent->GetObject().SetActive(true);
    casting->RefreshMainComponentCD();
}

void EmotionCharacterTotalController::Describe(Fields<EmotionCharacterTotalController>& f) {
    f.Base<CharacterTotalController>();
    f("normalShape", &EmotionCharacterTotalController::normalShape);
    f("switchShapeList", &EmotionCharacterTotalController::switchShapeList);
    f("switchShape", &EmotionCharacterTotalController::switchShape);
}
REGISTER(EmotionCharacterTotalController);

void EmotionCharacterTotalController::OnCreated() {
    FindPartBelow(GetObject(), normalShape);
    currentShape_ = normalShape;
    normalShape->Init(*this);
    normalShape->SwitchModules();
    // A casting manager that is already set on the root takes precedence over the normal shape's.
    if (!castProjectileManager) castProjectileManager = normalShape->bindCharacterProjectManager;
    for (const Ref<EmotionShapeForm>& shape : switchShapeList) {
        if (!shape) continue;
        shape->Init(*this);
        shape->GetObject().SetActive(false);
    }
    CharacterTotalController::OnCreated();
}

// Only records the request. A newer one replaces one that hasn't been carried out: true and then
// false before the hero is idle leaves it in its normal shape.
void EmotionCharacterTotalController::SetSwitchState(bool needSwitch, bool isForceChange) {
    targetSwitchState_ = needSwitch;
    isForceChange_ = isForceChange;
}

// Sets the flag and tells the listeners only if the value differs from the old one. The body
// itself is exchanged in CheckToEmotionShape.
void EmotionCharacterTotalController::SetSwitchState(bool state) {
    if (std::exchange(switchState_, state) != state) onSwitchShape_.Raise(state);
}

void EmotionCharacterTotalController::CheckToEmotionShape() {
    const bool isIdle = Animator() && Animator()->Current().tag == BaseParameters::IdleID;
    if (!isForceChange_ && !isIdle) return;
    // Listeners of `onSwitchShape_` run here, before the body is exchanged, so CurrentShape()
    // still returns the old shape. `onShapeChange` follows once the new parts are in place.
    SetSwitchState(targetSwitchState_);

    const Ref<EmotionShapeForm> wanted = switchState_ ? switchShape : normalShape;
    // Shapes are compared, not flags, so a different `switchShape` also takes effect while the
    // hero is already in an emotion shape. In that case `onSwitchShape_` isn't raised.
    if (!wanted || wanted == currentShape_) return;
    currentShape_->ExitEmotionShape();
    wanted->Init(*this);
    wanted->EnterEmotionShape();
    currentShape_ = wanted;
    ListParts();
    onShapeChange.Raise(*this);
}

// The request isn't forced, so the hero returns to its normal shape in a later check, once it is
// idle.
void EmotionCharacterTotalController::ReviveHandle(float rate) {
    CharacterTotalController::ReviveHandle(rate);
    SetSwitchState(false, false);
}

}  // namespace tallivar
