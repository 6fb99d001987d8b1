#pragma once

#include <optional>
#include <stdexcept>
#include <variant>

#include "engine/core/time/Coroutine.h"

namespace tallivar {

namespace detail {
template <class T>
struct TaskState : Coroutine {
    std::optional<std::conditional_t<std::is_void_v<T>, std::monostate, T>> result;
};

template <class T>
struct TaskPromise : PromiseBase {
    using PromiseBase::PromiseBase;
    void return_value(T value) { static_cast<TaskState<T>&>(*state_).result.emplace(std::move(value)); }
};
template <>
struct TaskPromise<void> : PromiseBase {
    using PromiseBase::PromiseBase;
    void return_void() {}
};
}  // namespace detail

// A coroutine that takes several frames and has a result. It starts when it is called and goes on in the frame's place Loads. It needs no
// component, and ends early only with an owner (see Routine.h, also for what it can await).
// Any number of callers can await it and get its result or its error. The error of a task that is never awaited is logged.
template <class T = void>
class Task {
public:
    class promise_type;
    class Awaiter;

    // An empty task, which counts as done.
    Task() = default;

    bool Done() const { return !state_ || state_->Ended(); }
    bool Failed() const { return state_ && state_->Failed(); }
    // The result of a finished task. Throws the task's error.
    std::add_lvalue_reference_t<const T> Result() const {
        if (state_) state_->Rethrow();
        if constexpr (!std::is_void_v<T>) {
            if (!state_ || !state_->result) throw std::logic_error("The task has no result");
            return *state_->result;
        }
    }

private:
    std::shared_ptr<detail::TaskState<T>> state_;
};

template <class T>
class Task<T>::promise_type : public detail::TaskPromise<T> {
public:
    template <class... Args>
    promise_type(Args&... args) : detail::TaskPromise<T>(std::allocate_shared<detail::TaskState<T>>(detail::CoroutineAllocator<char>())) {
        (this->Own(&args), ...);
    }
    Task get_return_object() {
        this->Begin(std::coroutine_handle<promise_type>::from_promise(*this), true);
        Task task;
        task.state_ = std::static_pointer_cast<detail::TaskState<T>>(this->state_);
        return task;
    }
    std::suspend_never initial_suspend() { return {}; }
};

template <class T>
class Task<T>::Awaiter final : Awaited {
public:
    Awaiter(detail::Coroutine& waiter, const Task& task) : waiter_(waiter), task_(task) {
        if (task_.state_) ++task_.state_->awaitedBy;
    }
    Awaiter(const Awaiter& other) : Awaiter(other.waiter_, other.task_) {}
    ~Awaiter() {
        if (task_.state_) --task_.state_->awaitedBy;
    }

    bool await_ready() const { return !waiter_.Doomed() && task_.Done(); }
    void await_suspend(std::coroutine_handle<>) { waiter_.WaitFor({Wait::Kind::Something, *this}); }
    T await_resume() const { return task_.Result(); }

private:
    bool Poll(WaitMoment) override { return task_.Done(); }

    detail::Coroutine& waiter_;
    Task task_;
};

}  // namespace tallivar
