#pragma once

#include <array>
#include <vector>

#include "engine/ui/pointers/Pointer.h"

namespace tallivar {

struct Touch;

// Tells the interface what mouse and fingers do, and knows which object is selected: The<Pointers>().
// Signals go out once a frame, after the started hooks and before the frame hooks. Each pointer has its own press; of the mouse buttons
// the left one also hovers. Pointer.h has the order.
class Pointers : public Object {
public:
    Pointers();

    // The object that was selected before gets Deselect, then the new one Select. Null selects nothing.
    SceneObject* Selected() const { return selected_.Get(); }
    void Select(SceneObject* object, const PointerEvent& event = {});

    // Pixels a press must move to become a drag.
    static float DragThreshold();

    // While the mouse rests it hovers over nothing, so that what lies under it doesn't compete with the focus of the keys. The first
    // movement, press or turn of the wheel ends that.
    void RestMouse();
    bool MouseRests() const { return mouseRests_; }

    // The toolkit moves no selection by itself. This is kept for those who ask it not to.
    bool sendsNavigation = true;

    // The engine calls this once a frame.
    void Update();

private:
    void UpdateMouse();
    void UpdateFinger(const Touch& touch);
    void NoteFocus(bool hasFocus) { interrupted_ |= !hasFocus; }

    std::array<Pointer, 3> mouse_;
    std::vector<Pointer> fingers_;  // by their numbers
    bool interrupted_ = false, mouseRests_ = false;
    Ref<SceneObject> selected_;
};

}  // namespace tallivar
