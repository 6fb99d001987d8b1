// The 32 layers of scene objects. content/settings/PhysicsSettings.json has their names and defines which of them collide.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace tallivar {

class Json;

constexpr int layerCount = 32;

// Convert between a layer's name and its number. Unused layers have an empty name. These functions compare texts, so don't call them every
// frame.
std::optional<int> LayerNamed(std::string_view name);
std::string_view LayerName(int layer);

// A set of layers. In files it is a list of names, "all", or the bits as a number.
struct LayerMask {
    static constexpr LayerMask All() { return {~0u}; }
    static constexpr LayerMask Of(int layer) { return {1u << layer}; }
    // The set of the layers with these names. Unknown names are logged once.
    static LayerMask Named(std::initializer_list<std::string_view> names);

    constexpr bool Has(int layer) const { return bits >> layer & 1; }
    constexpr LayerMask operator|(LayerMask other) const { return {bits | other.bits}; }
    constexpr LayerMask operator&(LayerMask other) const { return {bits & other.bits}; }
    constexpr LayerMask operator~() const { return {~bits}; }
    bool operator==(const LayerMask&) const = default;

    void ReadJson(const Json& json);
    Json WriteJson() const;

    std::uint32_t bits = 0;
};

struct PhysicsSettings {
    struct Layer {
        int number = 0;
        std::string name;
        std::vector<std::string> meets;

        static void Describe(Fields<Layer>& f);
    };

    // The settings from content/settings/PhysicsSettings.json. If the file is missing, gravity is normal and no layer has a name.
    static const PhysicsSettings& Get();
    LayerMask WhomMeets(int layer) const;

    Vec3 gravity{0, -9.81f, 0};
    std::vector<Layer> layers;

    static void Describe(Fields<PhysicsSettings>& f);
};

}  // namespace tallivar
