#pragma once

#include "engine/core/Object.h"

namespace tallivar {

// Watches for whatever means "back" and calls `UIBack` then. The game has none, because Escape reaches its windows through the input
// layer; an application without that layer derives one.
class BaseBackManager : public Object {
public:
    // Begins to watch. Call it once, after construction.
    void Init() { OnInit(); }
    void UIBack();

protected:
    virtual void OnInit();
    // Once a frame.
    virtual void OnUpdate() {}
};

}  // namespace tallivar
