#pragma once

#include <cstddef>
#include <string_view>
#include <utility>

namespace tallivar {

// What a stand-in does for something that isn't built yet: it says so in the log, once, and answers none.
std::nullptr_t NotYet(std::string_view what);

// The same, for one that must answer more than none.
template <class T>
T NotYet(std::string_view what, T meanwhile) {
    NotYet(what);
    return meanwhile;
}

}  // namespace tallivar
