#pragma once

// Information on classes, for developers' tools and menus:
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

// Returns the registered classes that derive from this base or interface, sorted by name.
std::vector<const ClassType*> GetClassesOfKind(const std::type_info& base);

// Returns a class's name after those of its first bases, as in "Buff/Burn/SlowBurn". With a `parentType` it starts below that class, or
// with it.
std::string GetTypeCompleteName(const std::type_info& type, const std::type_info* parentType = nullptr, bool containParentTypeName = false,
                                std::string_view delimiters = "/");

// Returns "Lamp/Ignite", or "Lamp" without a method, or "<null>" for a null object.
std::string GetFuncName(const Object* object, std::string_view method);

// Whether T is an instance of this class template, with any arguments, or derives from one.
template <class T, template <class...> class Generic>
constexpr bool HasImplementedRawGeneric() {
    const auto takesAnyOfThem = []<class... Args>(const Generic<Args...>*) {};
    return std::is_invocable_v<decltype(takesAnyOfThem), const T*>;
}

// Returns each member once, sorted by value.
template <class E>
std::vector<E> GetAllEnum() {
    std::vector<E> members;
    for (const EnumName& name : EnumNames<E>) members.push_back(static_cast<E>(name.value));
    std::ranges::sort(members);
    members.erase(std::unique(members.begin(), members.end()), members.end());
    return members;
}

}  // namespace tallivar
