/*
 * Fills C++ values from JSON, guided by their type descriptions. ValueReader picks a function by
 * the kind of the type, and those for classes, lists, maps, optionals and pointers call back into
 * it for their contents. It keeps the path to the current value in steps_, and Guarded catches
 * errors and adds this path to them. Errors are collected in the caller's list, or the first one
 * is kept, stops further reading and is thrown at the end. Plain text is first turned into a Json
 * by Understand and then takes the same way.
 */
#include <algorithm>
#include <cctype>
#include <limits>

#include "engine/core/TypeName.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

// Accepts the three texts that AppendReal writes for numbers JSON lacks. Any other text reaches
// Real(), which throws.
double RealOf(const Json& json) {
    if (!json.IsText()) return json.Real();
    if (json.Text() == "NaN") return std::numeric_limits<double>::quiet_NaN();
    if (json.Text() == "Infinity") return std::numeric_limits<double>::infinity();
    if (json.Text() == "-Infinity") return -std::numeric_limits<double>::infinity();
    return json.Real();
}

std::int64_t MemberOf(const NumberType& type, const Json& json) {
    // A number is taken as it is, without checking that a member has this value.
    if (json.IsNumber() || type.names.empty()) return json.Whole();
    const auto value = json.IsText() ? FindEnumValue(type.names, json.Text()) : std::nullopt;
    if (!value) json.Expected("a member of " + NameOf(*type.id));
    return *value;
}

// For an enum whose members can be combined.
std::int64_t EnumValueOf(const NumberType& type, const Json& json) {
    // With Left as 1 and Top as 4, ["Left", "Top"] gives 5. An empty list isn't read as 0, but
    // goes to MemberOf and is refused there.
    if (!json.IsList() || json.Size() == 0 || type.names.empty()) return MemberOf(type, json);
    std::int64_t joined = 0;
    for (const Json& member : json.Items()) joined |= MemberOf(type, member);
    return joined;
}

void ReadNumber(const NumberType& type, void* value, const Json& json) {
    if (type.kind == TypeKind::Real) return type.SetReal(value, RealOf(json));
    const std::int64_t whole = type.kind == TypeKind::Enum ? EnumValueOf(type, json) : json.Whole();
    // SetWhole returns false if the number doesn't fit. For an unsigned type -1 gives the first
    // message, and a number that is too large gives the second.
    if (!type.SetWhole(value, whole)) json.Expected(whole < 0 && !type.isSigned ? "a number that isn't negative" : "a smaller number");
}

void ReadVector(const VectorType& type, void* value, const Json& json) {
    if (type.read) return type.read(value, json);
    // The count must match exactly, and is checked before any part is changed.
    if (!json.IsList() || json.Size() != static_cast<std::size_t>(type.count)) json.Expected(Format("{0} numbers", type.count));
    // The parts lie directly behind each other: with parts of 4 bytes, the third is at offset 8.
    for (int i = 0; i < type.count; ++i) ReadNumber(*type.part, static_cast<std::byte*>(value) + i * type.part->size, json[i]);
}

// Null and an empty text both clear the reference. The value is assigned last, so an address that
// isn't found leaves the old asset in place.
void ReadAsset(const AssetType& type, void* value, const Json& json) {
    AnyAssetRef asset;
    if (!json.IsNull() && !json.Text().empty()) {
        if (assetFinder) asset = assetFinder(*type.target, json.Text());
        if (!asset) throw JsonError(Format("there is no {0} \"{1}\"", NameOf(*type.target), json.Text()));
    }
    *static_cast<AnyAssetRef*>(value) = asset;
}

// Reads a value with all its contents, and keeps its path for messages.
class ValueReader {
public:
    // Keeps references to both arguments, so they must outlive the reader. The root type serves to
    // begin the path in messages.
    ValueReader(const JsonOptions& options, const FieldType& root) : options_(options), root_(root) {}

