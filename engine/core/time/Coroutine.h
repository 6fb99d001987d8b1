// The common part of routines and tasks. Include Routine.h or Task.h instead of this.
#pragma once

#include <array>
#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/time/Wait.h"

namespace tallivar::detail {

void* TakeCoroutineMemory(std::size_t size);
void GiveBackCoroutineMemory(void* memory, std::size_t size);

template <class T>
struct CoroutineAllocator {
    using value_type = T;
    CoroutineAllocator() = default;
    template <class U>
    CoroutineAllocator(const CoroutineAllocator<U>&) {}
    T* allocate(std::size_t count) { return static_cast<T*>(TakeCoroutineMemory(count * sizeof(T))); }
    void deallocate(T* memory, std::size_t count) { GiveBackCoroutineMemory(memory, count * sizeof(T)); }
    bool operator==(const CoroutineAllocator&) const = default;
};

// The state of one coroutine. It outlives the coroutine's memory, so that other code can still ask how the coroutine ended.
class Coroutine : public std::enable_shared_from_this<Coroutine>, private Awaited {
public:
    virtual ~Coroutine();

    bool Ended() const { return !handle_; }
    bool Failed() const { return error_ != nullptr; }
    // For code that runs this coroutine itself: a wait that ends with the coroutine's own wait, or at once if the coroutine ends because an
    // owner was destroyed.
    Wait CurrentWait() { return {Wait::Kind::Routine, *this}; }

    // The scaled time until which the scheduler needn't check the coroutine. It is 0 if the coroutine also ends with an object other than
    // "host", the component that started it, because that object may be destroyed at any time.
    double SleepsUntil(ObjectKey host) const;

    // Runs the coroutine to its next wait, even if its last wait isn't over.
    void Resume();
    // Resumes the coroutine if its wait is over. Returns whether it has ended.
    bool Advance(WaitMoment moment);
    // Destroys the coroutine and what it waits for: at once, or at its next wait if it is running.
    void Stop();

    // Throws the error that ended the coroutine, or Gone if it ended because an owner was destroyed.
    void Rethrow();
    // Logs the error that ended this coroutine, unless another coroutine has awaited it.
    void Report();
    // True if the coroutine must be destroyed at its next wait.
    bool Doomed() const;
    void WaitFor(const Wait& wait);

    int awaitedBy = 0;

private:
    friend class PromiseBase;
    bool Poll(WaitMoment moment) override;
    void EndIfDoomed();

    std::coroutine_handle<> handle_;
    Wait wait_;
    std::array<ObjectKey, 6> owners_;
    std::uint8_t ownerCount_ = 0;
    bool busy_ = false, stopped_ = false, reported_ = false, unscheduledTask_ = false;
    std::exception_ptr error_;
};

class WaitAwaiter {
public:
    WaitAwaiter(Coroutine& waiter, const Wait& wait) : waiter_(waiter), wait_(wait) {}
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<>) { waiter_.WaitFor(wait_); }
    void await_resume() const {}

private:
    Coroutine& waiter_;
    Wait wait_;
};

// Awaits anything with Done(), and returns its Result() if it has one. Held is a value, or a reference to something that can't be copied.
template <class Held>
class DoneAwaiter final : Awaited {
public:
    template <class Given>
    DoneAwaiter(Coroutine& waiter, Given&& thing) : waiter_(waiter), thing_(std::forward<Given>(thing)) {}
    bool await_ready() { return !waiter_.Doomed() && thing_.Done(); }
    void await_suspend(std::coroutine_handle<>) { waiter_.WaitFor({Wait::Kind::Something, *this}); }
    auto await_resume() {
        if (error_) std::rethrow_exception(error_);
        if constexpr (requires { thing_.Result(); }) return thing_.Result();
    }

private:
    bool Poll(WaitMoment) override {
        try {
            return thing_.Done();
        } catch (...) {
            error_ = std::current_exception();
            return true;
        }
    }

    Coroutine& waiter_;
    Held thing_;
    std::exception_ptr error_;
};

class PromiseBase {
public:
    static void* operator new(std::size_t size) { return TakeCoroutineMemory(size); }
    static void operator delete(void* memory, std::size_t size) { GiveBackCoroutineMemory(memory, size); }

    ~PromiseBase() { state_->handle_ = nullptr; }
    std::suspend_never final_suspend() noexcept { return {}; }
    void unhandled_exception() { state_->error_ = std::current_exception(); }

    WaitAwaiter await_transform(const Wait& wait) { return {*state_, wait}; }
    template <class Thing>
    requires requires(Thing& thing) { thing.Done(); } || requires {
        typename std::remove_cvref_t<Thing>::Awaiter;
    }
    auto await_transform(Thing&& thing) {
        using Plain = std::remove_cvref_t<Thing>;
        if constexpr (requires { typename Plain::Awaiter; }) {
            return typename Plain::Awaiter(*state_, std::forward<Thing>(thing));
        } else {
            constexpr bool copied = std::is_copy_constructible_v<Plain> && !std::is_base_of_v<Object, Plain>;
            return DoneAwaiter<std::conditional_t<copied, Plain, Thing>>(*state_, std::forward<Thing>(thing));
        }
    }

protected:
    explicit PromiseBase(std::shared_ptr<Coroutine> state) : state_(std::move(state)) {}

    // Owners are recognised by overloads on their addresses: g++ 12 gives type traits a wrong type for a coroutine's "this".
    void Own(const Object* owner) { state_->owners_.at(state_->ownerCount_++) = owner->Identity(); }
    void Own(const volatile void*) {}
    template <class Result, class... Args>
    void Own(Result (*)(Args...)) {}
    void Begin(std::coroutine_handle<> handle, bool isTask) {
        state_->handle_ = handle;
        state_->unscheduledTask_ = isTask;
    }

    std::shared_ptr<Coroutine> state_;
};

}  // namespace tallivar::detail
