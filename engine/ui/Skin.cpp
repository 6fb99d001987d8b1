#include "engine/ui/Skin.h"

#include "engine/assets/Setting.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

template <class Map>
const auto& Named(const Map& map, std::string_view kind, std::string_view name) {
    const auto found = map.find(name);
    if (found == map.end()) throw JsonError(Format("the skin has no {0} \"{1}\"", kind, name));
    return found->second;
}

bool FindSkinColour(std::string_view name, Colour& colour) {
    const std::optional<Colour> found = Skin::Get().FindColour(name);
    if (found) colour = *found;
    return found.has_value();
}
[[maybe_unused]] const bool namesColours = (colourFinder = FindSkinColour);

}  // namespace

const Skin& Skin::Get() { return Setting<Skin>(); }

std::optional<Colour> Skin::FindColour(std::string_view name) const {
    const auto found = colours_.find(name);
    return found == colours_.end() ? std::nullopt : std::optional(found->second);
}

Colour Skin::ColourNamed(std::string_view name) const { return Named(colours_, "colour", name); }
const TextStyle& Skin::StyleNamed(std::string_view name) const { return Named(styles_, "text style", name); }
const Look& Skin::LookNamed(std::string_view name) const { return Named(looks_, "look", name); }

// Resolves the colours' names, and completes all five states of each appearance.
void Skin::Complete() {
    const auto resolve = [this](SkinColour& colour) {
        const std::optional<Colour> spelled = Colour::Parse(colour.text);
        if (!colour.text.empty()) colour.value = spelled ? *spelled : ColourNamed(colour.text);
    };
    for (auto& [name, style] : styles_) resolve(style.colour);
    for (auto& [name, look] : looks_) {
        const StateLook normal = look[ControlState::Normal];
        for (const EnumName& state : EnumNames<ControlState>) {
            StateLook& own = look[static_cast<ControlState>(state.value)];
            if (!own.colour) own.colour = normal.colour;
            if (!own.text) own.text = normal.text;
            if (own.drawing.empty()) own.drawing = normal.drawing;
            if (own.clip.empty()) own.clip = normal.clip;
            if (own.colour) resolve(*own.colour);
            if (own.text) resolve(*own.text);
        }
    }
}

void Skin::Describe(Fields<Skin>& f) {
    f("colours", &Skin::colours_);
    f("styles", &Skin::styles_);
    f("looks", &Skin::looks_);
    f.AfterReading(&Skin::Complete);
}
REGISTER(Skin);

void SkinColour::ReadJson(const Json& json) { text = json.Text(); }
Json SkinColour::WriteJson() const { return text; }

void TextStyle::Describe(Fields<TextStyle>& f) {
    f("face", &TextStyle::face);
    f("size", &TextStyle::size);
    f("colour", &TextStyle::colour);
    f("bold", &TextStyle::bold);
    f("outline", &TextStyle::outline);
}

void StateLook::Describe(Fields<StateLook>& f) {
    f("colour", &StateLook::colour);
    f("drawing", &StateLook::drawing);
    f("text", &StateLook::text);
    f("shift", &StateLook::shift);
    f("clip", &StateLook::clip);
}

}  // namespace tallivar