    // An error ends the value in which it is found, but not those around it.
    void Read(ValueView value, const Json& json) {
        Guarded([&] { ReadByKind(value, json); });
    }

    void ReadMember(ValueView object, std::string_view name, const Json& json) {
        const ClassType& type = object.type->As<ClassType>();
        const Field* field = type.FindField(name);
        if (!field) {
            // Complains without throwing, so that the remaining members can still be read if
            // errors are collected.
            if (!options_.ignoreUnknown) Complain(Format("{0} has no field \"{1}\"", type.Name(), name));
            return;
        }
        // The step must be added before Guarded notes the depth, or an error would remove it and
        // pop_back would take away an outer one.
        steps_.push_back({field->name});
        Guarded([&] { field->Change(object.address, [&](ValueView value) { ReadByKind(value, json); }); });
        steps_.pop_back();
    }

    const std::string& FirstProblem() const { return firstProblem_; }

private:
    struct Step {
        // Refers to the name of a field or the key of a JSON member, which must stay alive as long
        // as the step.
        std::string_view name;  // empty for an item of a list
        std::size_t index = 0;
    };

    void Guarded(FunctionRef<void()> read) {
        // Once an error is due to be thrown, all further reading is skipped. The callers still
        // return normally, so their steps are removed in order.
        if (!firstProblem_.empty()) return;
        const std::size_t depth = steps_.size();
        try {
            read();
        } catch (const JsonError& error) {
            // The path is written before it is cut back, so that it names the place of the error.
            // Exceptions other than JsonError pass through.
            Complain(error.what());
            steps_.resize(depth);
        }
    }

    void Complain(std::string_view problem) {
        // For the steps wicks, 2 and length below a Lamp this builds "Lamp", "Lamp.wicks",
        // "Lamp.wicks[2]" and "Lamp.wicks[2].length". If the root isn't a class, the line starts
        // with the first step, without a point. An error at the root itself is reported without a
        // path.
        std::string line = !steps_.empty() && root_.kind == TypeKind::Class ? NameOf(*root_.id) : "";
        for (const Step& step : steps_)
            line += step.name.empty() ? Format("[{0}]", step.index) : Format(line.empty() ? "{0}" : ".{0}", step.name);
        line += Format(line.empty() ? "{0}" : ": {0}", problem);
        // With a list, firstProblem_ stays empty, and this is what lets reading go on and keeps
        // ReadJson from throwing.
        if (options_.problems) {
            options_.problems->push_back(line);
        } else if (firstProblem_.empty()) {
            firstProblem_ = line;
        }
    }

    // Read catches every JsonError, so the step is removed again even if the value is faulty.
    void ReadAt(Step step, ValueView value, const Json& json) {
        steps_.push_back(step);
        Read(value, json);
        steps_.pop_back();
    }

    void ReadByKind(ValueView value, const Json& json) {
        const FieldType& type = *value.type;
        switch (type.kind) {
            case TypeKind::Flag: *static_cast<bool*>(value.address) = json.Flag(); break;
            case TypeKind::Whole:
            case TypeKind::Real:
            case TypeKind::Enum: ReadNumber(type.As<NumberType>(), value.address, json); break;
            // Null empties a text, whereas flags and numbers refuse it.
            case TypeKind::Text: *static_cast<std::string*>(value.address) = json.IsNull() ? "" : json.Text(); break;
            case TypeKind::Vector: ReadVector(type.As<VectorType>(), value.address, json); break;
            case TypeKind::Custom: type.As<CustomType>().read(value.address, json); break;
            case TypeKind::Class: ReadRecord(value, json); break;
            case TypeKind::List: ReadList(value, json); break;
            case TypeKind::Map: ReadMap(value, json); break;
            case TypeKind::Optional: ReadOptional(value, json); break;
            case TypeKind::Pointer: ReadPointer(value, json); break;
            case TypeKind::Reference: ReadReference(value, json); break;
            case TypeKind::Asset: ReadAsset(type.As<AssetType>(), value.address, json); break;
            case TypeKind::Event: ReadEvent(value, json); break;
        }
    }

