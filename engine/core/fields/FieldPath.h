#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Fields.h"

namespace tallivar {

// The path from an object to one of its values, such as "alpha", "look.size" or "colour.a". It is parsed once by Find and works for every
// object of that class. ViewOf(object) returns the type and the address that these functions need.
class FieldPath {
public:
    // Parses a path for objects of this type. Returns nothing if there is no such field.
    static std::optional<FieldPath> Find(const FieldType& objectType, std::string_view path);

    const FieldType& Type() const { return *type_; }

    // Look passes the value to a function that reads it, and Change to one that changes it. Afterwards, Change calls the setters of all
    // properties on the path.
    void Look(const void* object, FunctionRef<void(ValueView)> look) const;
    void Change(void* object, FunctionRef<void(ValueView)> change) const;

    // Reads or writes the value at the end of the path as a T. Throws if its type isn't exactly T.
    template <class T>
    T Get(const void* object) const {
        T result{};
        Look(object, [&](ValueView value) { result = *static_cast<T*>(Checked(value, typeid(T))); });
        return result;
    }
    template <class T>
    void Set(void* object, const T& wanted) const {
        Change(object, [&](ValueView value) { *static_cast<T*>(Checked(value, typeid(T))) = wanted; });
    }

    // The value as a list of numbers, for clips and tweens. Numbers, flags and enums have 1 number, vectors and colours 2 to 4, all other
    // types 0. When writing, whole numbers are rounded, a flag is true from 0.5, and if too few numbers are given, the remaining parts of
    // the value stay.
    int NumberCount() const;
    void GetNumbers(const void* object, std::span<float> numbers) const;
    void SetNumbers(void* object, std::span<const float> numbers) const;

private:
    static void* Checked(ValueView value, const std::type_info& wanted);
    void Follow(void* object, std::size_t step, bool changing, FunctionRef<void(ValueView)> use) const;

    std::vector<const Field*> fields_;
    std::size_t partOffset_ = 0;  // in bytes, for the path of a single number in a vector or colour, such as "colour.a"
    const FieldType* type_ = nullptr;
};

// Reads or writes a value by name as plain text (see ReadText), for commands and data. Returns nothing, or false, if there is no such
// field. Throws JsonError if the text doesn't fit.
std::optional<std::string> GetByName(ValueView object, std::string_view path);
bool SetByName(ValueView object, std::string_view path, std::string_view text);
bool CallByName(ValueView object, std::string_view operation, std::span<const std::string> arguments = {});

}  // namespace tallivar
