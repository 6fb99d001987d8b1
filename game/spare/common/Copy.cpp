/*
 * Goes through the source's fields and copies each into the target's field of the same name. Where
 * that is absent or has another type, the target stays unchanged.
 */
#include "game/spare/common/Copy.h"

#include "engine/core/fields/ClassType.h"

namespace tallivar {

void CopyNamesakeFields(ValueView target, ValueView source) {
    FieldCopier copier;
    for (const Field& from : source.type->As<ClassType>().AllFields()) {
        const Field* to = target.type->As<ClassType>().FindField(from.name);
        if (!to || *to->type->id != *from.type->id) continue;
        from.Look(source.address,
                  [&](ValueView value) { to->Change(target.address, [&](ValueView place) { copier.Copy(value, place.address); }); });
    }
}

}  // namespace tallivar
