#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <typeinfo>

namespace tallivar {

// A dynamic_cast that caches its results by class, because a failing dynamic_cast compares the names of all bases. For the main thread
// only, and for a From that no class inherits twice.
template <class To, class From>
To* RememberedCast(From& from) {
    struct Answer {
        const std::type_info* type;
        std::int32_t offset;
        bool fits;
    };
    static constinit Answer answers[32] = {};

    char* const start = reinterpret_cast<char*>(&from);
    const std::type_info* const type = &typeid(from);
    Answer& answer = answers[reinterpret_cast<std::uintptr_t>(type) / sizeof(std::type_info) % std::size(answers)];
    if (answer.type != type) [[unlikely]] {
        const auto* const found = reinterpret_cast<const char*>(dynamic_cast<const To*>(&from));
        answer = {type, found ? static_cast<std::int32_t>(found - start) : 0, found != nullptr};
    }
    return answer.fits ? reinterpret_cast<To*>(start + answer.offset) : nullptr;
}

}  // namespace tallivar
