#pragma once

#include "engine/core/Event.h"
#include "engine/render/Visual.h"

namespace tallivar {

// Raises events when the visual on its object becomes visible to any camera, and when it is no longer visible to any.
class RendererEvent : public Component, public Watched {
public:
    Event<> On_BecameVisible, On_BecameInvisible;

    void OnSeen() override { On_BecameVisible.Raise(); }
    void OnUnseen() override { On_BecameInvisible.Raise(); }
    static void Describe(Fields<RendererEvent>& f);
};

}  // namespace tallivar
