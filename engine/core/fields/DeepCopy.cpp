/*
 * Copies values by walking their type descriptions: Copy chooses the way for each kind, and the
 * helpers for classes, lists and pointers call it again for what they contain. Pointers that can
 * share their object are remembered in shared_ for the copier's lifetime, so use one copier for
 * everything whose sharing must be kept.
 */
#include "engine/core/fields/DeepCopy.h"

#include <stdexcept>

#include "engine/core/TypeName.h"

namespace tallivar {

void* NewOfSameClass(const ClassType& family, const void* part) {
    const ClassType& type = family.ViewOfWhole(part).type->As<ClassType>();
    const std::type_info& real = family.ClassOfWhole(part);
    // For an unregistered class, ViewOfWhole falls back to the family. Comparing with the real
    // class notices this, so the copy fails with an error instead of losing the derived part.
    void* made = *type.id == real ? type.New(*family.id) : nullptr;
    if (!made) throw std::logic_error(NameOf(real) + " can't be copied: it needs REGISTER and a default constructor");
    return made;
}

void FieldCopier::Copy(ValueView from, void* to) {
    // Copying a value onto itself would otherwise clear a list or map before reading it.
    if (from.address == to) return;
    const FieldType& type = *from.type;
    switch (type.kind) {
        case TypeKind::Class: CopyFieldsOf(type.As<ClassType>(), from.address, to); break;
        case TypeKind::List: CopyList(from, to); break;
        case TypeKind::Map: {
            const MapType& map = type.As<MapType>();
            map.clear(to);
            map.forEach(from.address, [&](const void* key, const void* item) { Copy({*map.item, item}, map.at(to, key)); });
            break;
        }
        case TypeKind::Optional: {
            const OptionalType& optional = type.As<OptionalType>();
            const void* held = optional.get(from.address);
            held ? Copy({*optional.item, held}, optional.emplace(to)) : ResetValue({type, to});
            break;
        }
        case TypeKind::Pointer: CopyPointer(from, to); break;
        case TypeKind::Reference: type.As<ReferenceType>().set(to, Redirect(type.As<ReferenceType>().get(from.address))); break;
        case TypeKind::Event: CopyListeners(from, to); break;
        default: AssignValue(type, to, from.address);
    }
}

void FieldCopier::CopyFieldsOf(const ClassType& type, void* from, void* to) {
    // This runs on the original and may change it, which is why "from" isn't const.
    type.RunBeforeWriting(from);
    for (const Field& field : type.AllFields()) {
        if (field.IsProperty()) {
            // The copy goes into a temporary that holds the target's present value, and the setter
            // then stores it. Parts that aren't described thus keep the target's values.
            field.Look(from, [&](ValueView original) { field.Change(to, [&](ValueView copy) { Copy(original, copy.address); }); });
        } else {
            Copy(field.In(from), field.In(to).address);
        }
    }
    // This must come last, when all the fields have their new values.
    type.RunAfterReading(to);
}

void FieldCopier::CopyList(ValueView from, void* to) {
    const ListType& type = from.type->As<ListType>();
    if (type.fixedCount > 0) {
        // The items of a fixed list already exist, so each is overwritten in place. With items of
        // 4 bytes, they are at offsets 0, 4, 8 and so on.
        auto* place = static_cast<std::byte*>(to);
        return ForEachItem(from, [&](ValueView item) {
            Copy(item, place);
            place += type.item->size;
        });
    }
    type.clear(to);
    ForEachItem(from, [&](ValueView item) { type.add(to, [&](void* copy) { Copy(item, copy); }); });
}

void FieldCopier::CopyPointer(ValueView from, void* to) {
    const PointerType& type = from.type->As<PointerType>();
    const ValueView original = PointedAt(from);
    if (!original) return ResetValue({type, to});

    // A pointer type without "share" can't join another owner, so it gets a new object even if the
    // original was copied before.
    if (const auto known = shared_.find(original.address); type.share && known != shared_.end()) {
        const SharedCopy& copy = known->second;
        // Pointers to one object may have different base classes, so the address is converted to
        // this pointer's family.
        if (void* part = copy.whole.type->As<ClassType>().Upcast(copy.whole.address, *type.family->id)) {
            return type.share(to, copy.owner, part);
        }
    }
    type.own(to, NewOfSameClass(*type.family, type.get(from.address)));
    const ValueView copy = PointedAt({type, to});
    // This must be recorded before the fields are copied: a cycle that leads back here then finds
    // the copy instead of making further ones without end.
    if (type.share) shared_[original.address] = {type.owner(from.address), type.owner(to), copy};
    Copy(original, copy.address);
}

}  // namespace tallivar
