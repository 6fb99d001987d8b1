/*
 * Works from the inside out: the children of a value are repaired first, then the value is read on
 * trial into a temporary one, and the result tells the level above whether to drop or empty it.
 * JSON that doesn't have the shape of its type is just tested.
 */
#include "game/state/saving/Salvage.h"

#include "engine/core/fields/JsonFields.h"

namespace tallivar {
namespace {

bool CanRead(const FieldType& type, FunctionRef<void(ValueView)> read) {
    const TemporaryValue value(type);
    try {
        read(value.View());
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

bool CanBeEmpty(const FieldType& type) {
    return type.kind == TypeKind::List || type.kind == TypeKind::Map || type.kind == TypeKind::Optional;
}

// A misfitting number stays as it is, so the class fails and a list or map around it drops the
// whole item. A key that the class doesn't know is left alone.
void CleanMembers(const ClassType& type, std::vector<JsonMember>& members) {
    for (JsonMember& member : members) {
        const Field* field = type.FindField(member.key);
        if (field && !DropMisfits(*field->type, member.value) && CanBeEmpty(*field->type)) member.value = Json();
    }
}

// For a list of integers, [1, "x", 3] becomes [1, 3].
void CleanList(const FieldType& item, std::vector<Json>& items) {
    std::vector<Json> fitting;
    for (Json& json : items) {
        if (DropMisfits(item, json)) fitting.push_back(std::move(json));
    }
    items = std::move(fitting);
}

void CleanMap(const MapType& type, std::vector<JsonMember>& members) {
    std::vector<JsonMember> fitting;
    for (JsonMember& member : members) {
        const bool isKey = CanRead(*type.key, [&](ValueView key) { ReadText(key, member.key); });
        if (isKey && DropMisfits(*type.item, member.value)) fitting.push_back(std::move(member));
    }
    members = std::move(fitting);
}

}  // namespace

bool DropMisfits(const FieldType& type, Json& json) {
    if (type.kind == TypeKind::Class && json.IsRecord()) CleanMembers(type.As<ClassType>(), json.Members());
    if (type.kind == TypeKind::List && json.IsList()) CleanList(*type.As<ListType>().item, json.Items());
    if (type.kind == TypeKind::Map && json.IsRecord()) CleanMap(type.As<MapType>(), json.Members());
    // The result is ignored, because the trial read below judges the optional with its repaired
    // content.
    if (type.kind == TypeKind::Optional && !json.IsNull()) DropMisfits(*type.As<OptionalType>().item, json);
    return CanRead(type, [&](ValueView value) { ReadJson(value, json, {.ignoreUnknown = true}); });
}

}  // namespace tallivar
