#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <variant>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class Json;

// A value that a graph passes to the game: empty, a bool, int, float, vector, text, enum member, scene object or component, or a list of
// values. Code must ask for the exact type: an int isn't a float. Copying allocates nothing.
class GraphValue {
public:
    using List = std::vector<GraphValue>;
    struct Member {
        std::type_index ofEnum;
        std::int64_t value;

        bool operator==(const Member&) const = default;
    };

    GraphValue() = default;
    GraphValue(bool flag) : value_(flag) {}
    GraphValue(int whole) : value_(whole) {}
    GraphValue(float number) : value_(number) {}
    GraphValue(Vec2 vector) : value_(vector) {}
    GraphValue(Vec3 vector) : value_(vector) {}
    GraphValue(Vec4 vector) : value_(vector) {}
    GraphValue(std::string text) : value_(std::make_shared<const std::string>(std::move(text))) {}
    GraphValue(const char* text) : GraphValue(std::string(text)) {}
    GraphValue(Member member) : value_(member) {}
    template <class E>
    requires std::is_enum_v<E> GraphValue(E member) : value_(Member{typeid(E), static_cast<std::int64_t>(member)}) {}
    GraphValue(Object* object);
    GraphValue(List items) : value_(std::make_shared<List>(std::move(items))) {}

    // Whether there is no value. Also true for an object that was destroyed.
    bool IsNone() const;
    // The value as a T. Empty unless its type is exactly T, which can be bool, int, float, a vector or an enum.
    template <class T>
    std::optional<T> As() const {
        if constexpr (std::is_enum_v<T>) {
            const Member* member = std::get_if<Member>(&value_);
            return member && member->ofEnum == typeid(T) ? std::optional(static_cast<T>(member->value)) : std::nullopt;
        } else {
            const T* held = std::get_if<T>(&value_);
            return held ? std::optional(*held) : std::nullopt;
        }
    }
    // The value as an enum member, a text or an object. Null if it has another type.
    const Member* AsMember() const { return std::get_if<Member>(&value_); }
    const std::string* AsText() const;
    template <class T = Object>
    T* AsObject() const {
        return dynamic_cast<T*>(HeldObject());
    }

    // Access to a list's items. A value that isn't a list has none. An index past the end gives an empty value.
    bool IsList() const { return std::holds_alternative<SharedList>(value_); }
    std::span<const GraphValue> Items() const;
    const GraphValue& operator[](std::size_t index) const;
    // Makes this a list of the given size, to be filled by the caller. The memory is reused if no copy shares it.
    std::span<GraphValue> Rewrite(std::size_t size);

    bool operator==(const GraphValue& other) const;
    // The value as text, for a line of a talk. For objects it is the name.
    std::string ToText() const;

    // Reads a value whose type isn't prescribed by a Slot: 1 is an int, 1.0 a float, and two to four numbers are a vector.
    void ReadJson(const Json& json);
    Json WriteJson() const;

private:
    using SharedText = std::shared_ptr<const std::string>;
    using SharedList = std::shared_ptr<List>;

    Object* HeldObject() const;

    std::variant<std::monostate, bool, int, float, Vec2, Vec3, Vec4, SharedText, Member, Ref<Object>, SharedList> value_;
};

}  // namespace tallivar
