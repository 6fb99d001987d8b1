/*
 * Builds the type tables of the built-in types. MakeTable chooses the sort of table at compile
 * time, and TypeTable::Get keeps one for each type. Types with a form of their own in Json have a
 * Read and Write pair here, which the table reaches through ReadErased and WriteErased, because it
 * knows values only by address. What a Write gives must be accepted by the Read beside it, so
 * change both together.
 */
#include "engine/core/fields/TypeOf.h"

#include <cmath>
#include <limits>

#include "engine/core/Colour.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/curves/Gradient.h"
#include "engine/core/fields/JsonFields.h"

namespace tallivar {
namespace {

void Read(Json& value, const Json& json) { value = json; }
Json Write(const Json& value) { return value; }

void Read(Quat& rotation, const Json& json) { rotation = FromAngles(FromJson<Vec3>(json)); }

// Rounded to a thousandth of a degree, otherwise 90 would be written as 89.99999.
Json Write(const Quat& rotation) { return ToJson(glm::round(ToAngles(rotation) * 1000.f) / 1000.f); }

// Accepts a list of three or four numbers, text that Colour::Parse understands, or text that
// colourFinder resolves. The finder may be unset, and is asked only after parsing has failed. [1,
// 0.5, 0] gets an alpha of 1.
void Read(Colour& colour, const Json& json) {
    if (json.IsList() && (json.Size() == 3 || json.Size() == 4)) {
        colour = {json[0].Float(), json[1].Float(), json[2].Float(), json.Size() == 4 ? json[3].Float() : 1};
    } else if (const std::optional<Colour> parsed = json.IsText() ? Colour::Parse(json.Text()) : std::nullopt) {
        colour = *parsed;
    } else if (!json.IsText() || !colourFinder || !colourFinder(json.Text(), colour)) {
        json.Expected("a colour");
    }
}

Json Write(const Colour& colour) { return colour.ToText(); }

// A key is [time, value], optionally followed by the two tangents, and then by the two weights. A weight that doesn't count is null.
Curve::Key ReadCurveKey(const Json& json) {
    const std::size_t count = json.IsList() ? json.Size() : 0;
    if (count != 2 && count != 4 && count != 6) json.Expected("a key: [time, value], with two tangents and two weights if need be");
    // A short key is also asked for its missing entries, here and below. This relies on Json
    // giving null for an index past the end, which then counts as 0.
    const auto number = [&](std::size_t index) { return json[index].IsNull() ? 0 : FromJson<float>(json[index]); };

    using enum Curve::Weighted;
    // Null decides whether a weight counts, not 0: [0, 1, 0, 0, 0.3, null] gives In, while a 0 in
    // the last place would give Both.
    const bool in = !json[4].IsNull(), out = !json[5].IsNull();
    return {number(0), number(1), number(2), number(3), number(4), number(5), in && out ? Both : in ? In : out ? Out : None};
}

Json WriteCurveKey(const Curve::Key& key) {
    using enum Curve::Weighted;
    Json json = Json::List({key.time, key.value});
    // ReadCurveKey finds weights by their position, so a weighted key needs its tangents written
    // even if both are 0.
    if (key.inTangent != 0 || key.outTangent != 0 || key.weighted != None) {
        json.Add(key.inTangent);
        json.Add(key.outTangent);
    }
    if (key.weighted != None) {
        json.Add(key.weighted == Out ? Json() : key.inWeight);
        json.Add(key.weighted == In ? Json() : key.outWeight);
    }
    return json;
}

void Read(Curve& curve, const Json& json) {
    std::vector<Curve::Key> keys;
    for (const Json& key : json.Items()) keys.push_back(ReadCurveKey(key));
    // Assigned only after every key was read, so a malformed key leaves the old curve untouched.
    // The same goes for Gradient.
    curve = Curve(std::move(keys));
}

Json Write(const Curve& curve) {
    Json keys = Json::List();
    for (const Curve::Key& key : curve.Keys()) keys.Add(WriteCurveKey(key));
    return keys;
}

// For example [[0, "#ffb02e"], [1, "#ffb02e00"]]
void Read(Gradient& gradient, const Json& json) {
    std::vector<Gradient::Key> keys;
    for (const Json& key : json.Items()) {
        if (!key.IsList() || key.Size() != 2) key.Expected("a key: [time, colour]");
        keys.push_back({key[0].Float(), FromJson<Colour>(key[1])});
    }
    gradient = Gradient(std::move(keys));
}

Json Write(const Gradient& gradient) {
    Json keys = Json::List();
    for (const Gradient::Key& key : gradient.Keys()) keys.Add(Json::List({key.time, Write(key.colour)}));
    return keys;
}

// Nothing checks the cast: the address must belong to a T, which holds as long as it is used with
// the table of the same T.
template <class T>
void ReadErased(void* value, const Json& json) {
    Read(*static_cast<T*>(value), json);
}

template <class T>
Json WriteErased(const void* value) {
    return Write(*static_cast<const T*>(value));
}

template <class T>
auto MakeTable() {
    // Flags come first because bool is also an arithmetic type, and would otherwise become a
    // Whole.
    if constexpr (std::same_as<T, bool>) {
        return AssignedType<T>(TypeKind::Flag);
    } else if constexpr (std::is_arithmetic_v<T>) {
        return NumberType{AssignedType<T>(std::is_integral_v<T> ? TypeKind::Whole : TypeKind::Real), std::is_signed_v<T>};
    } else if constexpr (std::same_as<T, std::string>) {
        return AssignedType<T>(TypeKind::Text);
    } else if constexpr (OneOf<T, Vec2, Vec3, Vec4, Vec2Int, Vec3Int>) {
        const NumberType& part = TypeOf<typename T::value_type>().template As<NumberType>();
        // The names of the parts are the first letters of "xyzw", so a Vec2 gets "xy".
        return VectorType{AssignedType<T>(TypeKind::Vector), T::length(), &part, std::string_view("xyzw", T::length())};
    } else if constexpr (std::same_as<T, Colour>) {
        // A Colour has four float parts like a vector, but brings its own functions. ValueWriter
        // prefers those, so it is written as text and not as a list.
        return VectorType{AssignedType<T>(TypeKind::Vector), 4, &TypeOf<float>().As<NumberType>(), "rgba", ReadErased<T>, WriteErased<T>};
    } else {
        return CustomType{AssignedType<T>(TypeKind::Custom), ReadErased<T>, WriteErased<T>};
    }
}

}  // namespace

template <BuiltIn T>
const FieldType& TypeTable<T>::Get() {
    // Made on first use, so one table can ask for another, as Vec3 does for float, whatever the
    // order. It keeps its full type here, and callers get back to it with As.
    static const auto type = MakeTable<T>();
    return type;
}

// The header only declares Get for these types. One that satisfies BuiltIn but has no line here
// compiles, and then fails to link.
template struct TypeTable<bool>;
template struct TypeTable<char>;
template struct TypeTable<signed char>;
template struct TypeTable<unsigned char>;
template struct TypeTable<short>;
template struct TypeTable<unsigned short>;
template struct TypeTable<int>;
template struct TypeTable<unsigned>;
template struct TypeTable<long>;
template struct TypeTable<unsigned long>;
template struct TypeTable<long long>;
template struct TypeTable<unsigned long long>;
template struct TypeTable<float>;
template struct TypeTable<double>;
template struct TypeTable<std::string>;
template struct TypeTable<Json>;
template struct TypeTable<Vec2>;
template struct TypeTable<Vec3>;
template struct TypeTable<Vec4>;
template struct TypeTable<Vec2Int>;
template struct TypeTable<Vec3Int>;
template struct TypeTable<Quat>;
template struct TypeTable<Colour>;
template struct TypeTable<Curve>;
template struct TypeTable<Gradient>;

}  // namespace tallivar
