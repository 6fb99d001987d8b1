#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/NameHash.h"
#include "engine/core/fields/Asset.h"

namespace tallivar {

class Sprite;

// What a shader calls one of its values. Keep it in a constant, and no text is looked at while the game runs.
struct ValueName {
    constexpr ValueName(std::string_view name) : hash(NameHash(name)) {}
    constexpr ValueName(const char* name) : hash(NameHash(name)) {}
    constexpr bool operator==(const ValueName&) const = default;

    std::uint32_t hash;
};

// The values that the engine itself knows. Those up to baseMapWindow may differ between neighbours in one draw call.
namespace values {
constexpr ValueName colour = "_Color";                   // multiplies
constexpr ValueName lightIntensity = "_LightIntensity";  // 0 black, 1 as drawn; from there to 5 it turns into a flat cut-out of _Color
constexpr ValueName baseMap = "_BaseMap";                // a sprite, shown instead of the visual's own
constexpr ValueName baseMapWindow = "_BaseMap_ST";       // size (x, y) and lower left (z, w) of what is shown, as parts of the sprite
constexpr ValueName stencilReference = "_StencilRef";
constexpr ValueName stencilComparison = "_StencilComp";
}  // namespace values

// A number, a vector or a colour. Shaders take as much of it as they declare.
struct ShaderValue {
    ShaderValue(float number = 0) : vector(number, 0, 0, 0) {}
    ShaderValue(Vec4 vector) : vector(vector) {}
    ShaderValue(Colour colour) : vector(colour.ToVec4()) {}

    float AsNumber() const { return vector.x; }
    Colour AsColour() const { return {vector.x, vector.y, vector.z, vector.w}; }

    Vec4 vector;
};

// A few values by name: those of a material, or those that a visual covers for itself.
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
