// What is known at run time of the type of a field. Reading, writing, copying and walking are each written once over these tables.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <new>
#include <span>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

class Asset;
class ClassType;
class Json;
class Object;

enum class TypeKind : std::uint8_t {
    Flag,       // bool
    Whole,      // NumberType
    Real,       // NumberType
    Enum,       // NumberType with names
    Text,       // std::string
    Vector,     // VectorType: vectors and colours
    Custom,     // CustomType: a value that reads and writes itself
    Class,      // ClassType: a record of described fields
    List,       // ListType: also sets and arrays
    Map,        // MapType
    Optional,   // OptionalType
    Pointer,    // PointerType: unique_ptr or shared_ptr to a family of classes
    Reference,  // ReferenceType: Ref<T>
    Asset,      // AssetType: AssetRef<T>
    Event,      // Event<...>
};

struct FieldType {
    TypeKind kind;
    const std::type_info* id;
    std::size_t size;
    bool plain;                                  // copying the bytes is all there is to it
    void (*construct)(void* memory);             // null where there is no default constructor
    void (*destruct)(void* value);               // null where there is nothing to do
    void (*assign)(void* to, const void* from);  // for the kinds that have nothing described inside; null if plain

    template <class T>
    bool Is() const {
        return *id == typeid(T);
    }
    // The table that goes with the kind.
    template <class Table>
    const Table& As() const {
        return static_cast<const Table&>(*this);
    }
};

struct NumberType : FieldType {
    bool isSigned;
    std::span<const EnumName> names;

    // Whole numbers and enums. SetWhole answers false, and changes nothing, if the number doesn't fit.
    std::int64_t GetWhole(const void* value) const;
    bool SetWhole(void* value, std::int64_t whole) const;
    // Any of the three kinds; whole numbers are rounded.
    double GetReal(const void* value) const;
    void SetReal(void* value, double real) const;
};

// Two to four floats or ints in a row.
struct VectorType : FieldType {
    int count;
    const NumberType* part;
    std::string_view partNames;                   // "xyz", "rgba"
    void (*read)(void* value, const Json& json);  // null if it is written as a list of its parts
    Json (*write)(const void* value);
};

struct CustomType : FieldType {
    void (*read)(void* value, const Json& json);  // throws JsonError
    Json (*write)(const void* value);
};

struct ListType : FieldType {
    const FieldType* item;
    std::size_t fixedCount;  // arrays have only this: their items lie side by side
    bool unordered;
    void (*clear)(void* list);
    void (*add)(void* list, FunctionRef<void(void* item)> fill);
    void (*forEach)(const void* list, FunctionRef<void(const void* item)> visit);
};

struct MapType : FieldType {
    const FieldType* key;
    const FieldType* item;
    bool unordered;
    void (*clear)(void* map);
    void* (*at)(void* map, const void* key);  // makes the item if need be
    void (*forEach)(const void* map, FunctionRef<void(const void* key, const void* item)> visit);
};

struct OptionalType : FieldType {
    const FieldType* item;
    const void* (*get)(const void* optional);  // null if empty
    void* (*emplace)(void* optional);
};

// "Object" is here the address of the part that the pointer's own type sees.
struct PointerType : FieldType {
    const ClassType* family;
    void* (*get)(const void* pointer);
    void (*own)(void* pointer, void* object);
    // Null for unique_ptr.
    std::shared_ptr<const void> (*owner)(const void* pointer);
    void (*share)(void* pointer, const std::shared_ptr<const void>& owner, void* object);
};

struct ReferenceType : FieldType {
    const std::type_info* target;
    Object* (*get)(const void* reference);
    bool (*set)(void* reference, Object* object);  // false, and none, if the object is of another kind
};

struct AssetType : FieldType {
    const std::type_info* target;
};

// A value of any type, seen from outside. It owns nothing, and it is as constant as what it was made from.
struct ValueView {
    const FieldType* type = nullptr;
    void* address = nullptr;

    ValueView() = default;
    ValueView(const FieldType& type, const void* address) : type(&type), address(const_cast<void*>(address)) {}

    explicit operator bool() const { return address != nullptr; }
    // Null unless it is exactly a T.
    template <class T>
    T* If() const {
        return address && type->Is<T>() ? static_cast<T*>(address) : nullptr;
    }
};

// A value of any type that can be made, for the length of a block. Small ones take no memory from the heap.
class TemporaryValue {
public:
    explicit TemporaryValue(const FieldType& type);
    TemporaryValue(const TemporaryValue&) = delete;
    TemporaryValue& operator=(const TemporaryValue&) = delete;
    ~TemporaryValue();

    ValueView View() const { return view_; }

private:
    alignas(std::max_align_t) std::byte room_[64];
    std::unique_ptr<std::byte[]> largerRoom_;
    ValueView view_;
};

// For the kinds that have nothing described inside.
void AssignValue(const FieldType& type, void* to, const void* from);
// Makes it zero, empty or none, and each described field of a class likewise, whatever its constructor would put there.
void ResetValue(ValueView value);
// The items of any list, set or array.
void ForEachItem(ValueView list, FunctionRef<void(ValueView item)> visit);
// The whole object that a unique_ptr or shared_ptr points at, as its own class if that is registered; empty for null.
ValueView PointedAt(ValueView pointer);

// The part that all tables have in common.
template <class T>
constexpr FieldType BasicType(TypeKind kind) {
    FieldType type{kind, &typeid(T), sizeof(T)};
    if constexpr (std::is_default_constructible_v<T>) type.construct = [](void* memory) { ::new (memory) T(); };
    if constexpr (std::is_destructible_v<T> && !std::is_trivially_destructible_v<T>) {
        type.destruct = [](void* value) { std::destroy_at(static_cast<T*>(value)); };
    }
    return type;
}

// The same for a type that is copied by assignment.
template <class T>
constexpr FieldType AssignedType(TypeKind kind) {
    FieldType type = BasicType<T>(kind);
    type.plain = std::is_trivially_copyable_v<T>;
    if constexpr (!std::is_trivially_copyable_v<T>) {
        type.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    }
    return type;
}

}  // namespace tallivar
