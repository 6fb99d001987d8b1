#pragma once

#include <string>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

class RayHandle3DToInteractive;

// Reacts to a character that steps up to an object, and to its leaving.
class EnterInteractiveActionBase : public Component {
public:
    virtual void Init() {}
    virtual void EnterInteractiveAction(RayHandle3DToInteractive& handle) = 0;
    virtual void ExitInteractiveAction(RayHandle3DToInteractive& handle) = 0;

    void OnCreated() override { Init(); }
};

// Reacts to a character that uses an object, and to its leaving.
class InteractiveActionBase : public Component {
public:
    virtual void StartInteractiveAction(RayHandle3DToInteractive& handle) = 0;
    virtual void EndInteractiveAction(RayHandle3DToInteractive& handle) = 0;
};

// A world object that a character's interaction detection finds: a chest, a stand, a character to talk to. What it does is given by its
// class and by its two lists of reactions. Pickups and portals are the other family, `InteractableBase`.
class BeInteractiveBase : public Component, public IAssetCache {
public:
    static void Describe(Fields<BeInteractiveBase>& f);

    std::string interactiveAudioId;
    bool openInteractive = true;
    std::vector<Ref<EnterInteractiveActionBase>> enterInteractiveActions;
    std::vector<Ref<InteractiveActionBase>> interactiveActions;

    // The character has confirmed.
    virtual void InteractiveAction(RayHandle3DToInteractive& handle);
    virtual bool CanInteractive(RayHandle3DToInteractive& handle) { return true; }
    // It has become the character's current object, stays so, or no longer is
    virtual void EnterInteractive(RayHandle3DToInteractive& handle);
    virtual void UpdateInteractive(RayHandle3DToInteractive& handle) {}
    virtual void ExitInteractive(RayHandle3DToInteractive& handle);
};

}  // namespace tallivar
