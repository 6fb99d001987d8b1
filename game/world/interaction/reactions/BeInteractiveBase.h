#pragma once

#include <string>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

class RayHandle3DToInteractive;

// Reacts when a character approaches an object, and when the character leaves.
class EnterInteractiveActionBase : public Component {
public:
    virtual void Init() {}
    virtual void EnterInteractiveAction(RayHandle3DToInteractive& handle) = 0;
    virtual void ExitInteractiveAction(RayHandle3DToInteractive& handle) = 0;

    void OnCreated() override { Init(); }
};

// Reacts when a character uses an object, and when the character leaves.
class InteractiveActionBase : public Component {
public:
    virtual void StartInteractiveAction(RayHandle3DToInteractive& handle) = 0;
    virtual void EndInteractiveAction(RayHandle3DToInteractive& handle) = 0;
};

// An object in the world that a character's interaction detection finds: a chest, a stand, a character to talk to. Its class and its two
// lists of reactions determine what it does. Pickups and portals derive from `InteractableBase` instead.
class BeInteractiveBase : public Component, public IAssetCache {
public:
    static void Describe(Fields<BeInteractiveBase>& f);

    std::string interactiveAudioId;
    bool openInteractive = true;
    std::vector<Ref<EnterInteractiveActionBase>> enterInteractiveActions;
    std::vector<Ref<InteractiveActionBase>> interactiveActions;

    // Called when a character uses this object.
    virtual void InteractiveAction(RayHandle3DToInteractive& handle);
    virtual bool CanInteractive(RayHandle3DToInteractive& handle) { return true; }
    // Called when this becomes the nearest object that the character can use, while it is, and when it no longer is
    virtual void EnterInteractive(RayHandle3DToInteractive& handle);
    virtual void UpdateInteractive(RayHandle3DToInteractive& handle) {}
    virtual void ExitInteractive(RayHandle3DToInteractive& handle);
};

}  // namespace tallivar
