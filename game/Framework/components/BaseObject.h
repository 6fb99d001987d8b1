#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

// Base of the framework's widgets and many of the game's components. It splits creation and start into two hooks each, so that an
// intermediate class can initialise itself before its subclasses do. All other hooks are the engine's own.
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