    // ReadPointer passes true for namesItsClass if the record has an "is". Otherwise "is" is
    // treated as a field like any other.
    void ReadRecord(ValueView object, const Json& json, bool namesItsClass = false) {
        if (json.IsNull()) return ResetValue(object);
        const ClassType& type = object.type->As<ClassType>();
        for (const auto& [key, value] : json.Members()) {
            if (!namesItsClass || key != "is") ReadMember(object, key, value);
        }
        if (options_.resetAbsent) {
            for (const Field& field : type.AllFields()) {
                // Goes by the names in the JSON, so a field that is present but faulty isn't
                // reset.
                if (!json.Find(field.name)) field.Change(object.address, &ResetValue);
            }
        }
        // Runs after all fields are set, so that the class sees them together. If errors are
        // collected it runs in spite of them, so it may meet fields that kept their earlier
        // values.
        if (firstProblem_.empty()) type.RunAfterReading(object.address);
    }

    void ReadList(ValueView list, const Json& json) {
        if (json.IsNull()) return ResetValue(list);
        const ListType& type = list.type->As<ListType>();
        // Throws for anything but a list, and does so before the list is cleared, so JSON of the
        // wrong kind leaves the old items alone.
        const std::vector<Json>& items = json.Items();
        if (type.fixedCount > 0) {
            // An array can't grow or shrink, so its size must match exactly.
            if (items.size() != type.fixedCount) json.Expected(Format("a list of {0}", type.fixedCount));
            std::size_t i = 0;
            return ForEachItem(list, [&](ValueView item) {
                ReadAt({{}, i}, item, items[i]);
                ++i;
            });
        }
        if (!options_.addToLists) type.clear(list.address);
        for (std::size_t i = 0; i < items.size(); ++i) {
            // ReadAt catches the item's errors, so add doesn't notice them, and the loop goes on
            // with the next item.
            type.add(list.address, [&](void* item) { ReadAt({{}, i}, {*type.item, item}, items[i]); });
        }
    }

    void ReadMap(ValueView map, const Json& json) {
        if (json.IsNull()) return ResetValue(map);
        const MapType& type = map.type->As<MapType>();
        const std::vector<JsonMember>& members = json.Members();
        if (!options_.addToLists) type.clear(map.address);
        for (const JsonMember& member : members) {
            // Each entry has its own guard, because a faulty key throws from ReadText. Only that
            // entry is then lost, and as its step isn't added yet, the message gives the path of
            // the map.
            Guarded([&] {
                const TemporaryValue key(*type.key);
                // Keys are texts in JSON, so "12" is converted to the number 12 for a map with
                // whole numbers as keys.
                ReadText(key.View(), member.key);
                ReadAt({member.key}, {*type.item, type.at(map.address, key.View().address)}, member.value);
            });
        }
    }

    void ReadOptional(ValueView optional, const Json& json) {
        if (json.IsNull()) return ResetValue(optional);
        const OptionalType& type = optional.type->As<OptionalType>();
        const void* held = type.get(optional.address);
        // A value that is already there is read in place, so fields that the JSON lacks can stay
        // as they are. The path gets no step, since the optional itself doesn't show in the JSON.
        ReadByKind({*type.item, held ? held : type.emplace(optional.address)}, json);
    }

