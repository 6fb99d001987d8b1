#pragma once

#include <string>

#include "engine/core/Engine.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {

// A component with a single registered instance: the first one that is created while no other exists. A second one stays in the scene, but
// is neither registered nor initialised. An instance in a scene is destroyed with it.
template <class T, class Base = Component>
class SceneSingleton : public Base {
public:
    // Returns the registered instance, otherwise the first active one in the scenes, otherwise a new one that is kept when scenes are
    // loaded. After quitting has begun nothing is created any more, so the result may be null then.
    static T* instance() {
        T* current = Registered();
        return current || Engine::Quitting() ? current : FindOrMake();
    }

    // For use during teardown: neither searches nor creates, and returns null after quitting has begun.
    static bool HasInstance() { return CurrentInstance() != nullptr; }
    static T* CurrentInstance() { return Engine::Quitting() ? nullptr : Registered(); }

    // Initialisation. Called once when this component is registered on creation.
    virtual void Init() {}

    // The name of an object that was created automatically.
    static std::string SingletonName() { return "Singleton of " + QualifiedNameOf<T>(); }

    void OnCreated() final {
        if (Registered()) return;
        The<Registration>().holder = static_cast<T*>(this);
        Init();
    }

private:
    struct Registration {
        Ref<T> holder;
    };

    static T* Registered() { return TheIfAny<Registration>() ? The<Registration>().holder.Get() : nullptr; }

    static T* FindOrMake() {
        The<Registration>().holder = Scenes::Find<T>();
        if constexpr (!std::is_abstract_v<T>) {
            if (!Registered()) {
                SceneObject& home = SceneObject::Make(T::SingletonName());
                Scenes::Keep(home);
                home.Add<T>();
            }
        }
        return Registered();
    }
};

}  // namespace tallivar
