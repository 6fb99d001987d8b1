/*
 * Finds registered classes by base and builds display names from runtime type information.
 * GetTypeCompleteName climbs from a class through FirstBaseOf until there is no base or the given
 * parent is reached.
 */
#include "game/spare/common/text/ClassNames.h"

#include <cxxabi.h>

#include "engine/core/Object.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/ClassType.h"

namespace tallivar {
namespace {

// Reads the base from the type records of the Itanium C++ ABI: one kind for a single plain base,
// another for several or virtual bases. A class without bases gives null, which ends the climb.
const std::type_info* FirstBaseOf(const std::type_info& type) {
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type)) return single->__base_type;
    if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) return several->__base_info[0].__base_type;
    return nullptr;
}

}  // namespace

std::vector<const ClassType*> GetClassesOfKind(const std::type_info& base) {
    std::vector<const ClassType*> classes;
    for (const ClassType* type : ClassType::All()) {
        if (type->IsKindOf(base)) classes.push_back(type);
    }
    return classes;
}

std::string GetTypeCompleteName(const std::type_info& type, const std::type_info* parentType, bool containParentTypeName,
                                std::string_view delimiters) {
    std::string name = NameOf(type);
    // For SlowBurn below Burn below Buff, the parent Buff gives "Burn/SlowBurn", or
    // "Buff/Burn/SlowBurn" if it is to be contained. A parent that isn't met leaves the complete
    // chain.
    for (const std::type_info* base = FirstBaseOf(type); base; base = FirstBaseOf(*base)) {
        const bool isParent = parentType && *base == *parentType;
        if (!isParent || containParentTypeName) name = NameOf(*base) + std::string(delimiters) + name;
        if (isParent) break;
    }
    return name;
}

std::string GetFuncName(const Object* object, std::string_view method) {
    if (!object) return "<null>";
    std::string name(NameOf(typeid(*object)));
    return method.empty() ? name : name.append("/").append(method);
}

}  // namespace tallivar
