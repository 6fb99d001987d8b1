#pragma once

// Widgets of the HUD that the run finds by their types to show, hide, flash or shake them.

#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

class AnimationController;
class Group;

// Base of widgets that are shown and hidden. The hooks are called once for each change. At first the widget is shown.
class UIDisplayBase : public Component {
public:
    bool isShow = true;

    void ShowUI();
    void HideUI();

    static void Describe(Fields<UIDisplayBase>& f);

protected:
    virtual void OnHideUI() = 0;
    virtual void OnShowUI() = 0;
};

// A widget that is shown and hidden by its Group, with an animation: clip 0 hides it, clip 1 shows it. `autoPlay` of the clip player must
// be off, because otherwise it would play clip 0 at the start.
class ClipDisplay : public UIDisplayBase {
public:
    Ref<AnimationController> animationController;

    static void Describe(Fields<ClipDisplay>& f);

private:
    void OnHideUI() override { Display(false); }
    void OnShowUI() override { Display(true); }
    void Display(bool shown);
};

enum class OtherUIType { Default, BeDamaged, Map };
ENUM_NAMES(OtherUIType, Default, BeDamaged, Map);

// A part of the HUD that is shown and hidden as a whole, such as the map or the red edge after damage.
class UIDisplay : public ClipDisplay {
public:
    OtherUIType otherUIType = OtherUIType::Default;

    static void Describe(Fields<UIDisplay>& f);
};

// A virtual stick on the screen.
class JointInputUI : public ClipDisplay {
public:
    JointType jointType = JointType::Left;

    static void Describe(Fields<JointInputUI>& f);
};

enum class TwinklableUIType { BeDamagedMask };
ENUM_NAMES(TwinklableUIType, BeDamagedMask);

// A widget that flashes: clips of a timeline change its alpha.
class TwinklableUI : public Component {
public:
    TwinklableUIType uiType = TwinklableUIType::BeDamagedMask;
    Ref<Group> canvasGroup;

    void SetAlpha(float alpha);

    static void Describe(Fields<TwinklableUI>& f);
};

enum class ShakableUIType { HPComponent };
ENUM_NAMES(ShakableUIType, HPComponent);

// A widget that shakes when the hero is hit, and ends at its original position.
class ShakableUI : public Component {
public:
    ShakableUIType uiType = ShakableUIType::HPComponent;

    void Shake(float duration);

    static void Describe(Fields<ShakableUI>& f);

private:
    Tween shake_;
};

}  // namespace tallivar
