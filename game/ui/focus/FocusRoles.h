// Interfaces for elements that handle the focus in their own way. Other elements are handled by their type: button, toggle, slider and so
// on.
#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/render/Area.h"

namespace tallivar {

class Rect;

// ---- Roles of any component on the element's object

// A component that receives directions while its element has the focus. It returns true if this was a step through the menu, which is
// followed by a short delay.
class IInputMove {
public:
    virtual bool InputMove(Vec2 move) = 0;
    // If true, directions are passed in every frame instead of once per press. Needed while the element moves something continuously.
    virtual bool FollowsHeldDirection() const { return false; }

protected:
    ~IInputMove() = default;
};

// A component that handles the confirm action for its element.
class IInputAction1 {
public:
    virtual void InputAction1() = 0;

protected:
    ~IInputAction1() = default;
};

// A component that handles the cancel action for its element. It returns true if nothing else should react to the action, such as closing
// the window.
class IInputAction2 {
public:
    virtual bool InputAction2() = 0;

protected:
    ~IInputAction2() = default;
};

// A component that is notified when its element has received the focus.
class IEnterCurrent {
public:
    virtual void Enter() = 0;

protected:
    ~IEnterCurrent() = default;
};

// A component that is notified when its element loses the focus.
class IExitCurrent {
public:
    virtual void Exit() = 0;

protected:
    ~IExitCurrent() = default;
};

// A component that decides whether its element takes the focus. It is called instead of setting the focus when a direction leads to the
// element.
class ISelectMove {
public:
    virtual void SelectMove(Vec2 move) = 0;

protected:
    ~ISelectMove() = default;
};

// A component that provides the rectangle for the focus frame, instead of the rectangle of its element.
class IUISelectorTargetProvider {
public:
    virtual Rect* GetUISelectorTarget() = 0;

protected:
    ~IUISelectorTargetProvider() = default;
};

// A component that decides whether its element is drawn too far back to have the focus. `floor` is the first position in the drawing order
// that can have it.
class ICheckDepth {
public:
    virtual bool CheckDepth(int floor) const = 0;

protected:
    ~ICheckDepth() = default;
};

// ---- Roles of the selectable itself

// An element's position, in pixels from the lower left corner of the screen.
struct RectData {
    Area info;
    Vec2 followPos;  // in screen pixels; the element can't have the focus while another one covers this point
    Vec2 centerPos;  // in screen pixels; distances to other elements are measured from this point
};

class IGetRect {
public:
    virtual RectData GetRectData() const = 0;

protected:
    ~IGetRect() = default;
};

// An element that decides itself whether it is free at `point`, which means not covered by others there. The point is in pixels on the
// screen.
class IRayCheck {
public:
    virtual bool RayCheck(Vec2 point) const = 0;

protected:
    ~IRayCheck() = default;
};

// An element that calculates its own distance from the focus in a direction. `itemPos` is the element's position, `selectPos` that of the
// focus. The distance is empty if the element isn't in that direction.
class IGetDis {
public:
    virtual std::optional<float> GetDis(Vec2 itemPos, Vec2 selectPos, Vec2 direction) const = 0;

protected:
    ~IGetDis() = default;
};

}  // namespace tallivar
