/*
 * Translates between layer names and the bits of a LayerMask, using the table in PhysicsSettings.
 * Each lookup goes through PhysicsSettings::Get, so the first one may read the settings file.
 * Masks are read and written as names where possible, so files don't depend on layer numbers.
 */
#include "engine/assets/Layers.h"

#include "engine/assets/Setting.h"
#include "engine/core/Log.h"

namespace tallivar {

REGISTER(PhysicsSettings);

void PhysicsSettings::Describe(Fields<PhysicsSettings>& f) {
    f("gravity", &PhysicsSettings::gravity);
    f("layers", &PhysicsSettings::layers);
}

void PhysicsSettings::Layer::Describe(Fields<Layer>& f) {
    f("number", &Layer::number);
    f("name", &Layer::name);
    f("meets", &Layer::meets);
}

const PhysicsSettings& PhysicsSettings::Get() { return Setting<PhysicsSettings>(); }

// Meeting is mutual, though one side is enough in the file. If only layer A lists B, a query for A
// gets B from the first test, and a query for B gets A from the second. The layer must be from 0
// to 31, because Has shifts by it.
LayerMask PhysicsSettings::WhomMeets(int layer) const {
    LayerMask met;
    for (const Layer& one : layers) {
        const LayerMask itself = LayerMask::Named({one.name});
        for (const std::string& name : one.meets) {
            const LayerMask other = LayerMask::Named({name});
            if (itself.Has(layer)) met = met | other;
            if (other.Has(layer)) met = met | itself;
        }
    }
    return met;
}

std::optional<int> LayerNamed(std::string_view name) {
    for (const PhysicsSettings::Layer& layer : PhysicsSettings::Get().layers) {
        // Numbers outside 0 to 31 are passed over, because Of shifts a 32-bit value by the result.
        if (layer.name == name && layer.number >= 0 && layer.number < layerCount) return layer.number;
    }
    return std::nullopt;
}

std::string_view LayerName(int number) {
    for (const PhysicsSettings::Layer& layer : PhysicsSettings::Get().layers) {
        if (layer.number == number) return layer.name;
    }
    return {};
}

LayerMask LayerMask::Named(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    for (const std::string_view name : names) {
        if (const std::optional<int> layer = LayerNamed(name)) {
            mask = mask | Of(*layer);
        } else {
            Log::ErrorOnce("settings/PhysicsSettings.json: there is no layer \"{0}\"", name);
        }
    }
    return mask;
}

void LayerMask::ReadJson(const Json& json) {
    if (json.IsNumber() || json == Json("all")) {
        bits = json.IsNumber() ? static_cast<std::uint32_t>(json.Whole()) : All().bits;
        return;
    }
    // Cleared first, because the loop only adds bits: the list replaces the earlier mask instead
    // of extending it.
    bits = 0;
    for (const Json& name : json.Items()) {
        const std::optional<int> layer = LayerNamed(name.Text());
        if (!layer) name.Expected("the name of a layer");
        bits |= Of(*layer).bits;
    }
}

Json LayerMask::WriteJson() const {
    if (*this == All()) return "all";
    Json names = Json::List();
    for (int layer = 0; layer < layerCount; ++layer) {
        if (!Has(layer)) continue;
        // A list of names would lose a layer that has none, so the whole mask is written as a
        // number. With bits 0 and 2 set and layer 2 unnamed, that is 5.
        if (LayerName(layer).empty()) return bits;
        names.Add(LayerName(layer));
    }
    return names;
}

}  // namespace tallivar
