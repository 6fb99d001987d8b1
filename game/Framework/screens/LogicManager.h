#pragma once

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/TypeName.h"
#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

// Creates logic objects, loads their templates, and stores those that the whole game shares. A logic object (`KeshLogic`) is a screen, or
// anything else that controls a scene object of its own. If a template can't be loaded, this is logged and the logic object is destroyed.
// The next request creates a new one and tries again.
class LogicManager : public Object {
public:
    // Create a new object: empty, bound to a scene object, or with a template that is being loaded. The template is only copied if
    // `instantiate` is set; for a screen, that happens when it is first shown
    template <class T>
    std::shared_ptr<T> Instance() {
        auto logic = std::make_shared<T>();
        logic->Ready();
        return logic;
    }
    template <class T>
    std::shared_ptr<T> Instance(SceneObject& asset) {
        auto logic = Instance<T>();
        BindAsset(*logic, asset);
        return logic;
    }
    template <class T>
    std::shared_ptr<T> Instance(std::string_view path, bool instantiate = false, SceneObject* parent = nullptr) {
        auto logic = Instance<T>();
        LoadAsset(std::string(path), logic, instantiate, parent);
        return logic;
    }
    template <class T>
    std::shared_ptr<T> Instantiate(std::string_view path, SceneObject* parent) {
        return Instance<T>(path, true, parent);
    }

    // Return the shared object with this key, or with the name of its class as the key. It is created if it doesn't exist or was destroyed.
    // If the key belongs to an object of another class, std::logic_error is thrown.
    template <class T>
    std::shared_ptr<T> Multiton(std::string_view key, std::string_view path, bool instantiate = false, SceneObject* parent = nullptr) {
        if (const auto kept = registry_.find(key); kept != registry_.end()) {
            auto logic = std::dynamic_pointer_cast<T>(kept->second);
            if (!logic) throw std::logic_error("The logic object \"" + std::string(key) + "\" is no " + NameOf<T>());
            if (!logic->IsDistroyed()) return logic;
        }
        auto logic = Instance<T>();
        registry_[std::string(key)] = logic;
        LoadAsset(std::string(path), logic, instantiate, parent);
        return logic;
    }
    template <class T>
    std::shared_ptr<T> Singleton(std::string_view path, bool instantiate = false, SceneObject* parent = nullptr) {
        return Multiton<T>(NameOf<T>(), path, instantiate, parent);
    }

    // Give a logic object its scene object: a copy of a template, or an existing one
    void CreateAsset(KeshLogic& logic, AssetRef<Template> prefab, SceneObject* parent);
    void BindAsset(KeshLogic& logic, SceneObject& asset) { logic.SetAsset(&asset); }

private:
    void LoadAsset(const std::string& path, std::shared_ptr<KeshLogic> logic, bool instantiate, Ref<SceneObject> parent);

    std::map<std::string, std::shared_ptr<KeshLogic>, std::less<>> registry_;
};

}  // namespace tallivar
