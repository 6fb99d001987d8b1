#pragma once

#include "engine/core/Event.h"
#include "engine/render/Visual.h"

namespace tallivar {

// Tells when the visual beside it comes into sight of any camera, and when it has left that of all.
class RendererEvent : public Component, public Watched {
public:
    Event<> On_BecameVisible, On_BecameInvisible;

    void OnSeen() override { On_BecameVisible.Raise(); }
    void OnUnseen() override { On_BecameInvisible.Raise(); }
    static void Describe(Fields<RendererEvent>& f);
};

}  // namespace tallivar
