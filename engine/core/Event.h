#pragma once

#include <array>
#include <cstring>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

// A listener that a template defines: the name of the target's function to call, and the arguments for it.
class WrittenCall {
public:
    virtual ~WrittenCall() = default;
    virtual void Call(Object& target) const = 0;
};

// Keeps a lambda subscribed to an event. The subscription ends with this token, or at End(). The event may be destroyed first.
class [[nodiscard]] Subscription {
public:
    void End() { life_.reset(); }
    explicit operator bool() const { return life_ != nullptr; }

private:
    template <class... Args>
    friend class Event;

    std::unique_ptr<Object> life_;
};

// The part of an event that doesn't depend on its arguments. Copying an event doesn't copy its listeners.
class EventBase {
public:
    EventBase() = default;
    EventBase(const EventBase&) {}
    EventBase(EventBase&& other) noexcept : list_(std::exchange(other.list_, nullptr)) {}
    EventBase& operator=(const EventBase&) { return *this; }
    EventBase& operator=(EventBase&& other) noexcept;
    ~EventBase() { Release(list_); }

    // The number of listeners whose object still exists.
    int Count() const;
    bool Empty() const { return Count() == 0; }
    // Removes the listeners that code has added. Those from a template stay.
    void RemoveAll();
    // Removes all listeners of this object, its lambdas too.
    void RemoveAllOf(const Object* object);

    // Listeners from a template. They are called before those that code has added.
    struct Written {
        Ref<Object> target;
        std::shared_ptr<const WrittenCall> call;
    };
    void AddWritten(Written written);
    std::vector<Written> AllWritten() const;
    void RemoveWritten();

protected:
    struct Listener {
        RefBase object;
        void (*invoke)() = nullptr;  // Null for a listener from a template.
        // The bytes of the function pointer that was added, by which Remove finds the listener. Unused for lambdas.
        std::array<char, 16> operation = {};
        std::shared_ptr<void> closure;
    };
    // The event's listeners. Every running Raise shares this list. While one runs, changes are made to a copy of the list, and the event
    // itself may even be destroyed.
    struct List {
        std::vector<Listener> listeners;
        int users = 0;
    };
    struct Sharing {
        explicit Sharing(List* shared) : list(shared) { ++list->users; }
        ~Sharing() { Release(list); }
        List* list;
    };

    void Append(Listener listener);
    void RemoveLast(const Listener& equal);
    bool Holds(const Listener& equal) const;
    static void CallWritten(const Listener& listener);
    static void LogCaught(const Listener& listener);
    static RefBase Everlasting();

    List* list_ = nullptr;

private:
    std::vector<Listener>& Changeable();
    static void Release(List* list) {
        if (list && --list->users == 0) Recycle(list);
    }
    static void Recycle(List* list);
    static std::vector<List*>& SpareLists();
};

// A list of listeners. Raise calls them in the order in which they were added, over the list as it was when the call began, and skips those
// whose object has been destroyed. A listener takes the event's arguments, or none. Raising allocates nothing.
template <class... Args>
class Event : public EventBase {
    template <class T>
    using Passed = std::conditional_t<std::is_scalar_v<T> || std::is_reference_v<T>, T, const T&>;

public:
    // Adds or removes a member function of an Object as a listener. If it is added twice, it is called twice, and Remove removes only the
    // last one.
    template <class T, class Method, class Class>
    void Add(T* object, Method Class::*operation) {
        Append(Member(object, operation));
    }
    template <class T, class Method, class Class>
    void Remove(T* object, Method Class::*operation) {
        RemoveLast(Member(object, operation));
    }
    template <class T, class Method, class Class>
    bool Has(T* object, Method Class::*operation) const {
        return Holds(Member(object, operation));
    }

    // Adds or removes a plain function as a listener.
    template <class... Taken>
    void Add(void (*function)(Taken...)) {
        Append(Plain(function));
    }
    template <class... Taken>
    void Remove(void (*function)(Taken...)) {
        RemoveLast(Plain(function));
    }

    // Adds a lambda as a listener. It stays until the returned token is destroyed or, if an owner is passed, until the owner is destroyed.
    template <class Lambda>
    requires std::is_class_v<Lambda> Subscription Add(Lambda lambda) {
        Subscription token;
        token.life_ = std::make_unique<Object>();
        Add(token.life_.get(), std::move(lambda));
        return token;
    }
    template <class Lambda>
    requires std::is_class_v<Lambda>
    void Add(const Object* owner, Lambda lambda) {
        const Invoke invoke = [](const Listener& listener, Passed<Args>... args) {
            CallWith(*static_cast<Lambda*>(listener.closure.get()), args...);
        };
        Append({Ref(owner), reinterpret_cast<void (*)()>(invoke), {}, std::make_shared<Lambda>(std::move(lambda))});
    }

    // Calls all listeners. If one throws, the exception is logged and the next listener is called.
    void Raise(Passed<Args>... args) const {
        if (!list_) return;
        const Sharing sharing(list_);
        for (const Listener& listener : sharing.list->listeners) {
            try {
                Tell(listener, args...);
            } catch (...) {
                LogCaught(listener);
            }
        }
    }
    // Calls all listeners. If one throws, the rest are skipped and the caller gets the exception.
    void RaiseThrough(Passed<Args>... args) const {
        if (!list_) return;
        const Sharing sharing(list_);
        for (const Listener& listener : sharing.list->listeners) Tell(listener, args...);
    }

private:
    using Invoke = void (*)(const Listener&, Passed<Args>...);

    static void Tell(const Listener& listener, Passed<Args>... args) {
        if (!listener.object) [[unlikely]]
            return;
        if (!listener.invoke) [[unlikely]]
            return CallWritten(listener);
        reinterpret_cast<Invoke>(listener.invoke)(listener, args...);
    }

    template <class Function>
    static void CallWith(Function&& function, Passed<Args>... args) {
        if constexpr (std::is_invocable_v<Function, Passed<Args>...>) {
            function(args...);
        } else {
            function();
        }
    }

    template <class Pointer>
    static Listener Storing(RefBase object, Pointer operation, Invoke invoke) {
        Listener listener{object, reinterpret_cast<void (*)()>(invoke)};
        static_assert(sizeof operation <= sizeof listener.operation);
        std::memcpy(listener.operation.data(), &operation, sizeof operation);
        return listener;
    }
    template <class Pointer>
    static Pointer Stored(const Listener& listener) {
        Pointer operation;
        std::memcpy(&operation, listener.operation.data(), sizeof operation);
        return operation;
    }

    template <class T, class Method, class Class>
    static Listener Member(T* object, Method Class::*operation) {
        return Storing(Ref<const Class>(object), operation, [](const Listener& listener, Passed<Args>... args) {
            const auto stored = Stored<Method Class::*>(listener);
            Class* const target = static_cast<Class*>(listener.object.Address());
            if constexpr (std::is_invocable_v<Method Class::*, Class*, Passed<Args>...>) {
                (target->*stored)(args...);
            } else {
                (target->*stored)();
            }
        });
    }
    template <class Function>
    static Listener Plain(Function* function) {
        return Storing(Everlasting(), function,
                       [](const Listener& listener, Passed<Args>... args) { CallWith(Stored<Function*>(listener), args...); });
    }
};

}  // namespace tallivar
