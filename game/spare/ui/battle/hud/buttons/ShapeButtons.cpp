/*
 * Switches the buttons and decorations of a hero that can change shape, and turns an arrow to the
 * angle of a drag. The emotion button follows the shape through the callback registered in `Init`,
 * while its on state is set separately and is remembered across shape changes. The advance
 * button's decorations are animated by tweens, which have to be stopped before the decorations are
 * reset.
 */
#include "game/spare/ui/battle/hud/buttons/ShapeButtons.h"

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/tween/Tween.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Graphic.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/spare/Framework/widgets/KeshDragAround.h"

namespace tallivar {

namespace {

void SetAllActive(const std::vector<Ref<SceneObject>>& objects, bool active) {
    for (const Ref<SceneObject>& object : objects) object->SetActive(active);
}

}  // namespace

void EmotionButton::Describe(Fields<EmotionButton>& f) {
    f("onEnableGameObjects", &EmotionButton::onEnableGameObjects);
    f("onDisableGameObjects", &EmotionButton::onDisableGameObjects);
    f.Operation("Enable", &EmotionButton::Enable);
    f.Operation("Disable", &EmotionButton::Disable);
    f.Operation("On", &EmotionButton::On);
    f.Operation("Off", &EmotionButton::Off);
}
REGISTER(EmotionButton);

void EmotionButton::Init(EmotionCharacterTotalController& total) {
    total.AddOnSwitchShape(this, [this](bool switched) { switched ? Enable() : Disable(); });
}

// Sets both the button's own state and whether its target graphic takes hits. The target is
// optional here.
void EmotionButton::SetPressable(bool pressable) {
    Button& button = Need<Button>();
    button.SetInteractable(pressable);
    if (button.target) button.target->hits = pressable;
}

void EmotionButton::Enable() {
    SetPressable(true);
    SetAllActive(onEnableGameObjects, true);
    // If the button is already on, the second list stays hidden, as `On` left it.
    if (!isOn_) SetAllActive(onDisableGameObjects, true);
}

// Leaves `isOn_` and the first list alone, so a button that was on is still on at the next
// `Enable`.
void EmotionButton::Disable() {
    SetPressable(false);
    SetAllActive(onDisableGameObjects, false);
}

void EmotionButton::On() {
    isOn_ = true;
    SetAllActive(onEnableGameObjects, true);
    SetAllActive(onDisableGameObjects, false);
}

void EmotionButton::Off() {
    isOn_ = false;
    SetAllActive(onEnableGameObjects, false);
}

void AdvanceButton::Describe(Fields<AdvanceButton>& f) {
    f("image0", &AdvanceButton::image0);
    f("image1", &AdvanceButton::image1);
    f.Operation("Appear", &AdvanceButton::Appear);
    f.Operation("Enable", &AdvanceButton::Enable);
    f.Operation("Disable", &AdvanceButton::Disable);
}
REGISTER(AdvanceButton);

void AdvanceButton::Appear() {
    for (const Ref<SceneObject>& image : {image0, image1}) {
        image->SetActive(true);
        // The tween starts from the current scale. The decorations grow from nothing because
        // `Disable` has left them at scale 0.
        Scale(*image, Vec3(1), AnimationDuration);
    }
    Turn(*image0, {0, 0, 360}, AnimationDuration);
}

void AdvanceButton::Enable() { Need<Button>().target->hits = true; }

void AdvanceButton::Disable() {
    for (const Ref<SceneObject>& image : {image0, image1}) {
        // The tweens must end first, or one that is still running would overwrite the scale and
        // rotation set below.
        KillTweens(*image);
        image->SetLocalScale(Vec3(0));
        image->SetActive(false);
    }
    // Only the first decoration turns, so only its rotation has to be reset.
    image0->SetLocalRotation({});
    Need<Button>().target->hits = false;
}

void DragAreaArrow::Describe(Fields<DragAreaArrow>& f) {
    f.Base<KeshDragAround>();
    f("rotateTrans", &DragAreaArrow::rotateTrans);
}
REGISTER(DragAreaArrow);

void DragAreaArrow::OnDragAngleMoveHandle(float angle, int) {
    SceneObject& arrow = rotateTrans ? *rotateTrans : GetObject();
    // Replaces only the z angle. Angles of (10, 20, 0) and a drag angle of 90 give (10, 20, 90).
    arrow.SetLocalAngles({arrow.LocalAngles().x, arrow.LocalAngles().y, angle});
}

REGISTER(EmotionValueShowManager);

}  // namespace tallivar
