#pragma once

#include <array>
#include <concepts>
#include <memory>
#include <string>
#include <typeinfo>

#include "engine/core/Ref.h"
#include "engine/core/scene/RememberedCast.h"
#include "engine/core/time/Routine.h"

namespace tallivar {

class Component;
class SceneObject;

// The hooks that are called in passes over all enabled components.
enum class Hook { Step, Frame, Late };

// What is known of a component's class when it compiles.
struct ComponentKind {
    const std::type_info& type;
    std::unique_ptr<Component> (*make)();  // None for a class that can't be made without arguments.
    int order;
    std::array<bool, 3> hasHook;
    bool hasStarted;
    class TreeListener* (*asTreeListener)(Component&);
};

// For components that depend on where their object stands in the tree. They are told inside the call that changed it, before its hooks,
// whether they are on or not, but never in a template. They may take note, but must not change the tree.
class TreeListener {
public:
    // A child came, went, changed its place among its siblings, or was switched on or off.
    virtual void OnChildrenChanged() {}
    // This object, or one above it, has another parent.
    virtual void OnAncestryChanged() {}

protected:
    ~TreeListener() = default;
};

// One ability of a scene object. It overrides the hooks it needs, publicly; those it doesn't override cost nothing.
//
// A class may name its own "static constexpr int order": lower comes first, in activations and in passes alike. Among equals,
// activations go from parents to children, passes in the order of enabling. Who is enabled during a pass joins the next one; who is
// disabled before its turn is skipped. Hooks may activate, move and destroy anything. One that throws is logged.
class Component : public Object {
public:
    static constexpr int order = 0;

    Component() = default;
    Component(const Component&) = delete;

    // Where it is. Not yet known in the constructor.
    SceneObject& GetObject() const { return *object_; }
    const std::string& ObjectName() const;
    const ComponentKind& Kind() const { return *kind_; }
    // The first T on the same object, or null.
    template <class T>
    T* Get() const {
        return static_cast<T*>(FindBeside(CastTo<T>));
    }
    // The same where there must be one: it throws, naming the object and the class.
    template <class T>
    T& Need() const {
        return *static_cast<T*>(NeedBeside(CastTo<T>, typeid(T)));
    }

    // Its own switch, and whether it is at work: between OnEnabled and OnDisabled.
    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return atWork_; }
    bool IsCreated() const { return stage_ != Stage::New; }

    // Routines end when the object turns inactive; switching the component off isn't enough. On an inactive object none starts.
    RoutineHandle Start(Routine routine);
    void StopAllRoutines();

    // Delayed calls, on scaled time and in order of falling due. A second call is one more. They survive deactivation.
    template <std::derived_from<Component> T>
    void Call(void (T::*operation)(), float seconds) {
        CallLater(static_cast<Operation>(operation), seconds);
    }
    template <std::derived_from<Component> T>
    void CancelCalls(void (T::*operation)()) {
        Cancel(static_cast<Operation>(operation));
    }
    void CancelCalls() { Cancel(nullptr); }

    // Once, when its object is first active, also if it is switched off. If this throws, the component is switched off.
    virtual void OnCreated() {}
    // These two strictly take turns.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    // Once, after it was first enabled and before whatever comes next: physics steps, pointer events, frame or late hooks.
    virtual void OnStarted() {}
    virtual void OnStep() {}
    virtual void OnFrame() {}
    virtual void OnLate() {}
    // Once, and only after OnCreated.
    virtual void OnDestroyed() {}

    // No hook: it is called when the component is put on its object, also in a template and before its fields are filled.
    virtual void OnAttached() {}

    using Cast = void* (*)(Component&);
    template <class T>
    static void* CastTo(Component& component) {
        return RememberedCast<std::remove_const_t<T>>(component);
    }

protected:
    // Leaves a pass, or joins it again: for a class that has work in few frames only.
    void WantHook(Hook hook, bool wanted);

private:
    friend class DelayedCalls;
    friend class HookLists;
    friend class Lifecycle;
    friend class SceneObject;
    template <class T, class... Args>
    friend std::unique_ptr<T> MakeComponent(Args&&... args);

    using Operation = void (Component::*)();
    enum class Stage : std::uint8_t { New, Creating, Created, Destroyed };

    void* FindBeside(Cast cast) const;
    void* NeedBeside(Cast cast, const std::type_info& type) const;
    void CallLater(Operation operation, float seconds);
    void Cancel(Operation operation);
    // Runs a hook by the house rule for exceptions.
    bool Run(Operation hook);
    void LogCaught() const;

    SceneObject* object_ = nullptr;
    const ComponentKind* kind_ = nullptr;
    std::array<int, 3> placeInPass_ = {-1, -1, -1};
    std::array<bool, 3> wantsHook_ = {true, true, true};
    Stage stage_ = Stage::New;
    bool enabled_ = true, atWork_ = false, started_ = false, doomed_ = false, hasRoutines_ = false;
};

template <class T, class... Args>
std::unique_ptr<T> MakeComponent(Args&&... args);

namespace detail {
template <class T>
constexpr ComponentKind DescribeKind() {
    static_assert(
        requires { &T::OnStarted, &T::OnStep, &T::OnFrame, &T::OnLate; }, "A hook of this component is hidden: make it public");
    using Unused = void (Component::*)();
    ComponentKind kind{typeid(T), nullptr, T::order};
    kind.hasHook = {!std::same_as<decltype(&T::OnStep), Unused>, !std::same_as<decltype(&T::OnFrame), Unused>,
                    !std::same_as<decltype(&T::OnLate), Unused>};
    kind.hasStarted = !std::same_as<decltype(&T::OnStarted), Unused>;
    if constexpr (std::is_default_constructible_v<T>) kind.make = []() -> std::unique_ptr<Component> { return MakeComponent<T>(); };
    if constexpr (std::derived_from<T, TreeListener>) {
        kind.asTreeListener = [](Component& component) -> TreeListener* { return &static_cast<T&>(component); };
    }
    return kind;
}
}  // namespace detail

// The one way in which components are made, so that their hooks are known. SceneObject::Add calls it.
template <class T, class... Args>
std::unique_ptr<T> MakeComponent(Args&&... args) {
    static constexpr ComponentKind kind = detail::DescribeKind<T>();
    auto component = std::make_unique<T>(std::forward<Args>(args)...);
    static_cast<Component&>(*component).kind_ = &kind;
    return component;
}

}  // namespace tallivar
