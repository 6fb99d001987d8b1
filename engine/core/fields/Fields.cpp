/*
 * Fills a ClassType while a class describes itself. Own members are added with their offset in the
 * class; those of a base are copied from its finished description and shifted by the position of
 * the base.
 */
#include "engine/core/fields/Fields.h"

#include <vector>

namespace tallivar {
namespace {

template <class Member>
void TakeOver(std::vector<Member>& members, const std::vector<Member>& ofBase, std::ptrdiff_t offset) {
    // Changes the copy, not the base's entry: a member at offset 8 of a base at 16 gets 24.
    for (const Member& member : ofBase) members.emplace_back(member).offset += offset;
}

}  // namespace

// A field with the name of an inherited one replaces it, so that it isn't written twice.
Field& FieldList::AddField(const char* name, const FieldType& type, std::ptrdiff_t offset) {
    const Field field{.name = name, .type = &type, .offset = offset};
    for (Field& known : type_.fields_) {
        if (known.name == field.name) return known = field;
    }
    return type_.fields_.emplace_back(field);
}

NamedOperation& FieldList::AddOperation(Use use, const char* name, Caller call, ErasedFunction function) {
    auto& operations = use == Use::ByName ? type_.operations_ : use == Use::AfterReading ? type_.afterReading_ : type_.beforeWriting_;
    return operations.emplace_back(NamedOperation{.name = name, .call = call, .function = function});
}

void FieldList::AddBase(const ClassType& base, std::ptrdiff_t offset) {
    const ClassType& described = base.Described();
    for (const Field& field : described.fields_) {
        // A field described before the call of Base wins over the inherited one; AddField covers
        // the opposite order by replacing the entry in its place.
        if (!type_.FindField(field.name)) type_.fields_.emplace_back(field).offset += offset;
    }
    TakeOver(type_.operations_, described.operations_, offset);
    TakeOver(type_.afterReading_, described.afterReading_, offset);
    TakeOver(type_.beforeWriting_, described.beforeWriting_, offset);
}

}  // namespace tallivar
