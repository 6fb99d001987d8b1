#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/fields/FieldType.h"

namespace tallivar {

// A kind of mark. Marks on a field tell tools what it contains, for example the id of a sound. The code that reads the marks declares their
// kind:
//     inline constexpr MarkKind AudioId{"AudioId"};
struct MarkKind {
    std::string_view name;
};

struct FieldMark {
    const MarkKind* kind;
    std::string text;
};

// A pointer to a member function, or a lambda without captures, stored without its type.
class ErasedFunction {
public:
    ErasedFunction() = default;
    template <class F>
    explicit ErasedFunction(const F& function) {
        static_assert(std::is_trivially_copyable_v<F> && std::is_default_constructible_v<F> && sizeof(F) <= sizeof(bytes_),
                      "Expected a pointer to a function, or a lambda that captures nothing.");
        if constexpr (!std::is_empty_v<F>) std::memcpy(bytes_.data(), &function, sizeof(F));
    }

    template <class F>
    F As() const {
        F function{};
        if constexpr (!std::is_empty_v<F>) std::memcpy(&function, bytes_.data(), sizeof(F));
        return function;
    }

private:
    std::array<std::byte, 2 * sizeof(void*)> bytes_{};
};

// A described field: a plain member, or a property with getter and setter. Its functions take the address of an object of the class from
// whose list the field is.
struct Field {
    std::string_view name;
    const FieldType* type = nullptr;
    std::vector<FieldMark> marks;

    // Adds or finds marks, which tell tools what the field contains.
    Field& Mark(const MarkKind& kind, std::string_view text = {});
    const FieldMark* FindMark(const MarkKind& kind) const;
    bool Has(const MarkKind& kind) const { return FindMark(kind) != nullptr; }

    // Look passes the field's value to a function that reads it, and Change to one that changes it. For a property, both call the getter
    // first, and Change calls the setter afterwards.
    void Look(const void* object, FunctionRef<void(ValueView)> look) const;
    void Change(void* object, FunctionRef<void(ValueView)> change) const;

    // A property has a getter and a setter. Any other field is a plain member, and In gives direct access to it.
    bool IsProperty() const { return get != nullptr; }
    ValueView In(const void* object) const { return {*type, static_cast<const std::byte*>(object) + offset}; }

    // The offset in bytes of a plain member in its object. For a property, that of the base class that described it.
    std::ptrdiff_t offset = 0;
    void (*get)(const Field&, void* owner, void* value) = nullptr;
    void (*set)(const Field&, void* owner, const void* value) = nullptr;
    ErasedFunction getter, setter;
};

// A function that templates, clips and data can call by its name. Its result is ignored.
struct NamedOperation {
    std::string_view name;
    std::vector<const FieldType*> parameters;

    // Calls the function on the object. Each argument points to a value of exactly the parameter's type. Allocates nothing.
    void Call(void* object, std::span<const void* const> arguments = {}) const;
    // Calls the function with arguments from JSON: nothing or null, one value, or a list for several parameters. Throws JsonError if they
    // don't fit.
    void CallWith(void* object, const Json& arguments) const;

    std::ptrdiff_t offset = 0;
    void (*call)(const NamedOperation&, void* owner, const void* const* arguments) = nullptr;
    ErasedFunction function;
};

}  // namespace tallivar
