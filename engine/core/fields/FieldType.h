// Run-time information on the types of fields. Each C++ type has one table: a FieldType, or a struct derived from it. Reading, writing,
// copying and visiting values are each implemented once, based on these tables.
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
    Whole,      // whole numbers; described by a NumberType
    Real,       // float and double; described by a NumberType
    Enum,       // enums; described by a NumberType with names
    Text,       // std::string
    Vector,     // VectorType: vectors and colours
    Custom,     // CustomType: a value that reads and writes itself
    Class,      // ClassType: a record of described fields
    List,       // ListType: also sets and arrays
    Map,        // MapType: std::map and similar
    Optional,   // OptionalType: std::optional
    Pointer,    // PointerType: unique_ptr or shared_ptr to a family of classes
    Reference,  // ReferenceType: Ref<T>
    Asset,      // AssetType: AssetRef<T>
    Event,      // Event<...>
};

struct FieldType {
    TypeKind kind;
    const std::type_info* id;
    std::size_t size;
    bool plain;                                  // whether values can be copied byte by byte
    void (*construct)(void* memory);             // null if there is no default constructor
    void (*destruct)(void* value);               // null if nothing has to be done
    void (*assign)(void* to, const void* from);  // copies a value; null if plain, and for kinds that are copied part by part, such as lists

    template <class T>
    bool Is() const {
        return *id == typeid(T);
    }
    // This type's information as the table for its kind, such as ListType. Doesn't check that the kind is right.
    template <class Table>
    const Table& As() const {
        return static_cast<const Table&>(*this);
    }
};

struct NumberType : FieldType {
    bool isSigned;
    std::span<const EnumName> names;

    // Reads and writes whole numbers and enums. SetWhole returns false and changes nothing if the number doesn't fit into the type.
    std::int64_t GetWhole(const void* value) const;
    bool SetWhole(void* value, std::int64_t whole) const;
    // Reads and writes flags, whole numbers and real numbers. When a whole number is set, the value is rounded.
    double GetReal(const void* value) const;
    void SetReal(void* value, double real) const;
};

// Two to four floats or ints in a row, such as a Vec3 or a Colour.
struct VectorType : FieldType {
    int count;
    const NumberType* part;
    std::string_view partNames;                   // the letters of the parts: "xyz", "rgba"
    void (*read)(void* value, const Json& json);  // for a special form in files, such as "#6bedff"; null if they list the numbers
    Json (*write)(const void* value);
};

struct CustomType : FieldType {
    void (*read)(void* value, const Json& json);  // throws JsonError
    Json (*write)(const void* value);
};

struct ListType : FieldType {
    const FieldType* item;
    std::size_t fixedCount;  // the number of items in an array, which lie side by side; 0 for other lists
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
    void* (*at)(void* map, const void* key);  // creates the item if necessary
    void (*forEach)(const void* map, FunctionRef<void(const void* key, const void* item)> visit);
};

struct OptionalType : FieldType {
    const FieldType* item;
    const void* (*get)(const void* optional);  // null if empty
    void* (*emplace)(void* optional);
};

// A unique_ptr or shared_ptr to an object of the class "family". "Object" is the address of that class's part of the object, whose actual
// class may be derived from it.
struct PointerType : FieldType {
    const ClassType* family;
    void* (*get)(const void* pointer);
    void (*own)(void* pointer, void* object);
    // A shared_ptr that keeps the pointed-at object alive. The function is null if the pointer is a unique_ptr.
    std::shared_ptr<const void> (*owner)(const void* pointer);
    void (*share)(void* pointer, const std::shared_ptr<const void>& owner, void* object);
};

struct ReferenceType : FieldType {
    const std::type_info* target;
    Object* (*get)(const void* reference);
    bool (*set)(void* reference, Object* object);  // makes it null and returns false if the object is of another kind
};

struct AssetType : FieldType {
    const std::type_info* target;
};

// A reference to a value of any type. It doesn't own the value, and can change it only if it was made from something that isn't const.
struct ValueView {
    const FieldType* type = nullptr;
    void* address = nullptr;

    ValueView() = default;
    ValueView(const FieldType& type, const void* address) : type(&type), address(const_cast<void*>(address)) {}

    explicit operator bool() const { return address != nullptr; }
    // The value as a T. Null if its type isn't exactly T.
    template <class T>
    T* If() const {
        return address && type->Is<T>() ? static_cast<T*>(address) : nullptr;
    }
};

// A temporary value of any type that can be constructed. Small values take no memory from the heap.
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

// Copies a value whose type is plain or has the function "assign", such as a number or a text.
void AssignValue(const FieldType& type, void* to, const void* from);
// Replaces a value by a new one, as its default constructor makes it.
void RenewValue(ValueView value);
// Sets a value to zero, empty or null, and all described fields of a class too, even if its constructor sets them otherwise.
void ResetValue(ValueView value);
// Visits the items of a list, set or array.
void ForEachItem(ValueView list, FunctionRef<void(ValueView item)> visit);
// The whole object behind a unique_ptr or shared_ptr, as its actual class if that is registered. Empty for a null pointer.
ValueView PointedAt(ValueView pointer);

// Creates the FieldType of a C++ type, with the members that have the same meaning for all kinds.
template <class T>
constexpr FieldType BasicType(TypeKind kind) {
    FieldType type{kind, &typeid(T), sizeof(T)};
    if constexpr (std::is_default_constructible_v<T>) type.construct = [](void* memory) { ::new (memory) T(); };
    if constexpr (std::is_destructible_v<T> && !std::is_trivially_destructible_v<T>) {
        type.destruct = [](void* value) { std::destroy_at(static_cast<T*>(value)); };
    }
    return type;
}

// Creates the FieldType of a C++ type whose values are copied by assignment.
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
