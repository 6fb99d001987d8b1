#pragma once

#include <memory>
#include <unordered_map>

#include "engine/core/fields/Fields.h"

namespace tallivar {

// Copies described fields, so that what is in play never writes into its prototype. What isn't described stays as it was in the target.
//
// None stays none. Assets and what a Ref names are shared with the original. Whatever lies behind a unique_ptr or a shared_ptr is
// copied as its own class, which must be registered, and once for each copier: what was shared is shared in the copy, circles close.
// Collections are copied item by item. Listeners stay behind.
class FieldCopier {
public:
    virtual ~FieldCopier() = default;

    // Both are of the same type.
    void Copy(ValueView from, void* to);

protected:
    // For the copy of a tree of scene objects, in which these lead to the copies.
    virtual Object* Redirect(Object* target) { return target; }
    virtual void CopyListeners(ValueView event, void* to) {}

private:
    struct SharedCopy {
        std::shared_ptr<const void> original;  // kept, so that its address isn't given to another meanwhile
        std::shared_ptr<const void> owner;
        ValueView whole;
    };

    void CopyFieldsOf(const ClassType& type, void* from, void* to);
    void CopyList(ValueView from, void* to);
    void CopyPointer(ValueView from, void* to);

    std::unordered_map<const void*, SharedCopy> shared_;
};

// Takes a value, a unique_ptr or a shared_ptr.
template <class T>
T DeepCopy(const T& original) {
    T copy{};
    FieldCopier().Copy({TypeOf<T>(), &original}, &copy);
    return copy;
}

// Into an object that exists. Of two objects of the same class all fields are copied, otherwise those of T.
template <class T>
void DeepCopyInto(const T& original, T& target) {
    const ValueView from = ViewOf(original), to = ViewOf(target);
    if (from.type == to.type) {
        FieldCopier().Copy(from, to.address);
    } else {
        FieldCopier().Copy({TypeOf<T>(), &original}, &target);
    }
}

// A new object of the class that "part" really is, as a pointer to its "family" part. Throws if that class can't be made.
void* NewOfSameClass(const ClassType& family, const void* part);

// A copy of an object that is known by its base, as the class it really is.
template <class Base>
std::unique_ptr<Base> Clone(const Base& original) {
    std::unique_ptr<Base> copy(static_cast<Base*>(NewOfSameClass(ClassOf<Base>(), &original)));
    DeepCopyInto(original, *copy);
    return copy;
}

}  // namespace tallivar
