/*
 * Carries the settings into the sources and describes finished drawings for the engine.
 * ApplySettings first appends the sources that rules with "from" ask for and then runs the rules
 * over the whole list, so that the added ones get their own sheet, scale and colours. SpriteText
 * relies on that scale and on the page position stored in each part, so it comes after the
 * settings and the packing.
 */
#include "tools/bake/Texts.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace tallivar::bake {
namespace {

void Apply(const nlohmann::json& settings, Source& source) {
    const std::string folder = Path(source.address).parent_path();
    source.sheet = folder.empty() ? source.address : folder;
    // Keys come sorted, so a folder stands before what lies in it.
    for (const auto& [key, rule] : settings.items()) {
        // The added slashes let "ui/map" match itself and "ui/map/pin", but not "ui/mapper".
        if (!(source.address + '/').starts_with(key + '/')) continue;
        // A field that the rule lacks keeps the value from a shorter key, or the default.
        source.sheet = rule.value("sheet", source.sheet);
        source.scale = rule.value("scale", source.scale);
        source.repeats = rule.value("repeats", source.repeats);
        source.gain = rule.value("gain", source.gain);
        source.lift = rule.value("lift", source.lift);
    }
    // Comes after the rules, so a repeating drawing stays alone even if a rule names a sheet.
    if (source.repeats) source.sheet = source.address;
    std::ranges::replace(source.sheet, '/', '-');
}

void AddSecondBakings(const nlohmann::json& settings, std::vector<Source>& sources) {
    for (const auto& [address, rule] : settings.items()) {
        if (!rule.contains("from")) continue;
        const std::string from = rule["from"];
        // Also finds sources added by earlier keys, so a rule can build on one whose address sorts
        // before its own.
        const auto original = std::ranges::find(sources, from, &Source::address);
        if (original == sources.end()) throw std::runtime_error(address + ": there is no drawing \"" + from + "\" to make it from");
        sources.push_back({original->file, address, original->text});
    }
}

// The mark named after the file, else the drawing's origin.
Area PivotOf(const Source& source, const Drawing& drawing) {
    const auto mark = std::ranges::find(drawing.marks, source.file.stem().string() + ".pivot", &Mark::name);
    return mark == drawing.marks.end() ? Area() : mark->area;
}

}  // namespace

void ApplySettings(const Path& settingsFile, std::vector<Source>& sources) {
    try {
        const nlohmann::json settings = nlohmann::json::parse(ReadFile(settingsFile), nullptr, true, true);
        AddSecondBakings(settings, sources);
        for (Source& source : sources) Apply(settings, source);
    } catch (const nlohmann::json::exception& error) {
        throw std::runtime_error(settingsFile.string() + ": " + error.what());
    }
}

std::string SpriteText(const Source& source, const Drawing& drawing) {
    const Area pivot = PivotOf(source, drawing);
    const auto box = [&](const Area& area) -> nlohmann::json {
        // SVG's y points down, so the bottom edge becomes the minimum: with the pivot at 100, an
        // area from 20 to 90 becomes 10 to 80.
        return {{"min", {area.left - pivot.left, pivot.top - area.bottom}}, {"max", {area.right - pivot.left, pivot.top - area.top}}};
    };

    nlohmann::json sprite = {
        {"folder", Path(source.address).parent_path().filename().string()}, {"frame", box(drawing.frame)}, {"repeats", source.repeats}};
    // push_back creates the array, so a drawing without marks has no "marks" key.
    for (const Mark& mark : drawing.marks) sprite["marks"].push_back({{"name", mark.name}, {"box", box(mark.area)}});

    // A part is shown together with its clear margin, which gives it smooth edges when it turns.
    const int margin = source.repeats ? 0 : partMargin;
    for (const Part& part : drawing.parts) {
        // Parts are measured in baked pixels. With a margin of 2 and a scale of 2, a part at 20
        // that is 10 wide covers pixels 18 to 32, which are units 9 to 16.
        const int left = part.left - margin, top = part.top - margin, width = part.width + 2 * margin, height = part.height + 2 * margin;
        const Area area{left / source.scale, top / source.scale, (left + width) / source.scale, (top + height) / source.scale};
        sprite["parts"].push_back({{"name", part.name},
                                   {"hidden", part.hidden},
                                   {"box", box(area)},
                                   {"page", part.page},
                                   {"pixel", {part.pageX - margin, part.pageY - margin}},
                                   {"pixels", {width, height}}});
    }
    return sprite.dump() + '\n';
}

}  // namespace tallivar::bake
