// The 32 layers of scene objects. Their names, and which layers collide, stand in content/settings/PhysicsSettings.json.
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

// These search by text: ask once, not each frame. A layer that is free has the empty name.
std::optional<int> LayerNamed(std::string_view name);
std::string_view LayerName(int layer);

// Some of the layers. In files a list of their names, "all", or the bits as a number.
struct LayerMask {
    static constexpr LayerMask All() { return {~0u}; }
    static constexpr LayerMask Of(int layer) { return {1u << layer}; }
    // An unknown name is logged once.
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

    // Without a file: plain gravity and no names.
    static const PhysicsSettings& Get();
    LayerMask WhomMeets(int layer) const;

    Vec3 gravity{0, -9.81f, 0};
    std::vector<Layer> layers;

    static void Describe(Fields<PhysicsSettings>& f);
};

}  // namespace tallivar
