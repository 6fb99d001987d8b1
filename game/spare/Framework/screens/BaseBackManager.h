#pragma once

#include "engine/core/Object.h"

namespace tallivar {

// Base for code that detects the "back" input and calls `UIBack`. The game has no subclass, because Escape reaches its windows through the
// input system.
class BaseBackManager : public Object {
public:
    // Starts the detection of the "back" input. Call it once after construction.
    void Init() { OnInit(); }
    void UIBack();

protected:
    virtual void OnInit();
    // Called once a frame.
    virtual void OnUpdate() {}
};

}  // namespace tallivar
