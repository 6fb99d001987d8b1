#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

// The base of the framework's widgets and of many of the game's components. It splits being created and being started into two hooks
// each, so that a class in between can set itself up before its subclasses do. All other hooks are the engine's own.
class BaseObject : public Component {
public:
    void OnCreated() final {
        OnReadyAwake();
        OnAwake();
    }
    void OnStarted() final {
        OnReadyStart();
        isStarted = true;
        OnStart();
    }

    bool IsDestroyed() const { return IsGone(); }

protected:
    virtual void OnReadyAwake() {}
    virtual void OnAwake() {}
    virtual void OnReadyStart() {}
    virtual void OnStart() {}

    bool isStarted = false;
};

}  // namespace tallivar
