/*
 * Reads materials from JSON and finds the values with which a shader draws. A lookup starts with
 * the values a visual overrides, continues with the material and then follows original_ through
 * the materials it was copied from. Plain materials are created once for each shader name and then
 * shared.
 */
#include "engine/render/materials/Material.h"

#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/Json.h"
#include "engine/render/Sprite.h"

namespace tallivar {
namespace {

struct PlainMaterials {
    std::map<std::string, AssetRef<Material>, std::less<>> byShader;
};

// A text that isn't a colour ends up at the same error as any other unsuitable value. A list may
// be shorter than four: [0.5, 2] sets only x and y.
ShaderValue ReadValue(const Json& json) {
    if (json.IsNumber()) return json.Float();
    if (json.IsText()) {
        if (const std::optional<Colour> colour = Colour::Parse(json.Text())) return *colour;
    }
    if (!json.IsList() || json.Size() > 4) json.Expected("a number, a colour or up to four numbers");
    Vec4 vector;
    for (size_t i = 0; i < json.Size(); ++i) vector[static_cast<int>(i)] = json[i].Float();
    return vector;
}

// Numbers outside the enumeration are clamped, since they come from files and shader values: -1
// becomes Off and 11 becomes Always.
Stencil::Comparison ComparisonNumbered(int number) {
    return static_cast<Stencil::Comparison>(Clamp(number, 0, static_cast<int>(Stencil::Comparison::Always)));
}

Stencil ReadStencil(const Json& json) {
    Stencil stencil;
    if (const Json* reference = json.Find("reference")) stencil.reference = reference->Int();
    if (const Json* comparison = json.Find("comparison")) stencil.comparison = ComparisonNumbered(comparison->Int());
    if (const Json* writes = json.Find("writes")) stencil.writes = writes->Flag();
    return stencil;
}

template <class T>
AssetRef<T> Required(const Json& address) {
    AssetRef<T> asset = The<Assets>().TryLoad<T>(address.Text());
    if (!asset) address.Expected("the address of a " + NameOf<T>());
    return asset;
}

}  // namespace

REGISTER_ASSET(Material, .folder = "materials");

void Material::Read(const AssetFile&, std::string bytes) {
    const Json json = Json::Parse(bytes);
    // The shader must be known before the values are read, because Declares checks their names
    // against it. A misspelt name thus fails on loading instead of having no effect.
    shader = Required<Shader>(json["shader"]);
    stencil = ReadStencil(json["stencil"]);
    if (!json.Find("values")) return;

    for (const auto& [key, value] : json["values"].Members()) {
        const ValueName name = std::string_view(key);
        if (!Declares(name)) throw JsonError("the shader \"" + shader->Name() + "\" has no value \"" + key + '"');
        if (name == values::baseMap) {
            values.SetBaseMap(Required<Sprite>(value));
        } else {
            values.Set(name, ReadValue(value));
        }
    }
}

// The result is the same object for all callers, so whoever wants to change values must do so on a
// CopyOf it.
AssetRef<Material> Material::Plain(std::string_view shader) {
    auto& byShader = The<PlainMaterials>().byShader;
    if (const auto known = byShader.find(shader); known != byShader.end()) return known->second;

    const auto material = std::make_shared<Material>();
    material->SetName(std::string(shader));
    material->shader = The<Assets>().Load<Shader>(shader);
    return byShader[std::string(shader)] = material;
}

// The values are not copied but looked up in the original, so later changes to them show through.
// Shader and stencil are copied now and don't follow the original afterwards.
AssetRef<Material> Material::CopyOf(const AssetRef<Material>& original) {
    const auto copy = std::make_shared<Material>();
    copy->SetName(original->Name());
    copy->shader = original->shader;
    copy->stencil = original->stencil;
    copy->original_ = original;
    return copy;
}

// Returns null if no material in the chain sets the value; Value then takes the shader's default.
const ShaderValue* Material::Find(ValueName name, const Values* covered) const {
    const ShaderValue* value = covered ? covered->Find(name) : nullptr;
    for (const Material* material = this; material && !value; material = material->original_.Get()) value = material->values.Find(name);
    return value;
}

const Sprite* Material::BaseMap(const Values* covered) const {
    if (covered && covered->BaseMap()) return covered->BaseMap().Get();
    // A copy passes its own values as the covering ones, so its sprite wins over that of the
    // original, and so on down to the first material.
    return original_ ? original_->BaseMap(&values) : values.BaseMap().Get();
}

// Each of the two values can be replaced alone. Shader values are fractional numbers, hence the
// rounding: a comparison of 6 means NotEqual. Whether the stencil is written is always decided by
// the material.
Stencil Material::StencilUnder(const Values* covered) const {
    const ShaderValue *reference = Find(values::stencilReference, covered), *comparison = Find(values::stencilComparison, covered);
    if (!reference && !comparison) return stencil;
    return {reference ? RoundToInt(reference->AsNumber()) : stencil.reference,
            comparison ? ComparisonNumbered(RoundToInt(comparison->AsNumber())) : stencil.comparison, stencil.writes};
}

}  // namespace tallivar
