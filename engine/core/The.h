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

// The one T of the running engine: made at its first use, and destroyed when the engine ends, after all scenes, the youngest first.
// What a run keeps stands here and not in a static, so that no test inherits anything from the one before.
template <class T>
T& The() {
    return detail::theOne<T> ? *detail::theOne<T> : detail::MakeTheOne<T>();
}

// The same, or null if it hasn't been made yet: for destructors, and for frames that have nothing to do.
template <class T>
T* TheIfAny() {
    return detail::theOne<T>;
}

}  // namespace tallivar
