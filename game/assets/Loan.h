#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

// A reference to something pooled that is false once the thing has gone back to its pool, also if it has been lent again since.
// Whatever remembers a creature, projectile, effect or pickup holds it so. For a thing that no pool has lent it is a plain `Ref`.
// T need only be declared, but where a loan is made.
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

    // Null for none; "*" and "->" throw Gone instead.
    T* Get() const { return *this ? ref_.Get() : nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const { return (*this ? ref_ : Ref<T>()).operator->(); }

    // Two are equal if they were made from the same object during the same loan, whether or not that is over.
    friend bool operator==(const Loan& a, const Loan& b) { return a.ref_ == b.ref_ && a.number_ == b.number_; }
    friend bool operator==(const Loan& loan, const T* thing) { return loan.Get() == thing; }

private:
    Ref<T> ref_;
    const IAssetCache* cache_ = nullptr;  // a base of the same object, so it is followed only while `ref_` lives
    std::uint32_t number_ = 0;
};

template <class T>
Loan(T*) -> Loan<T>;
template <std::derived_from<Object> T>
Loan(T&) -> Loan<T>;

}  // namespace tallivar
