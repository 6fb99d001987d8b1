#pragma once

#include <vector>

#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

class EmotionCharacterTotalController;

// One of a hero's shapes, on a child of its root. It has the parts that are exchanged when the hero changes shape. Parts that the template
// doesn't set are searched for at and below this object.
class EmotionShapeForm final : public Component {
public:
    static void Describe(Fields<EmotionShapeForm>& f);

    float radius = 0.4f, height = 2;  // size of the collider on the hero's root while it has this shape
    Ref<BattleObjectManager> baObjManager;
    Ref<CustomAnimator> customAnimator;
    Ref<StateFigure> skeletonAnimator;
    Ref<AnimatorEventsController> animatorEventController;
    Ref<CharacterFXManager> fxManager;
    Ref<CharacterCameraManager> cameraManager;
    Ref<PointManager> pointManager;
    Ref<Collider> bodyCollider;
    Ref<CharacterCastProjectileManager> bindCharacterProjectManager;

    void Init(EmotionCharacterTotalController& total);
    EmotionCharacterTotalController* EmotionTotal() const { return emotionTotal_.Get(); }

    // Makes the hero's root component use the parts of this `EmotionShapeForm`.
    void SwitchModules();
    void EnterEmotionShape();
    void ExitEmotionShape();

private:
    void InitModules();
    void TakeOverCasting();

    Ref<EmotionCharacterTotalController> emotionTotal_;
};

// The root component of every hero. The hero can change its body between a normal shape and an emotion shape, but keeps its status, buffs
// and skills.
class EmotionCharacterTotalController : public CharacterTotalController {
public:
    static void Describe(Fields<EmotionCharacterTotalController>& f);

    Ref<EmotionShapeForm> normalShape;
    std::vector<Ref<EmotionShapeForm>> switchShapeList;
    Ref<EmotionShapeForm> switchShape;  // the shape for the next change to an emotion shape
    EmotionShapeForm* CurrentShape() const { return currentShape_.Get(); }

    // Requests a change between the normal and the emotion shape. It happens in the next CheckToEmotionShape while the hero is idle, or in
    // any state if it is forced
    void SetSwitchState(bool needSwitch, bool isForceChange);
    void CheckToEmotionShape();
    bool TargetSwitchState() const { return targetSwitchState_; }
    // Whether the hero is in its emotion shape
    bool SwitchState() const { return switchState_; }
    void SetSwitchState(bool state);

    // Whether the hero's model is visible. Calls of SetModelShowState are counted: each `false` needs one `true` before the model is
    // visible again
    bool ModelShowState() const { return showState_ >= 0; }
    void SetModelShowState(bool shown) { showState_ += shown ? 1 : -1; }

    // Adds a listener for changes of shape, given as (object, &Class::Operation) or (owner, lambda), and calls it at once with the current
    // shape: true for the emotion shape
    void AddOnSwitchShape(auto... listener) {
        onSwitchShape_.Add(listener...);
        Event<bool> now;
        now.Add(listener...);
        now.Raise(switchState_);
    }
    void RemoveOnSwitchShape(auto... listener) { onSwitchShape_.Remove(listener...); }
    Event<EmotionCharacterTotalController&> onShapeChange;
    Event<EmotionCharacterTotalController&> onShapeChangeOver;  // raised by the skill that changes the shape
    Event<> onEXSkillExit;

    void ReviveHandle(float rate = 1) override;
    void OnCreated() override;

private:
    Event<bool> onSwitchShape_;
    Ref<EmotionShapeForm> currentShape_;
    int showState_ = 0;
    bool targetSwitchState_ = false, switchState_ = false, isForceChange_ = false;
};

}  // namespace tallivar
