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

// The run-time table of one class: its fields and operations, those of its bases included, in the order of description.
class ClassType : public FieldType {
public:
    using Describer = void (*)(ClassType&);
    using ComponentMaker = std::unique_ptr<Component> (*)();

    // The description is read at first need, so a class may have fields of its own kind.
    ClassType(const FieldType& basic, Describer describer, const std::type_info& (*classOfObject)(const void*),
              const void* (*wholeObject)(const void*));
    ClassType(const ClassType&) = delete;
    ClassType& operator=(const ClassType&) = delete;
    ~ClassType();

    // The registered classes. All() is sorted by name.
    static const ClassType* Find(std::string_view name);
    static const ClassType* Find(const std::type_info& id);
    static std::span<const ClassType* const> All();
    static bool Register(const ClassType& type, ComponentMaker makeComponent);

    // What it is. Every public base and interface counts, described or not, and so does the class itself.
    const std::string& Name() const;
    const std::string& QualifiedName() const;
    bool IsKindOf(const std::type_info& base) const;
    template <class Base>
    bool IsKindOf() const {
        return IsKindOf(typeid(Base));
    }
    // The part of the object that is a "base", or null.
    void* Upcast(void* object, const std::type_info& base) const;
    // The whole object of which this is a part, as its own class; if that isn't registered, as this one.
    ValueView ViewOfWhole(const void* part) const;
    const std::type_info& ClassOfWhole(const void* part) const { return classOfObject_ ? classOfObject_(part) : *id; }

    // What it offers. A name is sought in the class, then in its bases.
    std::span<const Field> AllFields() const;
    const Field* FindField(std::string_view name) const;
    const NamedOperation* FindOperation(std::string_view name) const;
    void RunAfterReading(void* object) const;
    void RunBeforeWriting(void* object) const;

    // Making one. Null if it is no "base", is abstract or has no default constructor. Components have a maker of their own.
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
    const std::type_info& (*classOfObject_)(const void*);  // both null for a class without virtual functions
    const void* (*wholeObject_)(const void*);
    std::vector<Field> fields_;
    std::vector<NamedOperation> operations_, afterReading_, beforeWriting_;
};

// A registered class by its name; null if there is none, or if it is no Base.
template <class Base>
std::unique_ptr<Base> MakeByName(std::string_view name) {
    const ClassType* type = ClassType::Find(name);
    return type ? type->Make<Base>() : nullptr;
}

// Whether the one class is the other, or derives from it. Needs no registration.
bool IsKindOf(const std::type_info& derived, const std::type_info& base);

}  // namespace tallivar
