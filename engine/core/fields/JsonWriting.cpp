/*
 * Turns a described value into Json by walking its FieldType at run time. Write switches on the
 * kind of the type, and the methods for records, containers, optionals and pointers call Write
 * again for what they hold, so the Json grows from the inside out. One writer serves one WriteJson
 * call and carries the options and a stack of the objects being written, with which it notices
 * cycles. WriteText builds on WriteJson, and WriteMap uses it in turn to make its keys.
 */
#include <algorithm>

#include "engine/core/TypeName.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

class ValueWriter {
public:
    explicit ValueWriter(const JsonOptions& options) : options_(options) {}

    Json Write(ValueView value) {
        const FieldType& type = *value.type;
        switch (type.kind) {
            case TypeKind::Flag: return *static_cast<const bool*>(value.address);
            case TypeKind::Whole:
            case TypeKind::Real:
            case TypeKind::Enum: return WriteNumber(type.As<NumberType>(), value.address);
            case TypeKind::Text: return *static_cast<const std::string*>(value.address);
            case TypeKind::Vector: return WriteVector(type.As<VectorType>(), value.address);
            case TypeKind::Custom: return type.As<CustomType>().write(value.address);
            case TypeKind::Class: return WriteRecord(value, Json::Record());
            case TypeKind::List: return WriteList(value);
            case TypeKind::Map: return WriteMap(value);
            case TypeKind::Optional: return WriteOptional(value);
            case TypeKind::Pointer: return WritePointer(value);
            case TypeKind::Reference: return WriteReference(value);
            case TypeKind::Asset: return WriteAsset(*static_cast<const AnyAssetRef*>(value.address));
            // Listeners can only be written through the links in the options. Without them an
            // event becomes null.
            case TypeKind::Event: return options_.links ? options_.links->WriteListeners(value) : Json();
        }
        return {};
    }

private:
    Json WriteNumber(const NumberType& type, const void* value) const {
        if (type.kind == TypeKind::Real) {
            // Widened to double, 0.1f would become 0.10000000149, so a float reaches Json in its
            // own type.
            return type.size == sizeof(float) ? Json(*static_cast<const float*>(value)) : Json(type.GetReal(value));
        }
        const std::int64_t whole = type.GetWhole(value);
        const std::string_view name = options_.enumsAsNumbers ? "" : FindEnumName(type.names, whole);
        // A value for which no name is found is written as its number, so it isn't lost.
        return name.empty() ? Json(whole) : Json(name);
    }

    Json WriteVector(const VectorType& type, const void* value) const {
        if (type.write) return type.write(value);
        Json parts;
        // The parts lie back to back: with floats of 4 bytes, the third one is read at byte 8.
        for (int i = 0; i < type.count; ++i) parts.Add(WriteNumber(*type.part, static_cast<const std::byte*>(value) + i * type.part->size));
        return parts;
    }

    // The record may already hold "is", put there by WritePointer. The fields are appended after
    // it.
    Json WriteRecord(ValueView object, Json record) {
        const ClassType& type = object.type->As<ClassType>();
        // Must come before the fields are looked at, so that whatever it changes in the object is
        // still written.
        type.RunBeforeWriting(object.address);
        for (const Field& field : type.AllFields()) {
            field.Look(object.address, [&](ValueView value) { record.Members().push_back({std::string(field.name), Write(value)}); });
        }
        return record;
    }

    // Unordered containers are sorted, so that the same state always gives the same bytes.
    Json WriteList(ValueView list) {
        Json items = Json::List();
        ForEachItem(list, [&](ValueView item) { items.Add(Write(item)); });
        if (list.type->As<ListType>().unordered) {
            std::ranges::sort(items.Items(), [](const Json& a, const Json& b) {
                // Whole numbers are compared by value, since as text 10 would come before 9.
                return a.IsWhole() && b.IsWhole() ? a.Whole() < b.Whole() : a.Dump() < b.Dump();
            });
        }
        return items;
    }

    Json WriteMap(ValueView map) {
        const MapType& type = map.type->As<MapType>();
        Json record = Json::Record();
        type.forEach(map.address, [&](const void* key, const void* item) {
            // A key must be text: a std::string is used as it is, and the number 7 becomes "7".
            record.Members().push_back({WriteText({*type.key, key}, options_), Write({*type.item, item})});
        });
        if (type.unordered) std::ranges::sort(record.Members(), {}, &JsonMember::key);
        return record;
    }

    Json WriteOptional(ValueView optional) {
        const OptionalType& type = optional.type->As<OptionalType>();
        const void* held = type.get(optional.address);
        return held ? Write({*type.item, held}) : Json();
    }

    Json WritePointer(ValueView pointer) {
        const ValueView object = PointedAt(pointer);
        if (!object) return {};
        const std::string& className = object.type->As<ClassType>().Name();
        // If A owns B and B points back to A, A is still on the stack when it is reached again,
        // and this throws instead of recursing without end. The outermost object isn't on the
        // stack unless it was reached through a pointer, so a cycle through it is noticed one
        // round later.
        if (std::ranges::count(beingWritten_, object.address) > 0) throw JsonError(Format("a {0} leads back to itself", className));

        Json record = Json::Record();
        // Without nameClasses, the check for unregistered classes is skipped as well.
        if (options_.nameClasses) NameClass(pointer, object, record);
        beingWritten_.push_back(object.address);
        record = WriteRecord(object, std::move(record));
        beingWritten_.pop_back();
        return record;
    }

    // An object whose class isn't registered would be read back as its base, so this is an error.
    static void NameClass(ValueView pointer, ValueView object, Json& record) {
        const PointerType& type = pointer.type->As<PointerType>();
        const std::type_info& real = type.family->ClassOfWhole(type.get(pointer.address));
        if (real != *object.type->id) throw JsonError(Format("a {0} can't be written: it needs REGISTER", NameOf(real)));
        // The class is named only if it differs from the pointer's own: a std::unique_ptr<Base>
        // that holds a plain Base gets no "is".
        if (object.type != type.family) record.Set("is", NameOf(real));
    }

    Json WriteReference(ValueView reference) const {
        const ReferenceType& type = reference.type->As<ReferenceType>();
        const Object* target = type.get(reference.address);
        return target && options_.links ? options_.links->PathTo(*target, *type.target) : Json();
    }

    static Json WriteAsset(const AnyAssetRef& asset) { return asset ? Json(asset.GetAsset()->Address()) : Json(); }

    const JsonOptions& options_;
    // The objects that enclose the current value, as far as they were reached through pointers,
    // outermost first. An object leaves the stack when it is done, so two pointers that share it
    // side by side aren't a cycle: it is written twice.
    std::vector<const void*> beingWritten_;
};

}  // namespace

Json WriteJson(ValueView value, const JsonOptions& options) { return ValueWriter(options).Write(value); }

std::string WriteText(ValueView value, const JsonOptions& options) {
    const Json json = WriteJson(value, options);
    return json.IsText() ? json.Text() : json.Dump();
}

}  // namespace tallivar
