/*
 * Turns JSON from a graph's file into GraphArguments, and later converts the values of their
 * variables by the same rules. Read dispatches to lists, alternatives or plain values and throws
 * when nothing fits. Plain values go through Convert, which GraphArgument::Resolve also uses
 * whenever a variable is looked up. A variable's argument points back to the slot that read it, so
 * its type is checked only on lookup, where a mismatch gives an empty value instead of an error.
 */
#include "engine/graph/Slot.h"

#include <algorithm>

#include "engine/core/NameHash.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

SceneObject* SceneObjectOf(Object& object) {
    const auto* component = dynamic_cast<Component*>(&object);
    return component ? &component->GetObject() : dynamic_cast<SceneObject*>(&object);
}

// A lone "@" names no variable and is read as plain text.
bool IsVariable(const Json& json) { return json.IsText() && json.Text().size() > 1 && json.Text().starts_with('@'); }

}  // namespace

Slot slots::AnObject() {
    return {typeid(SceneObject), [](Object& object) -> Object* { return SceneObjectOf(object); }};
}

Object* slots::FindComponent(Object& object, bool (*isWanted)(const Object&)) {
    // The object itself goes first, so a component that fits is kept even if an earlier one on its
    // scene object fits too.
    if (isWanted(object)) return &object;
    const SceneObject* holder = SceneObjectOf(object);
    if (!holder) return nullptr;
    for (const auto& component : holder->Components()) {
        if (isWanted(*component)) return component.get();
    }
    return nullptr;
}

void GraphArgument::Resolve(GraphValue& into, Lookup lookup) const {
    if (IsConstant()) {
        into = constant;
    } else if (variable != 0) {
        // A failed conversion can leave a half-written list behind, so the value is emptied.
        if (!slot->Convert(lookup(variable), into)) into = {};
    } else {
        const std::span<GraphValue> resolved = into.Rewrite(items.size());
        for (std::size_t i = 0; i < items.size(); ++i) items[i].Resolve(resolved[i], lookup);
    }
}

GraphArgument Slot::Read(const Json& json, const std::string& place) const {
    // The argument points to the whole slot, even for Either, so the alternative is chosen at each
    // lookup: with Vector3 | Number, a variable that holds 2 becomes 2.0.
    if (IsVariable(json) && kind_ != Kind::Nothing) return {.variable = NameHash(json.Text().substr(1)), .slot = this};
    if (kind_ == Kind::Either) return ReadEither(json, place);
    if (IsList() && json.IsList() && Takes(json.Size())) return ReadList(json, place);
    if (GraphArgument argument; ReadPlain(json, argument.constant)) return argument;
    throw JsonError(Format("{0}: expected {1}, found {2}", place, Wanted(), json.Brief()));
}

// With Optional(List(...)), a bad third item fails as "enter[2]: ..." and Nothing then fails as
// "enter: ...". Only the first has the place followed by "[", so it is the one thrown. Of several
// such errors, the last is kept.
GraphArgument Slot::ReadEither(const Json& json, const std::string& place) const {
    std::string faultInside;
    for (const Slot& part : parts_) {
        try {
            return part.Read(json, place);
        } catch (const JsonError& error) {
            // An error in a single item of a list is more helpful than one for the whole.
            if (std::string_view(error.what()).starts_with(place + "[")) faultInside = error.what();
        }
    }
    throw JsonError(faultInside.empty() ? Format("{0}: expected {1}, found {2}", place, Wanted(), json.Brief()) : faultInside);
}

GraphArgument Slot::ReadList(const Json& json, const std::string& place) const {
    GraphArgument list;
    for (std::size_t i = 0; i < json.Size(); ++i) list.items.push_back(SlotOfItem(i).Read(json[i], Format("{0}[{1}]", place, i)));
    // Without variables, the items are folded into one constant, which can be used without
    // resolving it. This also keeps [] a list rather than an empty value.
    if (!std::ranges::all_of(list.items, &GraphArgument::IsConstant)) return list;

    GraphValue::List constants;
    for (const GraphArgument& item : list.items) constants.push_back(item.constant);
    return {.constant = std::move(constants)};
}

bool Slot::ReadPlain(const Json& json, GraphValue& into) const {
    if (json.IsRecord() || IsList()) return false;
    GraphValue written;
    written.ReadJson(json);
    return Convert(written, into);
}

