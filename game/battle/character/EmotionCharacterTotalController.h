#pragma once

#include <vector>

#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

class EmotionCharacterTotalController;

// One body of a hero, on a child of its root: the parts that are swapped when the hero changes shape.
// A part that the template doesn't name is looked for at and below this object.
class EmotionShapeForm final : public Component {
public:
    static void Describe(Fields<EmotionShapeForm>& f);

    float radius = 0.4f, height = 2;  // of the root's capsule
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

    // Points the root's fields at this shape's parts.
    void SwitchModules();
    void EnterEmotionShape();
    void ExitEmotionShape();

private:
    void InitModules();
    void TakeOverCasting();

    Ref<EmotionCharacterTotalController> emotionTotal_;
};

// The root of every hero. It stays one entity, with one status and one set of buffs and skills, while its body may change between the
// normal shape and an emotion shape.
class EmotionCharacterTotalController : public CharacterTotalController {
public:
    static void Describe(Fields<EmotionCharacterTotalController>& f);

    Ref<EmotionShapeForm> normalShape;
    std::vector<Ref<EmotionShapeForm>> switchShapeList;
    Ref<EmotionShapeForm> switchShape;  // the emotion shape to use
    EmotionShapeForm* CurrentShape() const { return currentShape_.Get(); }

    // A request is applied by the next check that finds the hero idle, or by any check if it is forced
    void SetSwitchState(bool needSwitch, bool isForceChange);
    void CheckToEmotionShape();
    bool TargetSwitchState() const { return targetSwitchState_; }
    // True in the emotion shape
    bool SwitchState() const { return switchState_; }
    void SetSwitchState(bool state);

    // Counted: each false needs one true to show the model again
    bool ModelShowState() const { return showState_ >= 0; }
    void SetModelShowState(bool shown) { showState_ += shown ? 1 : -1; }

    // Takes (object, &Class::Operation) or (owner, lambda), and calls it at once with the present state
    void AddOnSwitchShape(auto... listener) {
        onSwitchShape_.Add(listener...);
        Event<bool> now;
        now.Add(listener...);
        now.Raise(switchState_);
    }
    void RemoveOnSwitchShape(auto... listener) { onSwitchShape_.Remove(listener...); }
    Event<EmotionCharacterTotalController&> onShapeChange;
    Event<EmotionCharacterTotalController&> onShapeChangeOver;  // raised by the skill that switches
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
