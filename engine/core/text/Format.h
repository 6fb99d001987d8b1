#pragma once

#include <concepts>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/Math.h"

namespace tallivar {

// One argument of a formatted text. A text argument is not copied, so it must outlive this.
class FormatArgument {
public:
    FormatArgument(std::string_view text) : kind_(Kind::Text), text_(text) {}
    FormatArgument(const char* text) : FormatArgument(std::string_view(text ? text : "")) {}
    FormatArgument(const std::string& text) : FormatArgument(std::string_view(text)) {}
    FormatArgument(float number) : kind_(Kind::Float), number_(number) {}
    FormatArgument(double number) : kind_(Kind::Double), number_(number) {}
    template <std::same_as<bool> T>
    FormatArgument(T flag) : FormatArgument(flag ? "True" : "False") {}
    template <class T>
    requires((std::integral<T> && !std::same_as<T, bool>) || std::is_enum_v<T>) FormatArgument(T whole)
        : kind_(Kind::Whole), whole_(static_cast<long long>(whole)) {}
    template <int N, class T>
    FormatArgument(const glm::vec<N, T>& vector) : kind_(Kind::Vector), whole_(N) {
        for (int i = 0; i < N; ++i) vector_[i] = static_cast<float>(vector[i]);
    }

    void AppendTo(std::string& out, std::string_view style) const;

private:
    enum class Kind { Text, Whole, Float, Double, Vector };

    Kind kind_;
    std::string_view text_;
    long long whole_ = 0;
    double number_ = 0;
    Vec4 vector_;
};

// Appends the pattern with its placeholders filled: {0}, {0,4}, {0:0.00}, {0:0.##}, {0:00}, {0:F1}, {0:D2}, {0:N0}, {0:P0}, {0:X2}; "{{"
// and "}}" are braces. The decimal separator is always a point. With too few arguments or a malformed placeholder, appends the pattern
// unchanged and returns false. Allocates nothing if "out" has room.
bool AppendFormat(std::string& out, std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... Args>
std::string Format(std::string_view pattern, const Args&... arguments) {
    const std::initializer_list<FormatArgument> list = {FormatArgument(arguments)...};
    std::string text;
    AppendFormat(text, pattern, {list.begin(), list.size()});
    return text;
}

}  // namespace tallivar
