/*
 * Finds a value inside an object by a dotted name, then reads or changes it. Find resolves the
 * names against the type tables once and stores the fields; Look and Change then follow these from
 * an object's address. The typed, numeric and text functions pass their work to those two as
 * callbacks. CallByName instead looks up an operation and fills its arguments from texts.
 */
#include "engine/core/fields/FieldPath.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/TypeName.h"
#include "engine/core/fields/Arguments.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

// A value that isn't a vector is its own single number, whatever the index. Vector parts lie side
// by side: with 4-byte parts, part 2 starts 8 bytes in.
ValueView NumberIn(ValueView value, std::size_t index) {
    if (value.type->kind != TypeKind::Vector) return value;
    const NumberType& part = *value.type->As<VectorType>().part;
    return {part, static_cast<std::byte*>(value.address) + index * part.size};
}

}  // namespace

std::optional<FieldPath> FieldPath::Find(const FieldType& objectType, std::string_view path) {
    FieldPath found;
    found.type_ = &objectType;
    // Includes the end of the path, so that a trailing dot yields an empty last name, which is
    // looked up too. For "look.size", begin goes from 0 to 5 to 10, past the length of 9.
    for (std::size_t begin = 0; begin <= path.size();) {
        const std::string_view name = path.substr(begin, path.find('.', begin) - begin);
        begin += name.size() + 1;

        if (found.type_->kind == TypeKind::Class) {
            const Field* field = found.type_->As<ClassType>().FindField(name);
            if (!field) return std::nullopt;
            found.fields_.push_back(field);
            found.type_ = field->type;
        } else if (found.type_->kind == TypeKind::Vector && name.size() == 1) {
            const VectorType& vector = found.type_->As<VectorType>();
            const std::size_t index = vector.partNames.find(name);
            if (index == name.npos) return std::nullopt;
            // With the part names "rgba" and 4-byte parts, "a" gives 3 * 4 = 12 bytes. The type is
            // now a number, so any further name fails.
            found.partOffset_ = index * vector.part->size;
            found.type_ = vector.part;
        } else {
            return std::nullopt;
        }
    }
    return found;
}

void FieldPath::Look(const void* object, FunctionRef<void(ValueView)> look) const { Follow(const_cast<void*>(object), 0, false, look); }
void FieldPath::Change(void* object, FunctionRef<void(ValueView)> change) const { Follow(object, 0, true, change); }

// Each step runs inside the callback of the field before it, because a property's value may exist
// only that long. The callback mustn't keep the address.
void FieldPath::Follow(void* object, std::size_t step, bool changing, FunctionRef<void(ValueView)> use) const {
    if (step == fields_.size()) return use({*type_, static_cast<std::byte*>(object) + partOffset_});
    const auto goOn = [&](ValueView value) { Follow(value.address, step + 1, changing, use); };
    if (changing) {
        fields_[step]->Change(object, goOn);
    } else {
        fields_[step]->Look(object, goOn);
    }
}

void* FieldPath::Checked(ValueView value, const std::type_info& wanted) {
    if (*value.type->id != wanted) throw std::logic_error(Format("A {0} is taken for a {1}", NameOf(*value.type->id), NameOf(wanted)));
    return value.address;
}

int FieldPath::NumberCount() const {
    switch (type_->kind) {
        case TypeKind::Flag:
        case TypeKind::Whole:
        case TypeKind::Real:
        case TypeKind::Enum: return 1;
        case TypeKind::Vector: return type_->As<VectorType>().count;
        default: return 0;
    }
}

void FieldPath::GetNumbers(const void* object, std::span<float> numbers) const {
    Look(object, [&](ValueView value) {
        // The shorter of the two lengths counts: for a vector of 3 and a span of 4, the last
        // number of the span isn't touched.
        for (std::size_t i = 0; i < std::min<std::size_t>(numbers.size(), NumberCount()); ++i) {
            const auto [type, address] = NumberIn(value, i);
            const bool isFlag = type->kind == TypeKind::Flag;
            numbers[i] = static_cast<float>(isFlag ? *static_cast<bool*>(address) : type->As<NumberType>().GetReal(address));
        }
    });
}

void FieldPath::SetNumbers(void* object, std::span<const float> numbers) const {
    Change(object, [&](ValueView value) {
        for (std::size_t i = 0; i < std::min<std::size_t>(numbers.size(), NumberCount()); ++i) {
            const auto [type, address] = NumberIn(value, i);
            // A flag has its own threshold because SetReal rounds: in the default rounding mode,
            // 0.5 would become 0, but here it means true.
            if (type->kind == TypeKind::Flag) {
                *static_cast<bool*>(address) = numbers[i] >= 0.5f;
            } else {
                type->As<NumberType>().SetReal(address, numbers[i]);
            }
        }
    });
}

std::optional<std::string> GetByName(ValueView object, std::string_view path) {
    std::optional<std::string> text;
    if (const auto found = FieldPath::Find(*object.type, path))
        found->Look(object.address, [&](ValueView value) { text = WriteText(value); });
    return text;
}

bool SetByName(ValueView object, std::string_view path, std::string_view text) {
    const auto found = FieldPath::Find(*object.type, path);
    if (found) found->Change(object.address, [&](ValueView value) { ReadText(value, text); });
    return found.has_value();
}

bool CallByName(ValueView object, std::string_view operation, std::span<const std::string> arguments) {
    const NamedOperation* found = object.type->As<ClassType>().FindOperation(operation);
    if (!found) return false;
    // Holds the converted arguments, so it must outlive the call, which gets only their addresses.
    Arguments values(*found);
    values.ReadTexts(arguments);
    found->Call(object.address, values.Addresses());
    return true;
}

}  // namespace tallivar
