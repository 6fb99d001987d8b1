#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace tallivar {

// Parses the whole text as a number, independent of the locale. Empty if anything is left over or the number doesn't fit.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    Number number{};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

}  // namespace tallivar
