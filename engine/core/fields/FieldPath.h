#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Fields.h"

namespace tallivar {

// The way from an object to one value in it, found once by text and then followed without any: "alpha", "look.size", "colour.a".
// It serves every object of the class that it was found for. Pass the address that ViewOf(object) gives, and its type to Find.
class FieldPath {
public:
    // None if there is no such field.
    static std::optional<FieldPath> Find(const FieldType& objectType, std::string_view path);

    const FieldType& Type() const { return *type_; }

    // The value itself. Setters on the way run after "change".
    void Look(const void* object, FunctionRef<void(ValueView)> look) const;
    void Change(void* object, FunctionRef<void(ValueView)> change) const;

    // As its own type; another one throws.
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

    // As numbers, for clips and tweens, without allocating: 1 for numbers, flags (true from 0.5) and enums, 2 to 4 for vectors and
    // colours, 0 for all else. Whole numbers are rounded. Given fewer numbers than it has, the value keeps its other parts.
    int NumberCount() const;
    void GetNumbers(const void* object, std::span<float> numbers) const;
    void SetNumbers(void* object, std::span<const float> numbers) const;

private:
    static void* Checked(ValueView value, const std::type_info& wanted);
    void Follow(void* object, std::size_t step, bool changing, FunctionRef<void(ValueView)> use) const;

    std::vector<const Field*> fields_;
    std::size_t partOffset_ = 0;  // within a vector
    const FieldType* type_ = nullptr;
};

// By name and bare text (see ReadText), for commands and data. None, or false, if the object has nothing of that name; a text that
// doesn't fit throws JsonError.
std::optional<std::string> GetByName(ValueView object, std::string_view path);
bool SetByName(ValueView object, std::string_view path, std::string_view text);
bool CallByName(ValueView object, std::string_view operation, std::span<const std::string> arguments = {});

}  // namespace tallivar
