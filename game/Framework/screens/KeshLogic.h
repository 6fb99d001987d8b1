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

// A plain object that owns one scene object and drives it: every screen is one, and so are the backdrop and the curtain. It is held by
// shared_ptr and exists before its scene object does; wishes to show it or to move it that come so early are carried out when it is bound.
class KeshLogic : public EventDispatcher, public std::enable_shared_from_this<KeshLogic> {
public:
    static constexpr EventKey<> UI_LOAD_COMPLETE{"UI_LOAD_COMPLETE"};      // its template has arrived
    static constexpr EventKey<> UI_CREATE_COMPLETE{"UI_CREATE_COMPLETE"};  // it is bound and initialised
    static constexpr EventKey<> UI_ACTIVATE{"UI_ACTIVATE"};
    static constexpr EventKey<> UI_DEACTIVATE{"UI_DEACTIVATE"};
    static constexpr EventKey<> UI_DESTROY{"UI_DESTROY"};

    // Its life, as the logic manager leads it
    void Ready() { OnReady(); }
    void SetPrefab(AssetRef<Template> prefab);
    void SetAsset(SceneObject* asset);
    // Destroys the scene object too. A destroyed one is never used again: the logic manager makes a new one.
    void Destroy();

    // How far it has come. The template is let go as soon as a scene object is bound
    const AssetRef<Template>& Prefab() const { return prefab_; }
    SceneObject* Asset() const { return asset_.Get(); }
    bool IsPrefabComplete() const { return isPrefabComplete_; }
    bool IsCreateComplete() const { return isCreateComplete_; }
    bool IsDistroyed() const { return isDestroyed_; }

    // Showing and hiding. It goes by its own flag, whatever others have done to the scene object
    bool IsActive() const { return isActive_; }
    void SetActive(bool active);
    // The hooks and events of that alone.
    void ActiveDisplay();
    void DeactiveDisplay();

    // Its place in the tree. The depth is its place among its siblings
    void SetParent(SceneObject* parent, std::optional<Keep> keep = std::nullopt);
    int Depth() const;
    void SetDepth(int depth);

protected:
    // Right after it is made.
    virtual void OnReady() {}
    // These four follow each other when it is bound.
    virtual void OnAssetComplete() {}
    virtual void OnBindAsset(SceneObject& asset) {}
    virtual void OnCreationComplete() {}
    virtual void OnInitialize() {}

    virtual void OnActiveDisplay() {}
    virtual void OnDeActiveDisplay() {}
    // After "UI_DESTROY", when it has neither scene object nor listeners any more.
    virtual void OnDestroy() {}

private:
    // Right before OnInitialize, for the screens that have a parameter component.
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

// A logic object that looks into its scene object. A path is "Head/Label"; what isn't there is none.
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
    // By the name of a registered class.
    Component* GetComponent(std::string_view path, std::string_view className) const;
};

}  // namespace tallivar
