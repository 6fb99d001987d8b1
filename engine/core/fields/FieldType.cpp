/*
 * Implements the basic work on values known only by a type table and an address. Numbers go
 * through WithInteger, which picks the C++ integer type from the size and sign in the table. The
 * other functions create, copy, reset and visit values through the table's function pointers, and
 * ResetValue calls itself for the fields of classes.
 */
#include "engine/core/fields/FieldType.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>
#include <utility>

#include "engine/core/TypeName.h"
#include "engine/core/fields/ClassType.h"

namespace tallivar {
namespace {

// Calls the function with a zero of the integer type with this size and sign.
template <class Function>
auto WithInteger(const NumberType& type, Function function) {
    switch (type.size) {
        case 1: return type.isSigned ? function(std::int8_t()) : function(std::uint8_t());
        case 2: return type.isSigned ? function(std::int16_t()) : function(std::uint16_t());
        case 4: return type.isSigned ? function(std::int32_t()) : function(std::uint32_t());
        default: return function(std::int64_t());  // large unsigned numbers are treated as negative ones
    }
}

}  // namespace

std::int64_t NumberType::GetWhole(const void* value) const {
    return WithInteger(*this, [&](auto number) -> std::int64_t {
        // The zero passed in only selects the type. Copying bytes also works for enums, which
        // mustn't be accessed through a pointer to an unrelated integer type.
        std::memcpy(&number, value, sizeof(number));
        return number;
    });
}

bool NumberType::SetWhole(void* value, std::int64_t whole) const {
    return WithInteger(*this, [&]<class Integer>(Integer number) {
        // Checked before anything is written: 300 for an unsigned 1-byte number returns false and
        // leaves the old value.
        if (!std::in_range<Integer>(whole)) return false;
        number = static_cast<Integer>(whole);
        std::memcpy(value, &number, sizeof(number));
        return true;
    });
}

double NumberType::GetReal(const void* value) const {
    if (kind != TypeKind::Real) return static_cast<double>(GetWhole(value));
    return size == sizeof(float) ? *static_cast<const float*>(value) : *static_cast<const double*>(value);
}

void NumberType::SetReal(void* value, double real) const {
    if (kind != TypeKind::Real) {
        // Halves go to the even neighbour in the default rounding mode, so 2.5 becomes 2. A result
        // outside the type's range leaves the value unchanged.
        SetWhole(value, std::llrint(real));
    } else if (size == sizeof(float)) {
        *static_cast<float*>(value) = static_cast<float>(real);
    } else {
        *static_cast<double*>(value) = real;
    }
}

TemporaryValue::TemporaryValue(const FieldType& type) {
    if (!type.construct) throw std::logic_error(NameOf(*type.id) + " has no default constructor");
    // A value of exactly 64 bytes still fits into the object itself. The destructor ends the
    // value's life first; the larger memory is freed after that, as a member.
    if (type.size > sizeof(room_)) largerRoom_ = std::make_unique<std::byte[]>(type.size);
    view_ = {type, largerRoom_ ? largerRoom_.get() : room_};
    type.construct(view_.address);
}

TemporaryValue::~TemporaryValue() {
    if (view_.type->destruct) view_.type->destruct(view_.address);
}

void AssignValue(const FieldType& type, void* to, const void* from) {
    if (type.plain) {
        // Unlike memcpy, this allows both addresses to overlap or be the same.
        std::memmove(to, from, type.size);
    } else {
        type.assign(to, from);
    }
}

void RenewValue(ValueView value) {
    // Builds the new value in the same memory, so the old one must be destroyed first. The type
    // needs a default constructor, which isn't checked here.
    if (value.type->destruct) value.type->destruct(value.address);
    value.type->construct(value.address);
}

void ResetValue(ValueView value) {
    const FieldType& type = *value.type;
    if (type.kind == TypeKind::Class) {
        // Goes field by field because constructing the class anew would bring back its own
        // defaults. Events keep their state, also in nested classes.
        for (const Field& field : type.As<ClassType>().AllFields()) field.Change(value.address, &ResetValue);
    } else if (type.kind != TypeKind::Event) {
        RenewValue(value);
    }
}

void ForEachItem(ValueView list, FunctionRef<void(ValueView)> visit) {
    const ListType& type = list.type->As<ListType>();
    for (std::size_t i = 0; i < type.fixedCount; ++i) visit({*type.item, static_cast<std::byte*>(list.address) + i * type.item->size});
    if (type.forEach) type.forEach(list.address, [&](const void* item) { visit({*type.item, item}); });
}

ValueView PointedAt(ValueView pointer) {
    const PointerType& type = pointer.type->As<PointerType>();
    const void* object = type.get(pointer.address);
    // The empty view has no type either, so callers must test it before using the type.
    return object ? type.family->ViewOfWhole(object) : ValueView();
}

}  // namespace tallivar
