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

// Hooks that are called again and again for all enabled components: in each physics step, in each frame, and late in each frame.
enum class Hook { Step, Frame, Late };

// Facts about a component's class that are collected at compile time.
struct ComponentKind {
    const std::type_info& type;
    std::unique_ptr<Component> (*make)();  // Null if the class can't be constructed without arguments.
    int order;
    std::array<bool, 3> hasHook;
    bool hasStarted;
    class TreeListener& (*asTreeListener)(Component&);
};

// An interface for components that depend on their object's place in the tree. Its functions are called inside the call that changed the
// tree, before any hook. Disabled components get them too, but not those in templates. They must not change the tree.
class TreeListener {
public:
    // A child was added, removed, reordered, or switched on or off.
    virtual void OnChildrenChanged() {}
    // This object or one above it got another parent.
    virtual void OnAncestryChanged() {}

protected:
    ~TreeListener() = default;
};

// A part of a scene object that gives it one ability. Override the hooks that are needed, as public functions; the others cost nothing.
//
// A class can declare "static constexpr int order": components with a lower order are activated first, and their hooks are called first.
// With equal orders, parents are activated before their children, and hooks are called in the order of enabling. A component that is
// enabled while a hook is being called for all of them joins the next time; one that is disabled before its turn is skipped. Hooks may
// activate, move and destroy anything. Exceptions that leave a hook are logged.
class Component : public Object {
public:
    static constexpr int order = 0;

    Component() = default;
    Component(const Component&) = delete;

    // The object that this component belongs to. Not available in the constructor.
    SceneObject& GetObject() const { return *object_; }
    const std::string& ObjectName() const;
    const ComponentKind& Kind() const { return *kind_; }
    // The first component of this class on the same object, or null.
    template <class T>
    T* Get() const {
        return static_cast<T*>(FindBeside(CastTo<T>));
    }
    // The first component of this class on the same object. If there is none, throws an exception with the names of object and class.
    template <class T>
    T& Need() const {
        return *static_cast<T*>(NeedBeside(CastTo<T>, typeid(T)));
    }

    // The component's own switch. Its object can still be inactive: IsActiveAndEnabled is true only between OnEnabled and OnDisabled.
    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return atWork_; }
    bool IsCreated() const { return stage_ != Stage::New; }

    // Starts a routine. It ends when the object becomes inactive, but not when only the component is switched off. On an inactive object it
    // doesn't start.
    RoutineHandle Start(Routine routine);
    void StopAllRoutines();

    // Calls one of the component's functions after a delay in scaled time, even if the object is inactive by then. If Call is called twice,
    // the function is called twice. Functions are called in the order in which they fall due.
    template <std::derived_from<Component> T>
    void Call(void (T::*operation)(), float seconds) {
        CallLater(static_cast<Operation>(operation), seconds);
    }
    template <std::derived_from<Component> T>
    void CancelCalls(void (T::*operation)()) {
        Cancel(static_cast<Operation>(operation));
    }
    void CancelCalls() { Cancel(nullptr); }

    // Called once, when the object becomes active for the first time, even if this component is switched off. If it throws, the component
    // is switched off.
    virtual void OnCreated() {}
    // Called when the component starts and stops being active and enabled. OnEnabled and OnDisabled always alternate.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    // Called once, after the first OnEnabled and before the first physics step, pointer event, frame or late hook.
    virtual void OnStarted() {}
    virtual void OnStep() {}
    virtual void OnFrame() {}
    virtual void OnLate() {}
    // Called once, when the component is destroyed, but only if OnCreated was called.
    virtual void OnDestroyed() {}

    // Called when the component is added to its object, before its fields are read. Unlike the hooks, it is also called in templates.
    virtual void OnAttached() {}

    using Cast = void* (*)(Component&);
    template <class T>
    static void* CastTo(Component& component) {
        return RememberedCast<std::remove_const_t<T>>(component);
    }

protected:
    // Switches the calls of one of this component's hooks on or off, for classes that need the hook only in a few frames.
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
    // Calls a hook and logs an exception that leaves it. Returns whether there was none.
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
        kind.asTreeListener = [](Component& component) -> TreeListener& { return static_cast<T&>(component); };
    }
    return kind;
}
}  // namespace detail

// The only way to make components, because it records which hooks the class overrides. SceneObject::Add calls it.
template <class T, class... Args>
std::unique_ptr<T> MakeComponent(Args&&... args) {
    static constexpr ComponentKind kind = detail::DescribeKind<T>();
    auto component = std::make_unique<T>(std::forward<Args>(args)...);
    static_cast<Component&>(*component).kind_ = &kind;
    return component;
}

}  // namespace tallivar
