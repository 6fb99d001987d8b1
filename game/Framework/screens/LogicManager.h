#pragma once

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/TypeName.h"
#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

// Makes logic objects, fetches their templates through the loader engine, and keeps those that the game shares.
// One whose template can't be loaded is destroyed, after a line in the log; asking for it again makes a new one and tries again.
class LogicManager : public Object {
public:
    // A new one: bare, bound to a scene object, or with its template on the way. That is copied only if `instantiate` says so: a
    // screen's is copied at its first show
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

    // The one kept under a key, or under the name of its class; a new one if there is none or it has been destroyed.
    // Throws std::logic_error if the key belongs to another class.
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

    // Giving one its scene object: a copy of a template, or one that exists
    void CreateAsset(KeshLogic& logic, AssetRef<Template> prefab, SceneObject* parent);
    void BindAsset(KeshLogic& logic, SceneObject& asset) { logic.SetAsset(&asset); }

private:
    void LoadAsset(const std::string& path, std::shared_ptr<KeshLogic> logic, bool instantiate, Ref<SceneObject> parent);

    std::map<std::string, std::shared_ptr<KeshLogic>, std::less<>> registry_;
};

}  // namespace tallivar
