#pragma once

// Widgets of the HUD that the run shows, hides, flashes and shakes. It finds them by their types.

#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

class AnimationController;
class Group;

// Something that is shown or hidden, and hears of each change once. It begins shown.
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

// Switches the group beside it, and plays a clip: 0 hides, 1 shows. Its player's `autoPlay` must be off, or it hides itself.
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

// A part of the HUD that comes and goes as a whole: the map, the red edge of a wound.
class UIDisplay : public ClipDisplay {
public:
    OtherUIType otherUIType = OtherUIType::Default;

    static void Describe(Fields<UIDisplay>& f);
};

// A stick on the screen.
class JointInputUI : public ClipDisplay {
public:
    JointType jointType = JointType::Left;

    static void Describe(Fields<JointInputUI>& f);
};

enum class TwinklableUIType { BeDamagedMask };
ENUM_NAMES(TwinklableUIType, BeDamagedMask);

// One that flashes: the run writes its alpha.
class TwinklableUI : public Component {
public:
    TwinklableUIType uiType = TwinklableUIType::BeDamagedMask;
    Ref<Group> canvasGroup;

    void SetAlpha(float alpha);

    static void Describe(Fields<TwinklableUI>& f);
};

enum class ShakableUIType { HPComponent };
ENUM_NAMES(ShakableUIType, HPComponent);

// One that trembles under a blow, and ends where it stood.
class ShakableUI : public Component {
public:
    ShakableUIType uiType = ShakableUIType::HPComponent;

    void Shake(float duration);

    static void Describe(Fields<ShakableUI>& f);

private:
    Tween shake_;
};

}  // namespace tallivar
