#pragma once

#include <string>

#include "engine/core/Engine.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {

// A component of which one is in office at a time: the first to be created while no other lives. A second one stays where it is,
// unregistered and without `Init`. One that stands in a scene dies with it.
template <class T, class Base = Component>
class SceneSingleton : public Base {
public:
    // The one in office; else the first active one in the scenes; else a new one that survives scene loads, its `Init` done.
    // Once quitting has begun nothing is made any more, and this may be none.
    static T* instance() {
        T* current = CurrentInstance();
        return current || Engine::Quitting() ? current : FindOrMake();
    }

    // Neither finds nor makes anything: for teardown.
    static bool HasInstance() { return CurrentInstance() != nullptr; }
    static T* CurrentInstance() { return TheIfAny<Office>() ? The<Office>().holder.Get() : nullptr; }

    // Once, when this component takes office by being created. Set-up goes here.
    virtual void Init() {}

    // What an object made on demand is called.
    static std::string SingletonName() { return "Singleton of " + QualifiedNameOf<T>(); }

    void OnCreated() final {
        if (HasInstance()) return;
        The<Office>().holder = static_cast<T*>(this);
        Init();
    }

private:
    struct Office {
        Ref<T> holder;
    };

    static T* FindOrMake() {
        The<Office>().holder = Scenes::Find<T>();
        if constexpr (!std::is_abstract_v<T>) {
            if (!HasInstance()) {
                SceneObject& home = SceneObject::Make(T::SingletonName());
                Scenes::Keep(home);
                home.Add<T>();
            }
        }
        return CurrentInstance();
    }
};

}  // namespace tallivar