    void ReadPointer(ValueView pointer, const Json& json) {
        if (json.IsNull()) return ResetValue(pointer);
        if (!json.IsRecord()) json.Expected("a record");
        const PointerType& type = pointer.type->As<PointerType>();
        const Json* name = json.Find("is");
        // Without "is", an object of the pointer's own class is meant.
        const ClassType* wanted = name ? ClassType::Find(name->Text()) : type.family;
        if (!wanted || !wanted->IsKindOf(*type.family->id)) name->Expected("a kind of " + type.family->Name());

        const ValueView held = PointedAt(pointer);
        // Keeps the existing object only if its class still fits. A BurnBuff behind a pointer to a
        // base class is kept if the JSON has no "is" or names BurnBuff, and replaced if it names
        // another class.
        const bool fillInPlace = options_.addToLists && held && (!name || held.type == wanted);
        if (!fillInPlace) {
            void* made = wanted->New(*type.family->id);
            // Thrown before own is called, so the pointer still has its earlier object.
            if (!made) throw JsonError(Format("\"is\" must name a kind of {0} that can be made", type.family->Name()));
            type.own(pointer.address, made);
        }
        // Looks up the object again, because held describes the one from before a replacement.
        ReadRecord(PointedAt(pointer), json, name != nullptr);
    }

    void ReadReference(ValueView reference, const Json& json) {
        if (json.IsNull()) return ResetValue(reference);
        const ReferenceType& type = reference.type->As<ReferenceType>();
        type.set(reference.address, &Links().FindObject(json.Text(), *type.target));
    }

    void ReadEvent(ValueView event, const Json& json) {
        // Null leaves the listeners as they are and needs no links, so JSON written without links,
        // where events are null, can be read back.
        if (!json.IsNull()) Links().ReadListeners(event, json);
    }

    JsonLinks& Links() const {
        // Reached when a reference or event isn't null, so other data can be read without links.
        if (!options_.links) throw JsonError("objects can be named in templates only");
        return *options_.links;
    }

    const JsonOptions& options_;
    const FieldType& root_;
    // The way from the root to the value being read, outermost step first.
    std::vector<Step> steps_;
    std::string firstProblem_;  // thrown at the end, unless errors are collected
};

// What a plain text means for a value of this type. A text that can't be interpreted stays a text, and the reader reports it.
Json Understand(const FieldType& type, std::string_view text) {
    // An optional is judged by its item: "null" clears an optional number, but stays a text for an
    // optional text.
    if (type.kind == TypeKind::Optional) return Understand(*type.As<OptionalType>().item, text);
    // Returned before any parsing, so that a text such as 12 or true doesn't turn into a number or
    // a flag.
    if (type.kind == TypeKind::Text || type.kind == TypeKind::Asset) return text;
    // Names come first. Anything else, such as 2 or ["Left", "Top"], is parsed as JSON below.
    if (type.kind == TypeKind::Enum && FindEnumValue(type.As<NumberType>().names, text)) return text;

    std::string written(text);
    if (type.kind == TypeKind::Flag) std::ranges::transform(written, written.begin(), [](unsigned char c) { return std::tolower(c); });
    // "1, 2" becomes "[1, 2]". A colour such as #ffb02e isn't valid JSON in brackets either, so it
    // is returned below as the text it was.
    if (type.kind == TypeKind::Vector && !written.starts_with('[')) written = "[" + written + "]";
    try {
        return Json::Parse(written);
    } catch (const JsonError&) {
        // Returns the text as it was given, not the changed copy, so that messages quote what was
        // typed.
        return text;
    }
}

}  // namespace

// Values read before an error keep their new contents, since nothing is undone when this throws.
void ReadJson(ValueView value, const Json& json, const JsonOptions& options) {
    ValueReader reader(options, *value.type);
    reader.Read(value, json);
    if (!reader.FirstProblem().empty()) throw JsonError(reader.FirstProblem());
}

void ReadJsonMember(ValueView object, std::string_view name, const Json& json, const JsonOptions& options) {
    ValueReader reader(options, *object.type);
    reader.ReadMember(object, name, json);
    if (!reader.FirstProblem().empty()) throw JsonError(reader.FirstProblem());
}

// Uses the default options, so the first error is thrown, and references can't be read except as
// null.
void ReadText(ValueView value, std::string_view text) { ReadJson(value, Understand(*value.type, text)); }

}  // namespace tallivar
