#pragma once

// Visual reactions to the pointer. They react to every mouse button, and don't need a button component.

#include <optional>

#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

// Base of the effects: converts the notifications of pointers and buttons into hovering and pressing.
class BaseKeshButtonEffect : public Component, public EnterHandler, public ExitHandler, public DownHandler, public UpHandler {
public:
    // Start the effect for hovering or pressing. They do nothing while the component is disabled.
    void OnHover(bool isOver);
    void OnPress(bool isPressed, bool isHover);

    void OnCreated() override;
    void OnEnter(const PointerEvent&) override { OnHover(true); }
    void OnExit(const PointerEvent&) override { OnHover(false); }
    void OnDown(const PointerEvent&) override { OnPress(true, true); }
    void OnUp(const PointerEvent& event) override;

protected:
    virtual void OnHoverHandle(bool isOver) {}
    virtual void OnPressHandle(bool isPressed, bool isHover) {}
};

// An effect that moves an object smoothly between three poses: the initial one, hovered, and pressed.
class EasedButtonEffect : public BaseKeshButtonEffect {
public:
    // The object that is moved. The default is its own object.
    Ref<SceneObject> tweenTarget;
    Vec3 hover, pressed;
    float duration = 0.2f;

    void OnStarted() override { NoteRest(); }
    static void Describe(Fields<EasedButtonEffect>& f);

protected:
    struct LocalPose {
        Vec3 position;
        Quat rotation;
        Vec3 scale;
    };

    EasedButtonEffect(Vec3 hover, Vec3 pressed) : hover(hover), pressed(pressed) {}

    // Moves to `hover` or `pressed`, or to the initial pose if neither is given.
    virtual Tween BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const = 0;
    void OnHoverHandle(bool isOver) override { OnPressHandle(false, isOver); }
    void OnPressHandle(bool isPressed, bool isHover) override;

private:
    void NoteRest();

    std::optional<LocalPose> rest_;
    Tween tween_;
};

// Moves the object. `hover` and `pressed` are offsets from its initial position.
class KeshButtonOffset : public EasedButtonEffect {
public:
    KeshButtonOffset() : EasedButtonEffect({}, {0, -0.2f, 0}) {}

private:
    Tween BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const override;
};

// Rotates the object. `hover` and `pressed` are angles around its own axes, starting from its initial rotation.
class KeshButtonRotation : public EasedButtonEffect {
public:
    KeshButtonRotation() : EasedButtonEffect({}, {}) {}

private:
    Tween BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const override;
};

// Scales the object. `hover` and `pressed` are absolute scales, whatever the initial one.
class KeshButtonScale : public EasedButtonEffect {
public:
    KeshButtonScale() : EasedButtonEffect(Vec3(1.05f), Vec3(0.95f)) {}

    void SetHover(bool isOver) { OnHover(isOver); }
    void SetPress(bool isPressed) { OnPress(isPressed, false); }
    static void Describe(Fields<KeshButtonScale>& f);

private:
    Tween BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const override;
};

}  // namespace tallivar
