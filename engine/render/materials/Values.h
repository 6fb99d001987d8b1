#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/NameHash.h"
#include "engine/core/fields/Asset.h"

namespace tallivar {

class Sprite;

// The name of a shader parameter. Store it in a constant, so that no text is compared while the game runs.
struct ValueName {
    constexpr ValueName(std::string_view name) : hash(NameHash(name)) {}
    constexpr ValueName(const char* name) : hash(NameHash(name)) {}
    constexpr bool operator==(const ValueName&) const = default;

    std::uint32_t hash;
};

// The parameters that the engine itself uses. Those up to baseMapWindow may differ within one draw call.
namespace values {
constexpr ValueName colour = "_Color";                   // the colour that the picture is multiplied by
constexpr ValueName lightIntensity = "_LightIntensity";  // 0 is black, 1 as drawn; up to 5 it becomes a flat silhouette of _Color
constexpr ValueName baseMap = "_BaseMap";                // a sprite that replaces the visual's own
constexpr ValueName baseMapWindow = "_BaseMap_ST";       // the visible part: size (x, y), lower left (z, w), in fractions
constexpr ValueName stencilReference = "_StencilRef";
constexpr ValueName stencilComparison = "_StencilComp";
}  // namespace values

// A number, a vector or a colour. Shaders use as many components as they declare.
struct ShaderValue {
    ShaderValue(float number = 0) : vector(number, 0, 0, 0) {}
    ShaderValue(Vec4 vector) : vector(vector) {}
    ShaderValue(Colour colour) : vector(colour.ToVec4()) {}

    float AsNumber() const { return vector.x; }
    Colour AsColour() const { return {vector.x, vector.y, vector.z, vector.w}; }

    Vec4 vector;
};

// A few values by name: those of a material, or those that a visual overrides.
class Values {
public:
    void Set(ValueName name, ShaderValue value);
    void SetBaseMap(AssetRef<Sprite> sprite) { baseMap_ = std::move(sprite); }
    void Clear(ValueName name);
    void ClearAll();

    bool Empty() const { return entries_.empty() && !baseMap_; }
    bool Has(ValueName name) const { return name == values::baseMap ? static_cast<bool>(baseMap_) : Find(name) != nullptr; }
    const ShaderValue* Find(ValueName name) const {
        for (const Entry& entry : entries_)
            if (entry.name == name) return &entry.value;
        return nullptr;
    }
    const AssetRef<Sprite>& BaseMap() const { return baseMap_; }

private:
    struct Entry {
        ValueName name;
        ShaderValue value;
    };

    std::vector<Entry> entries_;
    AssetRef<Sprite> baseMap_;
};

}  // namespace tallivar
