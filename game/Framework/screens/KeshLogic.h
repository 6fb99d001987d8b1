#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class Template;

// A plain object that owns and controls one scene object. All screens derive from it, and so do the backdrop and the curtain. It is held by
// a shared_ptr and exists before its scene object does. Calls to show or move it before that are remembered, and applied when the scene
// object is bound.
class KeshLogic : public EventDispatcher, public std::enable_shared_from_this<KeshLogic> {
public:
    static constexpr EventKey<> UI_LOAD_COMPLETE{"UI_LOAD_COMPLETE"};      // posted when the template has been loaded
    static constexpr EventKey<> UI_CREATE_COMPLETE{"UI_CREATE_COMPLETE"};  // posted when the scene object is bound and initialised
    static constexpr EventKey<> UI_ACTIVATE{"UI_ACTIVATE"};
    static constexpr EventKey<> UI_DEACTIVATE{"UI_DEACTIVATE"};
    static constexpr EventKey<> UI_DESTROY{"UI_DESTROY"};

    // Lifecycle. The `LogicManager` creates these objects and calls the first three functions
    void Ready() { OnReady(); }
    void SetPrefab(AssetRef<Template> prefab);
    void SetAsset(SceneObject* asset);
    // Destroys this object and its scene object. It can't be used again afterwards: the logic manager creates a new one when it is next
    // requested.
    void Destroy();

    // The state of loading. The template is released as soon as this object has its scene object
    const AssetRef<Template>& Prefab() const { return prefab_; }
    SceneObject* Asset() const { return asset_.Get(); }
    bool IsPrefabComplete() const { return isPrefabComplete_; }
    bool IsCreateComplete() const { return isCreateComplete_; }
    bool IsDistroyed() const { return isDestroyed_; }

    // Visibility. IsActive returns this object's own flag, even if other code has activated or deactivated the scene object
    bool IsActive() const { return isActive_; }
    void SetActive(bool active);
    // Call the hooks for showing and hiding and post their events, but don't change what `IsActive` returns.
    void ActiveDisplay();
    void DeactiveDisplay();

    // The scene object's place in the tree. The depth is its index among the children of its parent
    void SetParent(SceneObject* parent, std::optional<Keep> keep = std::nullopt);
    int Depth() const;
    void SetDepth(int depth);

protected:
    // Called right after construction.
    virtual void OnReady() {}
    // These four are called one after another when this object has got its scene object.
    virtual void OnAssetComplete() {}
    virtual void OnBindAsset(SceneObject& asset) {}
    virtual void OnCreationComplete() {}
    virtual void OnInitialize() {}

    virtual void OnActiveDisplay() {}
    virtual void OnDeActiveDisplay() {}
    // Called after "UI_DESTROY", when there is neither a scene object nor a listener any more.
    virtual void OnDestroy() {}

private:
    // Called right before OnInitialize, for screens that have a parameter component.
    virtual void BindParam() {}

    struct EarlyWishes {
        std::optional<bool> active;
        std::optional<Ref<SceneObject>> parent;
        std::optional<Keep> keep;
    };

    void CompleteCreation();

    AssetRef<Template> prefab_;
    Ref<SceneObject> asset_;
    EarlyWishes wishes_;
    bool isPrefabComplete_ = false, isCreateComplete_ = false, isInitComplete_ = false, isActive_ = false, isDestroyed_ = false;
};

// A `KeshLogic` with functions that search its scene object. Paths look like "Head/Label". The result is null if nothing is found.
class KeshComponent : public KeshLogic {
public:
    SceneObject* GetChild(std::string_view path) const { return Asset() ? Asset()->Child(path) : nullptr; }

    template <class T>
    T* GetComponent() const {
        return Asset() ? Asset()->Get<T>() : nullptr;
    }
    template <class T>
    T& NeedComponent() const {
        return Ref<SceneObject>(Asset())->template Need<T>();
    }
    template <class T>
    T* GetComponent(std::string_view path) const {
        const SceneObject* child = GetChild(path);
        return child ? child->Get<T>() : nullptr;
    }
    template <class T>
    std::vector<T*> GetComponents() const {
        return Asset() ? Asset()->GetAll<T>() : std::vector<T*>();
    }
    // Returns the child's component of a class, which is given by its registered name.
    Component* GetComponent(std::string_view path, std::string_view className) const;
};

}  // namespace tallivar
