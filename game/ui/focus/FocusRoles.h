// How an element answers the focus in its own way. Without a role it is treated by its kind: button, toggle, slider and so on.
#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/render/Area.h"

namespace tallivar {

class Rect;

// ---- Roles of any component on the element's object

// A direction while it has the focus. True: that was a step through the menu, so the next one has to wait.
class IInputMove {
public:
    virtual bool InputMove(Vec2 move) = 0;
    // While it moves something by the frame's time, it gets the direction in every frame and not once a press.
    virtual bool FollowsHeldDirection() const { return false; }

protected:
    ~IInputMove() = default;
};

// Confirm.
class IInputAction1 {
public:
    virtual void InputAction1() = 0;

protected:
    ~IInputAction1() = default;
};

// Cancel. True: it is spent, and closes nothing.
class IInputAction2 {
public:
    virtual bool InputAction2() = 0;

protected:
    ~IInputAction2() = default;
};

// It has got the focus.
class IEnterCurrent {
public:
    virtual void Enter() = 0;

protected:
    ~IEnterCurrent() = default;
};

// It is losing the focus.
class IExitCurrent {
public:
    virtual void Exit() = 0;

protected:
    ~IExitCurrent() = default;
};

// A move has found it. Taking the focus is up to it.
class ISelectMove {
public:
    virtual void SelectMove(Vec2 move) = 0;

protected:
    ~ISelectMove() = default;
};

// Names what the frame goes round, in place of the element's own rectangle.
class IUISelectorTargetProvider {
public:
    virtual Rect* GetUISelectorTarget() = 0;

protected:
    ~IUISelectorTargetProvider() = default;
};

// Whether it is drawn before the floor, and so shut out.
class ICheckDepth {
public:
    virtual bool CheckDepth(int floor) const = 0;

protected:
    ~ICheckDepth() = default;
};

// ---- Roles of the selectable itself

// Where an element is, in pixels from the lower left.
struct RectData {
    Area info;
    Vec2 followPos;  // where the ray looks
    Vec2 centerPos;  // from where distances are measured
};

class IGetRect {
public:
    virtual RectData GetRectData() const = 0;

protected:
    ~IGetRect() = default;
};

// Whether nothing covers it there.
class IRayCheck {
public:
    virtual bool RayCheck(Vec2 point) const = 0;

protected:
    ~IRayCheck() = default;
};

// How far it lies from the focus in a direction; none if it doesn't lie that way.
class IGetDis {
public:
    virtual std::optional<float> GetDis(Vec2 itemPos, Vec2 selectPos, Vec2 direction) const = 0;

protected:
    ~IGetDis() = default;
};

}  // namespace tallivar
