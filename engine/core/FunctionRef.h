#pragma once

#include <concepts>

namespace tallivar {

template <class Signature>
class FunctionRef;

// A reference to a lambda, valid during the call that it is passed to. Unlike std::function it never allocates, and it must not be stored.
template <class Result, class... Args>
class FunctionRef<Result(Args...)> {
public:
    template <std::invocable<Args...> F>
    FunctionRef(const F& function)
        : function_(&function), call_([](const void* lent, Args... args) -> Result { return (*static_cast<const F*>(lent))(args...); }) {}

    Result operator()(Args... args) const { return call_(function_, args...); }

private:
    const void* function_;
    Result (*call_)(const void*, Args...);
};

}  // namespace tallivar
