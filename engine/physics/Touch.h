// Two colliders touch when they overlap, their layers meet, and they don't hang on the same body. Neither needs a body. One at least is a
// volume; two solids are told the same way, but only if there is a listener.
//
// News comes after each step's simulation, in order of creation: each pair begins once, goes on in every later step, and ends once.
// - Switched off or deactivated: the other one hears the end in the next step, the one that went hears nothing.
// - What was destroyed is a Ref gone false, without an end.
// - Switching on starts afresh: each collider inside begins again, also when off and on came in one call.
// - A listener may switch off, move or destroy anything. There is no more news in this step about what is off.
#pragma once

namespace tallivar {

class Collider;

enum class TouchPhase { Begins, GoesOn, Ends };

struct ColliderTouch {
    TouchPhase phase;
    Collider& own;
    Collider& other;
};

// Enabled components with this interface hear of the colliders on their object, and of all that belong to a body on their object.
class TouchListener {
public:
    virtual void OnTouch(const ColliderTouch& touch) = 0;

protected:
    ~TouchListener() = default;
};

}  // namespace tallivar
