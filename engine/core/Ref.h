#pragma once

#include <concepts>
#include <functional>
#include <stdexcept>
#include <typeinfo>

#include "engine/core/Object.h"

namespace tallivar {

// Thrown when a reference is used whose object is gone, or that never had one.
class Gone : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

// A reference without its class. Two are equal, and sort and hash alike, if they were made from the same object, living or not.
class RefBase {
public:
    RefBase() = default;
    RefBase(void* address, ObjectKey key) : address_(address), key_(key) {}

    explicit operator bool() const { return key_.Lives(); }
    ObjectId Id() const { return key_.Id(); }
    Object* GetObject() const;
    // Where the object was, living or not.
    void* Address() const { return address_; }

    friend bool operator==(const RefBase& a, const RefBase& b) { return a.key_ == b.key_; }
    friend auto operator<=>(const RefBase& a, const RefBase& b) { return a.key_ <=> b.key_; }

protected:
    [[noreturn]] static void ThrowGone(const std::type_info& pointerType);

    void* address_ = nullptr;
    ObjectKey key_;
};

// What everything that outlives a call holds instead of a pointer: false once the object is gone. T may be an interface of an Object,
// and need only be declared, but where a reference is made from a pointer.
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

    // Null for none; "*" and "->" throw Gone instead.
    T* Get() const { return key_.Lives() ? static_cast<T*>(address_) : nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!key_.Lives()) [[unlikely]]
            ThrowGone(typeid(T*));
        return static_cast<T*>(address_);
    }

    // The same object as another class, or none.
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
