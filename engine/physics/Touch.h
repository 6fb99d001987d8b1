// Two colliders touch if they overlap, their layers collide, and they don't belong to the same body. Neither needs a body. At least one
// must be a volume; contacts of two solid colliders are only reported if there is a listener.
//
// Listeners are called after the simulation of each step, in order of creation. Each pair begins once, stays in every later step, and ends
// once.
// - If a collider is disabled or deactivated, the other one is notified of the end in the next step, and the disabled one isn't.
// - If a collider is destroyed, references to it become null, and no end is reported.
// - Enabling a collider starts again: every collider inside it begins once more, even if it was disabled and enabled in the same call.
// - Listeners may disable, move or destroy anything. For disabled colliders nothing more is reported in this step.
#pragma once

namespace tallivar {

class Collider;

enum class TouchPhase { Begins, GoesOn, Ends };

struct ColliderTouch {
    TouchPhase phase;
    Collider& own;
    Collider& other;
};

// Components with this interface are notified while they are enabled: for the colliders on their object, and for all that belong to a body
// on their object.
class TouchListener {
public:
    virtual void OnTouch(const ColliderTouch& touch) = 0;

protected:
    ~TouchListener() = default;
};

}  // namespace tallivar
