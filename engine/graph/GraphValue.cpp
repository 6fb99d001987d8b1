/*
 * Implements a value whose type is known only at run time, held in a variant. Texts and lists sit
 * behind shared pointers, so copies share them; Rewrite therefore checks for other holders before
 * it changes a list. Reading and writing JSON recurse through nested lists, and ToText falls back
 * on the JSON form for types without a text of their own.
 */
#include "engine/graph/GraphValue.h"

#include <algorithm>

#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

GraphValue ReadList(const Json& json) {
    // [1, 2] becomes a Vec2, while [[1, 2], [3, 4]] becomes a list of two Vec2. An empty list
    // passes this test too, but matches no size and stays a list, as do five numbers.
    if (std::ranges::all_of(json.Items(), &Json::IsNumber)) {
        if (json.Size() == 2) return FromJson<Vec2>(json);
        if (json.Size() == 3) return FromJson<Vec3>(json);
        if (json.Size() == 4) return FromJson<Vec4>(json);
    }
    GraphValue::List items;
    for (const Json& item : json.Items()) items.emplace_back().ReadJson(item);
    return items;
}

}  // namespace

GraphValue::GraphValue(Object* object) {
    // A null pointer leaves the value empty instead of storing a null Ref.
    if (object) value_ = Ref(object);
}

bool GraphValue::IsNone() const {
    return std::holds_alternative<std::monostate>(value_) || (std::holds_alternative<Ref<Object>>(value_) && !HeldObject());
}

const std::string* GraphValue::AsText() const {
    const SharedText* text = std::get_if<SharedText>(&value_);
    return text ? text->get() : nullptr;
}

Object* GraphValue::HeldObject() const {
    const auto* object = std::get_if<Ref<Object>>(&value_);
    return object ? object->Get() : nullptr;
}

// The span points into the shared list and holds no share of it, so it must not be used after the
// list is gone or resized.
std::span<const GraphValue> GraphValue::Items() const {
    const SharedList* list = std::get_if<SharedList>(&value_);
    return list ? std::span(**list) : std::span<GraphValue>();
}

const GraphValue& GraphValue::operator[](std::size_t index) const {
    static const GraphValue none;
    return index < Items().size() ? Items()[index] : none;
}

std::span<GraphValue> GraphValue::Rewrite(std::size_t size) {
    // A shared list is replaced, not copied, so that the other holders keep their items. A reused
    // one keeps its old items up to the new size, so the caller must assign each of them.
    if (!IsList() || std::get<SharedList>(value_).use_count() > 1) value_ = std::make_shared<List>();
    List& items = *std::get<SharedList>(value_);
    items.resize(size);
    return items;
}

bool GraphValue::operator==(const GraphValue& other) const {
    // Texts and lists are compared by content, because the variant's own comparison would only
    // compare their pointers. Values of different types are unequal, even 1 and 1.0.
    if (AsText() && other.AsText()) return *AsText() == *other.AsText();
    if (IsList() && other.IsList()) return std::ranges::equal(Items(), other.Items());
    return value_ == other.value_;
}

std::string GraphValue::ToText() const {
    if (const std::string* text = AsText()) return *text;
    if (const auto* object = AsObject<SceneObject>()) return object->Name();
    if (const auto* component = AsObject<Component>()) return component->ObjectName();
    if (const auto flag = As<bool>()) return Format("{0}", *flag);
    // As asks for the exact type, so an int isn't caught here but is written by WriteJson below,
    // as is an enum member, which appears as its number.
    if (const auto number = As<float>()) return Format("{0}", *number);
    return IsNone() ? "" : WriteJson().Dump();
}

void GraphValue::ReadJson(const Json& json) {
    switch (json.GetKind()) {
        case Json::Kind::Null: *this = {}; break;
        case Json::Kind::Flag: *this = json.Flag(); break;
        case Json::Kind::Whole: *this = json.Int(); break;
        case Json::Kind::Real: *this = json.Float(); break;
        case Json::Kind::Text: *this = json.Text(); break;
        case Json::Kind::List: *this = ReadList(json); break;
        case Json::Kind::Record: json.Expected("a value");
    }
}

Json GraphValue::WriteJson() const {
    if (const auto flag = As<bool>()) return *flag;
    if (const auto whole = As<int>()) return *whole;
    if (const auto number = As<float>()) return *number;
    if (const auto vector = As<Vec2>()) return ToJson(*vector);
    if (const auto vector = As<Vec3>()) return ToJson(*vector);
    if (const auto vector = As<Vec4>()) return ToJson(*vector);
    // The enum's type isn't written, so the member reads back as an int.
    if (const Member* member = AsMember()) return member->value;
    if (const std::string* text = AsText()) return *text;
    // Objects end up here as well and are written like an empty value, because Items is empty for
    // everything but a list.
    Json json = IsList() ? Json::List() : Json();
    for (const GraphValue& item : Items()) json.Add(item.WriteJson());
    return json;
}

}  // namespace tallivar
