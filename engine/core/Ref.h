#pragma once

#include <concepts>
#include <functional>
#include <stdexcept>
#include <typeinfo>

#include "engine/core/Object.h"

namespace tallivar {

// Thrown when a null reference, or one to a destroyed object, is used.
class Gone : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

// A reference without its class. Two are equal, and have the same order and hash, if they were made from the same object, even if that has
// been destroyed.
class RefBase {
public:
    RefBase() = default;
    RefBase(void* address, ObjectKey key) : address_(address), key_(key) {}

    explicit operator bool() const { return key_.Lives(); }
    ObjectId Id() const { return key_.Id(); }
    Object* GetObject() const;
    // The object's address, even if it has been destroyed.
    void* Address() const { return address_; }

    friend bool operator==(const RefBase& a, const RefBase& b) { return a.key_ == b.key_; }
    friend auto operator<=>(const RefBase& a, const RefBase& b) { return a.key_ <=> b.key_; }

protected:
    [[noreturn]] static void ThrowGone(const std::type_info& pointerType);

    void* address_ = nullptr;
    ObjectKey key_;
};

// A reference that becomes null when its object is destroyed. Everything that outlives a call holds one instead of a pointer. T may be an
// interface of an Object. It may be incomplete, except where a reference is made from a pointer.
template <class T>
class Ref : public RefBase {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(U* object)
        : RefBase(const_cast<std::remove_const_t<T>*>(static_cast<T*>(object)), KeyOf(object)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(U& object) : Ref(&object) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : RefBase(other) {
        address_ = const_cast<std::remove_const_t<T>*>(static_cast<T*>(other.Get()));
    }

    // The object that is referred to. If it is null or destroyed, Get returns null, and the operators throw Gone.
    T* Get() const { return key_.Lives() ? static_cast<T*>(address_) : nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!key_.Lives()) [[unlikely]]
            ThrowGone(typeid(T*));
        return static_cast<T*>(address_);
    }

    // Converts the reference to another class. The result is null if the object isn't of that class.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(GetObject());
    }

    friend bool operator==(const Ref& ref, const T* object) { return ref.Get() == object; }

private:
    template <class U>
    static ObjectKey KeyOf(const U* object) {
        if (!object) return {};
        if constexpr (std::convertible_to<const U*, const Object*>) {
            return static_cast<const Object*>(object)->Identity();
        } else {
            return dynamic_cast<const Object&>(*object).Identity();
        }
    }
};

template <class T>
Ref(T*) -> Ref<T>;
template <std::derived_from<Object> T>
Ref(T&) -> Ref<T>;

}  // namespace tallivar

template <class T>
struct std::hash<tallivar::Ref<T>> {
    size_t operator()(const tallivar::Ref<T>& ref) const { return ref.Id(); }
};
