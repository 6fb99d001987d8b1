#pragma once

#include <memory>
#include <unordered_map>

#include "engine/core/fields/Fields.h"

namespace tallivar {

// Copies described fields, so that an object in the game never changes its prototype. Fields that aren't described keep the target's
// values.
//
// Null stays null. Assets and the targets of a Ref are shared with the original. An object behind a unique_ptr or shared_ptr is
// copied as its actual class, which must be registered. It is copied once for each copier, so shared objects and cycles are kept.
// Collections are copied item by item. Listeners aren't copied.
class FieldCopier {
public:
    virtual ~FieldCopier() = default;

    // Copies a value onto another one of the same type.
    void Copy(ValueView from, void* to);

protected:
    // Override this to redirect references, as when copying a tree of scene objects.
    virtual Object* Redirect(Object* target) { return target; }
    virtual void CopyListeners(ValueView event, void* to) {}

private:
    struct SharedCopy {
        std::shared_ptr<const void> original;  // kept, so that its address isn't reused meanwhile
        std::shared_ptr<const void> owner;
        ValueView whole;
    };

    void CopyFieldsOf(const ClassType& type, void* from, void* to);
    void CopyList(ValueView from, void* to);
    void CopyPointer(ValueView from, void* to);

    std::unordered_map<const void*, SharedCopy> shared_;
};

// Copies a value, a unique_ptr or a shared_ptr.
template <class T>
T DeepCopy(const T& original) {
    T copy{};
    FieldCopier().Copy({TypeOf<T>(), &original}, &copy);
    return copy;
}

// Copies into an existing object. If both are of the same class, all fields are copied, otherwise those of T.
template <class T>
void DeepCopyInto(const T& original, T& target) {
    const ValueView from = ViewOf(original), to = ViewOf(target);
    if (from.type == to.type) {
        FieldCopier().Copy(from, to.address);
    } else {
        FieldCopier().Copy({TypeOf<T>(), &original}, &target);
    }
}

// Creates an object of the actual class of "part", and returns a pointer to its part of class "family". Throws if the class can't be
// constructed.
void* NewOfSameClass(const ClassType& family, const void* part);

// Copies an object as its actual class.
template <class Base>
std::unique_ptr<Base> Clone(const Base& original) {
    std::unique_ptr<Base> copy(static_cast<Base*>(NewOfSameClass(ClassOf<Base>(), &original)));
    DeepCopyInto(original, *copy);
    return copy;
}

}  // namespace tallivar