// When this returns false, the target may already have changed. Either can still pass the same
// target to its next part, since a part that fits overwrites it.
bool Slot::Convert(const GraphValue& value, GraphValue& into) const {
    const auto takeIf = [&](bool fits) {
        if (fits) into = value;
        return fits;
    };
    switch (kind_) {
        case Kind::Nothing: return takeIf(value.IsNone());
        case Kind::Anything: return takeIf(true);
        case Kind::Bool: return takeIf(value.As<bool>().has_value());
        case Kind::Int: return takeIf(value.As<int>().has_value());
        case Kind::Vector2: return takeIf(value.As<Vec2>().has_value());
        case Kind::Vector3: return takeIf(value.As<Vec3>().has_value());
        case Kind::Vector4: return takeIf(value.As<Vec4>().has_value());
        case Kind::Text: return takeIf(value.AsText() != nullptr);
        case Kind::Enum: return ConvertMember(value, into);
        case Kind::List:
        case Kind::ListOf: return ConvertList(value, into);
        case Kind::Either: return std::ranges::any_of(parts_, [&](const Slot& part) { return part.Convert(value, into); });
        case Kind::Number:
            // Whole numbers are tried first, so 1 is stored as 1.0.
            if (!value.As<int>()) return takeIf(value.As<float>().has_value());
            into = static_cast<float>(*value.As<int>());
            return true;
        case Kind::Object: into = value.AsObject() ? find_(*value.AsObject()) : nullptr; return !into.IsNone();
    }
    return false;
}

bool Slot::ConvertMember(const GraphValue& value, GraphValue& into) const {
    std::optional<std::int64_t> member;
    if (const std::string* name = value.AsText()) member = FindEnumValue(names_, *name);
    // A member of another enum is rejected, even if its number exists in this one.
    if (value.AsMember() && value.AsMember()->ofEnum == *type_) member = value.AsMember()->value;
    if (member) into = GraphValue::Member{*type_, *member};
    return member.has_value();
}

bool Slot::ConvertList(const GraphValue& value, GraphValue& into) const {
    const std::size_t size = value.Items().size();
    if (!value.IsList() || !Takes(size)) return false;
    const std::span<GraphValue> converted = into.Rewrite(size);
    for (std::size_t i = 0; i < size; ++i) {
        // A destroyed object leaves an empty item, and the rest of the list stays valid.
        if (value[i].IsNone()) {
            converted[i] = {};
        } else if (!SlotOfItem(i).Convert(value[i], converted[i])) {
            return false;
        }
    }
    return true;
}

// List(Vector3, Number, Optional(Bool)) takes 2 or 3 items: with 2, only the optional part is left
// over, but with 1 the Number would be missing. The size is compared first because subspan needs
// an offset within the parts.
bool Slot::Takes(std::size_t items) const {
    if (kind_ == Kind::ListOf) return true;
    return items <= parts_.size() && std::ranges::all_of(std::span(parts_).subspan(items), &Slot::MayBeLeftOut);
}

// True for slots that accept an empty value: Nothing, Anything, or an Either that contains one of
// them.
bool Slot::MayBeLeftOut() const {
    GraphValue none;
    return Convert({}, none);
}

// Parts describe themselves recursively: Optional(Bool) gives "true or false or nothing", and
// ListOf(Number) gives "[a number, ...]".
std::string Slot::Wanted() const {
    std::string listed;
    for (const EnumName& member : names_) listed += (listed.empty() ? "" : ", ") + std::string(member.name);
    for (const Slot& part : parts_) listed += (listed.empty() ? "" : kind_ == Kind::Either ? " or " : ", ") + part.Wanted();
    switch (kind_) {
        case Kind::Nothing: return "nothing";
        case Kind::Anything: return "a value";
        case Kind::Bool: return "true or false";
        case Kind::Int: return "a whole number";
        case Kind::Number: return "a number";
        case Kind::Vector2: return "a vector of 2";
        case Kind::Vector3: return "a vector of 3";
        case Kind::Vector4: return "a vector of 4";
        case Kind::Text: return "a text";
        case Kind::Enum: return "one of " + listed;
        case Kind::Object: return "a variable that holds a " + std::string(NameOf(*type_));
        case Kind::List: return "[" + listed + "]";
        case Kind::ListOf: return "[" + listed + ", ...]";
        case Kind::Either: return listed;
    }
    return listed;
}

}  // namespace tallivar
