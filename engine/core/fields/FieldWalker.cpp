/*
 * Walks depth first through an object's described values and calls the visitor before going into
 * each one's contents. Fields and items go straight to Visit, while the start and the targets of
 * pointers and references pass through VisitOnce, which skips empty views and objects already
 * seen.
 */
#include "engine/core/fields/FieldWalker.h"

#include "engine/core/fields/Asset.h"

namespace tallivar {
namespace {

const Object* NamedBy(ValueView value) {
    if (value.type->kind == TypeKind::Reference) return value.type->As<ReferenceType>().get(value.address);
    return static_cast<const AnyAssetRef*>(value.address)->GetAsset();
}

}  // namespace

void FieldWalker::VisitOnce(const WalkStep& step) {
    // Recorded before the visit, so that cycles end. The type is part of the key because an object
    // and its first member can share an address.
    if (step.value && visited_.emplace(step.value.address, step.value.type).second) Visit(step);
}

void FieldWalker::Visit(const WalkStep& step) {
    if (!visitor_(step)) return;
    const FieldType& type = *step.value.type;
    const void* address = step.value.address;
    // Contents keep the field and depth of their container: items of a list at depth 1 are also at
    // depth 1, and their own fields at 2.
    const auto inside = [&](ValueView value) { return WalkStep{value, step.field, step.depth}; };

    switch (type.kind) {
        case TypeKind::Class:
            for (const Field& field : type.As<ClassType>().AllFields()) {
                field.Look(address, [&](ValueView value) { Visit({value, &field, step.depth + 1}); });
            }
            break;
        case TypeKind::List: ForEachItem(step.value, [&](ValueView item) { Visit(inside(item)); }); break;
        case TypeKind::Map:
            type.As<MapType>().forEach(address, [&](const void*, const void* item) { Visit(inside({*type.As<MapType>().item, item})); });
            break;
        case TypeKind::Optional:
            if (const void* held = type.As<OptionalType>().get(address)) Visit(inside({*type.As<OptionalType>().item, held}));
            break;
        case TypeKind::Pointer: VisitOnce(inside(PointedAt(step.value))); break;
        case TypeKind::Reference:
        case TypeKind::Asset:
            if (const Object* named = NamedBy(step.value); named && reach_ == Reach::Referenced) VisitOnce(inside(ViewOf(*named)));
            break;
        default: break;
    }
}

}  // namespace tallivar
