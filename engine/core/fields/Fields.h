// A class that is loaded, saved, copied or searched describes its fields once:
//
//     void Lamp::Describe(Fields<Lamp>& f) {                           // public and static
//         f.Base<Fixture>();                                           // includes the fields of the base class
//         f("reach", &Lamp::reach);
//         f("flame", &Lamp::flame);                                    // Ref<SceneObject>: a path in the template
//         f("sound", &Lamp::sound).Mark(AudioId);
//         f("brightness", &Lamp::Brightness, &Lamp::SetBrightness);    // or two lambdas: (const Lamp&) and (Lamp&, float)
//         f("onLit", &Lamp::onLit);
//         f.Operation("Ignite", &Lamp::Ignite);
//         f.AfterReading(&Lamp::Prepare);
//     }
//     REGISTER(Lamp);                                                  // makes the class available by name
//
// - Define Describe in the source file if possible: the header then only needs "template <class T> class Fields;" and compiles faster.
//   The classes that fields point to must be complete there. A class without its own Describe uses that of its base, or has no fields.
// - Register every component that stands in a template or is copied, and every class that is stored behind a pointer to its base.
// - Files list the fields in the order of the description. Names must be literals.
// - Setters run while a template is read or copied, before any hook, and also in trees that belong to no scene.
//
// TypeOf.h lists the possible types of fields. JsonFields.h, DeepCopy.h, FieldWalker.h and FieldPath.h are based on the description.
#pragma once

#include <bit>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/core/fields/ClassType.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/TypeOf.h"

namespace tallivar {

template <class T, class... Args>
std::unique_ptr<T> MakeComponent(Args&&... args);

// The part of Fields<T> that is the same for every T.
class FieldList {
public:
    explicit FieldList(ClassType& type) : type_(type) {}

protected:
    using Caller = decltype(NamedOperation::call);
    enum class Use { ByName, AfterReading, BeforeWriting };

    Field& AddField(const char* name, const FieldType& type, std::ptrdiff_t offset);
    NamedOperation& AddOperation(Use use, const char* name, Caller call, ErasedFunction function);
    void AddBase(const ClassType& base, std::ptrdiff_t offset);

private:
    ClassType& type_;
};

template <class T>
class Fields : public FieldList {
public:
    using FieldList::FieldList;

    // Describes a plain member.
    template <class V, class Owner>
    Field& operator()(const char* name, V Owner::*member) {
        static_assert(!std::is_function_v<V>, "A property needs a getter and a setter.");
        return AddField(name, TypeOf<V>(), OffsetOf<V>(member));
    }

    // Describes a property. Its type is the getter's return type.
    template <class Getter, class Setter>
    Field& operator()(const char* name, Getter getter, Setter setter) {
        using Answer = std::remove_cvref_t<std::invoke_result_t<Getter, T&>>;
        using V = std::conditional_t<std::is_same_v<Answer, std::string_view>, std::string, Answer>;
        Field& field = AddField(name, TypeOf<V>(), 0);
        field.getter = ErasedFunction(getter);
        field.setter = ErasedFunction(setter);
        field.get = [](const Field& self, void* owner, void* value) {
            *static_cast<V*>(value) = std::invoke(self.getter.As<Getter>(), *static_cast<T*>(owner));
        };
        field.set = [](const Field& self, void* owner, const void* value) {
            std::invoke(self.setter.As<Setter>(), *static_cast<T*>(owner), *static_cast<const V*>(value));
        };
        return field;
    }

    // Describes a function, so that templates and data can call it by its name. Parameters have types that fields can have, by value or by
    // constant reference.
    template <class Result, class Owner, class... Parameters>
    void Operation(const char* name, Result (Owner::*function)(Parameters...)) {
        AddCall<Parameters...>(Use::ByName, name, function);
    }
    template <class Result, class Owner, class... Parameters>
    void Operation(const char* name, Result (Owner::*function)(Parameters...) const) {
        AddCall<Parameters...>(Use::ByName, name, function);
    }

