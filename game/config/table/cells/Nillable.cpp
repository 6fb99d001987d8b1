/*
 * Records the address of each list type that is built by the NillableListType constructor, so that
 * From can recognise it among other field types before casting.
 */
#include "game/config/table/cells/Nillable.h"

#include <unordered_set>

namespace tallivar {
namespace {

// The set is created on first use, so types can register during static initialisation.
std::unordered_set<const FieldType*>& NillableLists() {
    static std::unordered_set<const FieldType*> types;
    return types;
}

}  // namespace

NillableListType::NillableListType(const ListType& list, bool (*isNil)(const void*), void (*makeNil)(void*))
    : ListType(list), isNil(isNil), makeNil(makeNil) {
    NillableLists().insert(this);
}

const NillableListType* NillableListType::From(const FieldType& type) {
    return NillableLists().contains(&type) ? &type.As<NillableListType>() : nullptr;
}

}  // namespace tallivar
