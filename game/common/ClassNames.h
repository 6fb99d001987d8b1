#pragma once

// Questions about classes, for tools and menus of developers:
//   GetClassesOfKind, GetTypeCompleteName   here
//   IsKindOf, ClassType::All, EnumNames     in engine/core/fields

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace tallivar {

class ClassType;

// The registered classes that derive from a base or a marking interface, by name.
std::vector<const ClassType*> GetClassesOfKind(const std::type_info& base);

// A class behind its first bases, "Buff/Burn/SlowBurn": all of them, or those below `parentType`, or those and `parentType` itself.
std::string GetTypeCompleteName(const std::type_info& type, const std::type_info* parentType = nullptr, bool containParentTypeName = false,
                                std::string_view delimiters = "/");

}  // namespace tallivar
