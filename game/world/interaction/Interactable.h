#pragma once

#include <functional>
#include <string>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

// Something that a character can walk up to and use. It is found by a collider on its own object.
class IInteractable {
public:
    virtual bool Interactable() const = 0;
    virtual void SetInteractable(bool interactable) = 0;

    // It has become what that character would use, or is so no longer
    virtual void OnFocus(SceneObject& entity) = 0;
    virtual void OnUnfocus(SceneObject& entity) = 0;

    // The user looks for nothing else until `onComplete` is called. So call it in every case, now or later, also on a refusal.
    virtual void Interact(SceneObject& entity, std::function<void()> onComplete) = 0;

    // Of several in reach the highest priority is chosen, and then the nearest
    virtual SceneObject& GetTransform() const = 0;
    virtual int GetPriority() const = 0;

protected:
    ~IInteractable() = default;
};

// What most things that can be used have in common. They can come from a pool, and those that join the tick list rest outside a fight.
class InteractableBase : public Component, public IInteractable, public IAssetCache, public IUpdateable {
public:
    static void Describe(Fields<InteractableBase>& f);

    std::string context;  // the id of the text that says what it is
    int priority = 0;

    bool Interactable() const override { return interactable_; }
    void SetInteractable(bool interactable) override { interactable_ = interactable; }
    SceneObject& GetTransform() const override { return GetObject(); }
    int GetPriority() const override { return priority; }

    bool IsFocused() const { return isFocused_; }
    void OnFocus(SceneObject& entity) override { SetFocused(true); }
    void OnUnfocus(SceneObject& entity) override { SetFocused(false); }

    bool StopIfNotRunning() const override { return true; }
    // Makes its collider a volume.
    void OnStarted() override;

protected:
    // Switches the object's outline, if there is one.
    virtual void Highlight(bool on);

private:
    void SetFocused(bool focused);

    bool interactable_ = true;
    bool isFocused_ = false;
};

}  // namespace tallivar
