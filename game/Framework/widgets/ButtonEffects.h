#pragma once

// How a thing gives way under the pointer. Effects hear every mouse button by themselves, and need no button beside them.

#include <optional>

#include "engine/core/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

// The base of effects: it turns what pointers and buttons tell it into hovering and pressing.
class BaseKeshButtonEffect : public Component, public EnterHandler, public ExitHandler, public DownHandler, public UpHandler {
public:
    // Both do nothing while it is switched off.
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

// An effect that eases an object between three poses: as it stood at first, hovered, and pressed.
class EasedButtonEffect : public BaseKeshButtonEffect {
public:
    // Its own object, unless another is named.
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

    // Towards `hover` or `pressed`, or without either to rest.
    virtual Tween BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const = 0;
    void OnHoverHandle(bool isOver) override { OnPressHandle(false, isOver); }
    void OnPressHandle(bool isPressed, bool isHover) override;

private:
    void NoteRest();

    std::optional<LocalPose> rest_;
    Tween tween_;
};

// The poses are added to its place at rest.
class KeshButtonOffset : public EasedButtonEffect {
public:
    KeshButtonOffset() : EasedButtonEffect({}, {0, -0.2f, 0}) {}

private:
    Tween BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const override;
};

// The poses are angles about its own axes at rest.
class KeshButtonRotation : public EasedButtonEffect {
public:
    KeshButtonRotation() : EasedButtonEffect({}, {}) {}

private:
    Tween BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const override;
};

// The poses are scales as they stand, whatever it has at rest.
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
