/*
 * Keeps a registry of described classes and uses it to find them, convert between their bases and
 * create their objects. Register enters a class into two indexes, by name and by type_info, which
 * the Find functions search. The fields and operations are described separately, on the first
 * request for them, so registering a class doesn't run its describer.
 */
#include "engine/core/fields/ClassType.h"

#include <cxxabi.h>

#include <algorithm>
#include <ranges>
#include <stdexcept>
#include <unordered_map>
#include <utility>

#include "engine/core/TypeName.h"

namespace tallivar {
namespace {

struct ClassRegistry {
    std::vector<const ClassType*> sorted;  // by name, because the order of registration depends on the linker
    // The key is the address of the type_info, not its value.
    std::unordered_map<const std::type_info*, const ClassType*> byId;
};

ClassRegistry& Registry() {
    // Created on first use, so classes can register during static initialisation in any order.
    static ClassRegistry registry;
    return registry;
}

auto PlaceOf(std::string_view name) {
    // This is the first class whose name isn't less than the one searched for. It may be the end
    // or another class, so a search must still compare the name, while an insertion can use the
    // place as it is.
    return std::ranges::lower_bound(Registry().sorted, name, {}, [](const ClassType* type) -> std::string_view { return type->Name(); });
}

// Uses the C++ runtime's conversion for "catch", which is the only one that works without static types.
bool ConvertToBase(const std::type_info& derived, const std::type_info& base, void*& object) {
    // The cast gives null for types that aren't classes, such as int, and the answer is then
    // false. Otherwise the conversion moves "object" to the base's part of it.
    const auto* baseClass = dynamic_cast<const abi::__class_type_info*>(&base);
    return baseClass && derived.__do_upcast(baseClass, &object);
}

// Searched from the back, because a class's own members follow those of its bases.
template <class Member>
const Member* FindLast(const std::vector<Member>& members, std::string_view name) {
    const auto found = std::ranges::find(members.rbegin(), members.rend(), name, &Member::name);
    return found == members.rend() ? nullptr : &*found;
}

}  // namespace

bool IsKindOf(const std::type_info& derived, const std::type_info& base) {
    void* none = nullptr;
    return derived == base || ConvertToBase(derived, base, none);
}

ClassType::ClassType(const FieldType& basic, Describer describer, const std::type_info& (*classOfObject)(const void*),
                     const void* (*wholeObject)(const void*))
    : FieldType(basic), describer_(describer), classOfObject_(classOfObject), wholeObject_(wholeObject) {}

ClassType::~ClassType() = default;

const ClassType* ClassType::Find(std::string_view name) {
    const auto place = PlaceOf(name);
    return place != Registry().sorted.end() && (*place)->Name() == name ? *place : nullptr;
}

const ClassType* ClassType::Find(const std::type_info& id) {
    const auto found = Registry().byId.find(&id);
    return found == Registry().byId.end() ? nullptr : found->second;
}

std::span<const ClassType* const> ClassType::All() { return Registry().sorted; }

bool ClassType::Register(const ClassType& type, ComponentMaker makeComponent) {
    // Registering the same ClassType again changes nothing, and the first component maker stays. A
    // different one with the same name throws, because names must be unique for the search.
    if (const ClassType* known = Find(type.Name())) {
        if (known != &type) throw std::logic_error("Two classes are registered as " + type.Name());
        return true;
    }
    type.makeComponent_ = makeComponent;
    // Inserting in place keeps the list sorted, but may move it: a span from All() is only valid
    // until the next registration.
    Registry().sorted.insert(PlaceOf(type.Name()), &type);
    Registry().byId.emplace(type.id, &type);
    return true;
}

const std::string& ClassType::Name() const { return NameOf(*id); }
const std::string& ClassType::QualifiedName() const { return QualifiedNameOf(*id); }
bool ClassType::IsKindOf(const std::type_info& base) const { return tallivar::IsKindOf(*id, base); }
void* ClassType::Upcast(void* object, const std::type_info& base) const { return ConvertToBase(*id, base, object) ? object : nullptr; }

ValueView ClassType::ViewOfWhole(const void* part) const {
    // The address moves to the start of the complete object only if its actual class is
    // registered. Otherwise both the class and the address stay those of the part.
    const ClassType* own = classOfObject_ ? Find(classOfObject_(part)) : nullptr;
    return own ? ValueView(*own, wholeObject_(part)) : ValueView(*this, part);
}

std::span<const Field> ClassType::AllFields() const { return Described().fields_; }
const Field* ClassType::FindField(std::string_view name) const { return FindLast(Described().fields_, name); }
const NamedOperation* ClassType::FindOperation(std::string_view name) const { return FindLast(Described().operations_, name); }

void ClassType::RunAfterReading(void* object) const {
    // These operations are called without arguments, so one that has parameters makes Call throw.
    for (const NamedOperation& operation : Described().afterReading_) operation.Call(object);
}

void ClassType::RunBeforeWriting(void* object) const {
    for (const NamedOperation& operation : Described().beforeWriting_) operation.Call(object);
}

void* ClassType::New(const std::type_info& base) const {
    // Testing the base before allocating ensures that the final Upcast finds it, so the new object
    // can't be lost there.
    if (!construct || makeComponent_ || !IsKindOf(base)) return nullptr;
    void* memory = ::operator new(size);
    try {
        construct(memory);
    } catch (...) {
        ::operator delete(memory);
        // No object exists if its constructor throws, so only the raw memory is released.
        throw;
    }
    return Upcast(memory, base);
}

const ClassType& ClassType::Described() const {
    // The describer is cleared before it runs. If it asks for this same class again, it gets the
    // members listed so far instead of starting over without end.
    if (describer_) std::exchange(describer_, nullptr)(const_cast<ClassType&>(*this));
    return *this;
}

}  // namespace tallivar
