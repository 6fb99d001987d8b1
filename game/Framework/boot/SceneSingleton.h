#pragma once

#include <string>

#include "engine/core/Engine.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {

// A component of which one instance is registered at a time: the first to be created while no other lives. A second one stays where it is,
// unregistered and without `Init`. One that stands in a scene dies with it.
template <class T, class Base = Component>
class SceneSingleton : public Base {
public:
    // The registered one; else the first active one in the scenes; else a new one that survives scene loads, its `Init` done.
    // Once quitting has begun nothing is made any more, and this may be none.
    static T* instance() {
        T* current = Registered();
        return current || Engine::Quitting() ? current : FindOrMake();
    }

    // Neither finds nor makes anything, and answers none once quitting has begun: for teardown.
    static bool HasInstance() { return CurrentInstance() != nullptr; }
    static T* CurrentInstance() { return Engine::Quitting() ? nullptr : Registered(); }

    // Once, when this component is registered by being created. Set-up goes here.
    virtual void Init() {}

    // What an object made on demand is called.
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
