#pragma once

#include <functional>
#include <string>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

// An object that a character can walk up to and use. It is found by a collider on the same object.
class IInteractable {
public:
    virtual bool Interactable() const = 0;
    virtual void SetInteractable(bool interactable) = 0;

    // Called when this object becomes the one that the character would use, and when it no longer is
    virtual void OnFocus(SceneObject& entity) = 0;
    virtual void OnUnfocus(SceneObject& entity) = 0;

    // Uses the object. The character's search for objects pauses until `onComplete` is called, so call it in every case, now or later, even
    // if the use is refused.
    virtual void Interact(SceneObject& entity, std::function<void()> onComplete) = 0;

    // Among several objects in reach, the one with the highest priority is chosen, and then the nearest
    virtual SceneObject& GetTransform() const = 0;
    virtual int GetPriority() const = 0;

protected:
    ~IInteractable() = default;
};

// The base of most objects that can be used. They can be pooled. Those in the tick list are only updated while a run is running.
class InteractableBase : public Component, public IInteractable, public IAssetCache, public IUpdateable {
public:
    static void Describe(Fields<InteractableBase>& f);

    std::string context;  // the id of the text that describes the object
    int priority = 0;

    bool Interactable() const override { return interactable_; }
    void SetInteractable(bool interactable) override { interactable_ = interactable; }
    SceneObject& GetTransform() const override { return GetObject(); }
    int GetPriority() const override { return priority; }

    bool IsFocused() const { return isFocused_; }
    void OnFocus(SceneObject& entity) override { SetFocused(true); }
    void OnUnfocus(SceneObject& entity) override { SetFocused(false); }

    bool StopIfNotRunning() const override { return true; }
    // Turns the object's collider into a volume, which detects characters but doesn't stop them.
    void OnStarted() override;

protected:
    // Shows or hides the object's outline, if there is one.
    virtual void Highlight(bool on);

private:
    void SetFocused(bool focused);

    bool interactable_ = true;
    bool isFocused_ = false;
};

}  // namespace tallivar
