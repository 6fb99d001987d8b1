#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/fields/Field.h"

namespace tallivar {

class Component;

// Run-time information on a class: its fields and operations, including those of its bases, in the order of description.
class ClassType : public FieldType {
public:
    using Describer = void (*)(ClassType&);
    using ComponentMaker = std::unique_ptr<Component> (*)();

    // The description is read when it is first needed, so a class may have fields of its own type.
    ClassType(const FieldType& basic, Describer describer, const std::type_info& (*classOfObject)(const void*),
              const void* (*wholeObject)(const void*));
    ClassType(const ClassType&) = delete;
    ClassType& operator=(const ClassType&) = delete;
    ~ClassType();

    // Finds a registered class. Null if there is none. All() is sorted by name.
    static const ClassType* Find(std::string_view name);
    static const ClassType* Find(const std::type_info& id);
    static std::span<const ClassType* const> All();
    static bool Register(const ClassType& type, ComponentMaker makeComponent);

    // The class's name, and tests of its kind. A class is of its own kind and of that of each public base and interface, described or not.
    const std::string& Name() const;
    const std::string& QualifiedName() const;
    bool IsKindOf(const std::type_info& base) const;
    template <class Base>
    bool IsKindOf() const {
        return IsKindOf(typeid(Base));
    }
    // Converts an object's address to that of its base class "base". Null if it doesn't derive from that class.
    void* Upcast(void* object, const std::type_info& base) const;
    // The complete object that this part of a base class belongs to, as its actual class, or as this class if that isn't registered.
    ValueView ViewOfWhole(const void* part) const;
    const std::type_info& ClassOfWhole(const void* part) const { return classOfObject_ ? classOfObject_(part) : *id; }

    // The fields and operations of the class and its bases. If several have the same name, a search finds the one of the class itself.
    std::span<const Field> AllFields() const;
    const Field* FindField(std::string_view name) const;
    const NamedOperation* FindOperation(std::string_view name) const;
    void RunAfterReading(void* object) const;
    void RunBeforeWriting(void* object) const;

    // Creates an object and returns it as a pointer to "base", through which the caller must delete it. Null if the class doesn't derive
    // from "base", is abstract, has no default constructor or is a component.
    void* New(const std::type_info& base) const;
    template <class Base>
    std::unique_ptr<Base> Make() const {
        return std::unique_ptr<Base>(static_cast<Base*>(New(typeid(Base))));
    }
    ComponentMaker GetComponentMaker() const { return makeComponent_; }

private:
    friend class FieldList;

    const ClassType& Described() const;

    mutable Describer describer_;
    mutable ComponentMaker makeComponent_ = nullptr;
    const std::type_info& (*classOfObject_)(const void*);  // null, like the next one, for a class without virtual functions
    const void* (*wholeObject_)(const void*);
    std::vector<Field> fields_;
    std::vector<NamedOperation> operations_, afterReading_, beforeWriting_;
};

// Creates an object of the registered class with this name. Null if there is none, or if it doesn't derive from Base.
template <class Base>
std::unique_ptr<Base> MakeByName(std::string_view name) {
    const ClassType* type = ClassType::Find(name);
    return type ? type->Make<Base>() : nullptr;
}

// True if the classes are the same or the first derives from the second. Works without registration.
bool IsKindOf(const std::type_info& derived, const std::type_info& base);

}  // namespace tallivar
