// The names of an enum's members in files. The table stands right behind the enum (or the class that contains it), in namespace tallivar:
//
//     ENUM_NAMES(Turned, AsPlaced, Upright, Along);
//
// or, if files use other names than the code:
//
//     template <>
//     inline constexpr EnumName EnumNames<Quality>[] = {{Quality::Common, "普通"}, {Quality::Rare, "稀有"}};
//
// A member may have several names. The first one is written. Enums without a table are read and written as numbers.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>

namespace tallivar {

struct EnumName {
    constexpr EnumName() = default;
    template <class E>
    constexpr EnumName(E member, std::string_view name) : value(static_cast<std::int64_t>(member)), name(name) {}

    std::int64_t value = 0;
    std::string_view name;
};

template <class E>
inline constexpr std::span<const EnumName> EnumNames;

std::string_view FindEnumName(std::span<const EnumName> names, std::int64_t value);
std::optional<std::int64_t> FindEnumValue(std::span<const EnumName> names, std::string_view name);

// The name that an enum member has in files. Empty if it has none.
template <class E>
std::string_view NameOfMember(E member) {
    return FindEnumName(EnumNames<E>, static_cast<std::int64_t>(member));
}

// Finds the enum member that has this name in files. Upper and lower case matter.
template <class E>
std::optional<E> MemberNamed(std::string_view name) {
    const std::optional<std::int64_t> value = FindEnumValue(EnumNames<E>, name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

// Pairs members with their names from a text such as "AsPlaced, Upright, Along".
template <class E, std::size_t N>
constexpr std::array<EnumName, N> SpellMembers(const E (&members)[N], std::string_view spelling) {
    std::array<EnumName, N> names;
    std::size_t end = 0;
    for (std::size_t i = 0; i < N; ++i) {
        const std::size_t begin = spelling.find_first_not_of(", ", end);
        end = spelling.find_first_of(", ", begin);
        names[i] = {members[i], spelling.substr(begin, end - begin)};
    }
    return names;
}

}  // namespace tallivar

#define ENUM_NAMES(Enum, ...)                                   \
    template <>                                                 \
    inline constexpr auto EnumNames<Enum> = [] {                \
        using enum Enum;                                        \
        return SpellMembers<Enum>({__VA_ARGS__}, #__VA_ARGS__); \
    }()
