#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/graph/GraphValue.h"

namespace tallivar {

class Slot;

// A value from a graph's file. It can be or contain variables ("@home"), which are looked up each time it is used.
struct GraphArgument {
    using Lookup = FunctionRef<const GraphValue&(std::uint32_t nameHash)>;

    GraphValue constant;
    std::uint32_t variable = 0;
    const Slot* slot = nullptr;        // for a variable: the type that its value must have
    std::vector<GraphArgument> items;  // only for a list that contains variables

    bool IsConstant() const { return variable == 0 && items.empty(); }
    // Writes the value with its variables looked up. If a variable doesn't exist or has another type, its value is empty.
    void Resolve(GraphValue& into, Lookup lookup) const;
};

// Defines what is allowed at one place in a graph's file. Game code checks for exact types and ignores other values without a message. So
// the slot converts 1 to 1.0, [1, 0] to a vector and a text to an enum's member, and rejects the rest. Slots are combined from those below:
//
//     using namespace slots;
//     List(Vector3, Vector3 | Number, Number, Optional(Bool))
class Slot {
public:
    enum class Kind { Nothing, Anything, Bool, Int, Number, Vector2, Vector3, Vector4, Text, Enum, Object, List, ListOf, Either };

    // Returns the object or one of its components as the requested class, or null.
    using ObjectFinder = Object* (*)(Object&);

    Slot() = default;
    explicit Slot(Kind kind, std::vector<Slot> parts = {}) : kind_(kind), parts_(std::move(parts)) {}
    Slot(const std::type_info& ofEnum, std::span<const EnumName> names) : kind_(Kind::Enum), type_(&ofEnum), names_(names) {}
    Slot(const std::type_info& ofObject, ObjectFinder find) : kind_(Kind::Object), type_(&ofObject), find_(find) {}

    // Reads a value from the file. If it isn't allowed here, throws a JsonError such as `enter[2]: expected a number, found "fast"`. The
    // slot must outlive the result.
    GraphArgument Read(const Json& json, const std::string& place) const;
    // Converts a variable's value to this slot's type. Returns false if that isn't possible.
    bool Convert(const GraphValue& value, GraphValue& into) const;
    // A description of what is allowed, for error messages, such as "a vector of 3 or a number".
    std::string Wanted() const;

private:
    GraphArgument ReadEither(const Json& json, const std::string& place) const;
    GraphArgument ReadList(const Json& json, const std::string& place) const;
    bool ReadPlain(const Json& json, GraphValue& into) const;
    bool ConvertList(const GraphValue& value, GraphValue& into) const;
    bool ConvertMember(const GraphValue& value, GraphValue& into) const;
    bool IsList() const { return kind_ == Kind::List || kind_ == Kind::ListOf; }
    bool Takes(std::size_t items) const;
    bool MayBeLeftOut() const;
    const Slot& SlotOfItem(std::size_t index) const { return parts_[kind_ == Kind::List ? index : 0]; }

    Kind kind_ = Kind::Nothing;
    std::vector<Slot> parts_;
    const std::type_info* type_ = nullptr;
    std::span<const EnumName> names_;
    ObjectFinder find_ = nullptr;
};

// Allows either of two things. The first one that fits is used.
inline Slot operator|(Slot first, Slot second) { return Slot(Slot::Kind::Either, {std::move(first), std::move(second)}); }

namespace slots {

inline const Slot Nothing(Slot::Kind::Nothing), Anything(Slot::Kind::Anything);
inline const Slot Bool(Slot::Kind::Bool), Int(Slot::Kind::Int), Number(Slot::Kind::Number), Text(Slot::Kind::Text);
inline const Slot Vector2(Slot::Kind::Vector2), Vector3(Slot::Kind::Vector3), Vector4(Slot::Kind::Vector4);

template <class E>
Slot Enum() {
    return {typeid(E), EnumNames<E>};
}

// Slots for objects. A file can only refer to them by variables. A variable with a scene object can also be used for one of its components,
// and the reverse.
Slot AnObject();
Object* FindComponent(Object& object, bool (*isWanted)(const Object&));
template <class T>
Slot A() {
    return {typeid(T),
            [](Object& object) { return FindComponent(object, [](const Object& each) { return !!dynamic_cast<const T*>(&each); }); }};
}

// Slots for lists: List has these items in this order, and ListOf any number of items of one type. Optional items at the end may be left
// out.
template <class... Items>
Slot List(Items... items) {
    return Slot(Slot::Kind::List, std::vector<Slot>{std::move(items)...});
}
inline Slot ListOf(Slot item) { return Slot(Slot::Kind::ListOf, std::vector<Slot>{std::move(item)}); }
inline Slot Optional(Slot slot) { return std::move(slot) | Nothing; }

}  // namespace slots
}  // namespace tallivar
