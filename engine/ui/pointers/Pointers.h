#pragma once

#include <array>
#include <vector>

#include "engine/ui/pointers/Pointer.h"

namespace tallivar {

struct Touch;

// Sends mouse and touch input to the interface, and stores which object is selected: The<Pointers>(). Signals are sent once a frame, after
// OnStarted and before the frame hooks. Each pointer is pressed and released separately. Of the mouse buttons, only the left one sends
// hover signals. Pointer.h describes the order of the signals.
class Pointers : public Object {
public:
    Pointers();

    // Changing the selection sends Deselect to the old object, then Select to the new one. Null clears the selection.
    SceneObject* Selected() const { return selected_.Get(); }
    void Select(SceneObject* object, const PointerEvent& event = {});

    // The distance in pixels from which a press becomes a drag.
    static float DragThreshold();

    // Ignores the mouse's position until it moves, is pressed or its wheel is turned, so that what is under it doesn't compete with the
    // selection by keys.
    void RestMouse();
    bool MouseRests() const { return mouseRests_; }

    // The engine doesn't move the selection itself. This flag is stored for game code that does.
    bool sendsNavigation = true;

    // Called by the engine once a frame.
    void Update();

private:
    void UpdateMouse();
    void UpdateFinger(const Touch& touch);
    void NoteFocus(bool hasFocus) { interrupted_ |= !hasFocus; }

    std::array<Pointer, 3> mouse_;
    std::vector<Pointer> fingers_;  // sorted by finger id
    bool interrupted_ = false, mouseRests_ = false;
    Ref<SceneObject> selected_;
};

}  // namespace tallivar
