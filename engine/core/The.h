#pragma once

namespace tallivar {

namespace detail {
template <class T>
inline T* theOne = nullptr;

void EndWithEngine(void (*end)());
void EndAllOfEngine();

template <class T>
[[gnu::noinline]] T& MakeTheOne() {
    theOne<T> = new T();
    EndWithEngine([] {
        delete theOne<T>;
        theOne<T> = nullptr;
    });
    return *theOne<T>;
}
}  // namespace detail

// The single T of the running engine. It is created on first use and destroyed when the engine ends, after all scenes, the newest first.
// Use it instead of a static variable, so that every test starts afresh.
template <class T>
T& The() {
    return detail::theOne<T> ? *detail::theOne<T> : detail::MakeTheOne<T>();
}

// The single T of the running engine, or null if there is none. Never creates one. For destructors, and for frame hooks that have nothing
// to do without a T.
template <class T>
T* TheIfAny() {
    return detail::theOne<T>;
}

}  // namespace tallivar
