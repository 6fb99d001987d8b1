#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

// A reference to a pooled object that becomes false when the object returns to its pool, and stays false if it is lent again. Use this to
// refer to creatures, projectiles, effects and pickups. For an object without a pool it works like a `Ref`. T must only be complete where a
// loan is created.
template <class T>
class Loan {
public:
    Loan() = default;
    Loan(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Loan(U* thing) : ref_(thing), cache_(thing), number_(cache_ ? cache_->LoanNumber() : 0) {}
    template <class U>
    requires std::convertible_to<U*, T*> Loan(U& thing) : Loan(&thing) {}
    template <class U>
    requires std::convertible_to<U*, T*> Loan(const Ref<U>& thing) : Loan(thing.Get()) {}

    explicit operator bool() const { return ref_ && cache_->LoanNumber() == number_; }

    // Returns the object, or null if it has returned to its pool. The operators throw Gone in that case.
    T* Get() const { return *this ? ref_.Get() : nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const { return (*this ? ref_ : Ref<T>()).operator->(); }

    // Two loans are equal if they refer to the same object and the same period of use, even if that is over.
    friend bool operator==(const Loan& a, const Loan& b) { return a.ref_ == b.ref_ && a.number_ == b.number_; }
    friend bool operator==(const Loan& loan, const T* thing) { return loan.Get() == thing; }

private:
    Ref<T> ref_;
    const IAssetCache* cache_ = nullptr;  // a part of the same object, so only valid while `ref_` is
    std::uint32_t number_ = 0;
};

template <class T>
Loan(T*) -> Loan<T>;
template <std::derived_from<Object> T>
Loan(T&) -> Loan<T>;

}  // namespace tallivar
