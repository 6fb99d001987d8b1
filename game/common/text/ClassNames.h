#pragma once

// Questions about classes, for tools and menus of developers:
//   GetClassesOfKind, GetTypeCompleteName, GetFuncName, GetAllEnum, HasImplementedRawGeneric   here
//   IsKindOf, ClassType::All, EnumNames                                                        in engine/core/fields

#include <algorithm>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

class ClassType;
class Object;

// The registered classes that derive from a base or a marking interface, by name.
std::vector<const ClassType*> GetClassesOfKind(const std::type_info& base);

// A class behind its first bases, "Buff/Burn/SlowBurn": all of them, or those below `parentType`, or those and `parentType` itself.
std::string GetTypeCompleteName(const std::type_info& type, const std::type_info* parentType = nullptr, bool containParentTypeName = false,
                                std::string_view delimiters = "/");

// "Lamp/Ignite", or without a method "Lamp"; "<null>" for none.
std::string GetFuncName(const Object* object, std::string_view method);

// Whether T is made from that class template, whatever its arguments, or derives from such a class.
template <class T, template <class...> class Generic>
constexpr bool HasImplementedRawGeneric() {
    const auto takesAnyOfThem = []<class... Args>(const Generic<Args...>*) {};
    return std::is_invocable_v<decltype(takesAnyOfThem), const T*>;
}

// Each member once, by value.
template <class E>
std::vector<E> GetAllEnum() {
    std::vector<E> members;
    for (const EnumName& name : EnumNames<E>) members.push_back(static_cast<E>(name.value));
    std::ranges::sort(members);
    members.erase(std::unique(members.begin(), members.end()), members.end());
    return members;
}

}  // namespace tallivar