    // Set a member function that is called after an object was read, or before it is written. When an object is copied, the original counts
    // as written and the copy as read.
    template <class Function>
    void AfterReading(Function function) {
        AddCall<>(Use::AfterReading, "", function);
    }
    template <class Function>
    void BeforeWriting(Function function) {
        AddCall<>(Use::BeforeWriting, "", function);
    }

    template <class B>
    void Base() {
        AddBase(ClassOf<B>(), OffsetOf<char>(std::bit_cast<char B::*>(std::ptrdiff_t{0})));
    }

private:
    // With g++ and clang, a pointer to a data member is its offset. Members of virtual bases have no offset and don't compile.
    template <class V>
    static std::ptrdiff_t OffsetOf(V T::*member) {
        return std::bit_cast<std::ptrdiff_t>(member);
    }

    template <class P>
    using Argument = std::conditional_t<std::is_same_v<P, std::string_view>, std::string, std::remove_cvref_t<P>>;

    template <class... Parameters, class Function>
    void AddCall(Use use, const char* name, Function function) {
        const Caller call = [](const NamedOperation& self, void* owner, const void* const* arguments) {
            Invoke<Parameters...>(*static_cast<T*>(owner), self.function.As<Function>(), arguments,
                                  std::index_sequence_for<Parameters...>());
        };
        AddOperation(use, name, call, ErasedFunction(function)).parameters = {&TypeOf<Argument<Parameters>>()...};
    }

    template <class... Parameters, class Function, std::size_t... index>
    static void Invoke(T& object, Function function, [[maybe_unused]] const void* const* arguments, std::index_sequence<index...>) {
        (void)(object.*function)(*static_cast<const Argument<Parameters>*>(arguments[index])...);
    }
};

// Calls the function Describe of a class, which may be its own or that of a base class.
template <class T, class Author>
void RunDescription(ClassType& type, void (*describe)(Fields<Author>&)) {
    Fields<T> fields(type);
    if constexpr (std::is_same_v<T, Author>) {
        describe(fields);
    } else {
        fields.template Base<Author>();
    }
}

template <class T>
const ClassType& ClassOf() {
    constexpr ClassType::Describer describer = [](ClassType& type) {
        if constexpr (requires { T::Describe; }) RunDescription<T>(type, &T::Describe);
    };
    if constexpr (std::is_polymorphic_v<T>) {
        static ClassType type(
            BasicType<T>(TypeKind::Class), describer,
            [](const void* part) -> const std::type_info& { return typeid(*static_cast<const T*>(part)); },
            [](const void* part) { return dynamic_cast<const void*>(static_cast<const T*>(part)); });
        return type;
    } else {
        static ClassType type(BasicType<T>(TypeKind::Class), describer, nullptr, nullptr);
        return type;
    }
}

// A view of any value. An object that is passed as its base is viewed as its actual class, if that is registered.
template <class T>
ValueView ViewOf(const T& value) {
    const FieldType& type = TypeOf<T>();
    if (type.kind == TypeKind::Class) return type.As<ClassType>().ViewOfWhole(&value);
    return {type, &value};
}

template <class T>
bool RegisterClass() {
    ClassType::ComponentMaker maker = nullptr;
    if constexpr (std::is_base_of_v<Component, T> && !std::is_abstract_v<T>) {
        maker = []() -> std::unique_ptr<Component> { return MakeComponent<T>(); };
    }
    return ClassType::Register(ClassOf<T>(), maker);
}

}  // namespace tallivar

#define REGISTER_JOIN_(a, b) a##b
#define REGISTER_NAME_(number) REGISTER_JOIN_(registeredClass, number)
#define REGISTER(...) [[maybe_unused]] static const bool REGISTER_NAME_(__COUNTER__) = ::tallivar::RegisterClass<__VA_ARGS__>()
