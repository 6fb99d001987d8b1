// Controls for a hero that can change shape, and an arrow that follows a drag. No current view uses them.
#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/spare/Framework/widgets/KeshDragAround.h"

namespace tallivar {

class EmotionCharacterTotalController;
class SceneObject;

// A button that can be pressed while the hero is in the emotion shape.
class EmotionButton final : public Component {
public:
    static void Describe(Fields<EmotionButton>& f);

    std::vector<Ref<SceneObject>> onEnableGameObjects, onDisableGameObjects;

    void Init(EmotionCharacterTotalController& total);
    void Enable();
    void Disable();
    void On();
    void Off();

private:
    void SetPressable(bool pressable);

    bool isOn_ = false;
};

// A button with two decorations, which grow from nothing when `Appear` is called. The first one also makes a full turn.
class AdvanceButton final : public Component {
public:
    static constexpr float AnimationDuration = 2.f / 3;

    static void Describe(Fields<AdvanceButton>& f);

    Ref<SceneObject> image0, image1;

    void Appear();
    void Enable();
    void Disable();
};

// An arrow that points at the finger that is dragged around it.
class DragAreaArrow final : public KeshDragAround {
public:
    static void Describe(Fields<DragAreaArrow>& f);

    Ref<SceneObject> rotateTrans;  // the arrow, which is turned during a drag; by default this object

private:
    void OnDragAngleMoveHandle(float angle, int count) override;
};

// Stores the hero whose emotion value is shown.
class EmotionValueShowManager final : public Component {
public:
    void Init(const Ref<EmotionCharacterTotalController>& total) { emotionTotal_ = total; }

private:
    Ref<EmotionCharacterTotalController> emotionTotal_;
};

}  // namespace tallivar
