#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <typeinfo>

namespace tallivar {

// A dynamic_cast that remembers its answers by class: each "no" costs the real one a walk over all bases, comparing their names.
// For the main thread, and for a From that no class inherits twice.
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
