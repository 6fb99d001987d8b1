#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Colour.h"
#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/text/Fonts.h"

namespace tallivar {

class Json;

// How a control feels just now. The last that applies counts.
enum class ControlState { Normal, Selected, Hover, Pressed, Locked };

template <>
inline constexpr EnumName EnumNames<ControlState>[] = {{ControlState::Normal, "normal"},
                                                       {ControlState::Selected, "selected"},
                                                       {ControlState::Hover, "hover"},
                                                       {ControlState::Pressed, "pressed"},
                                                       {ControlState::Locked, "locked"}};
template <>
inline constexpr EnumName EnumNames<Typeface>[] = {{Typeface::Title, "title"}, {Typeface::Body, "body"}};

// A colour inside the skin's own file, where names can only be looked up once all of it is read.
struct SkinColour {
    std::string text;
    Colour value;

    void ReadJson(const Json& json);
    Json WriteJson() const;
};

struct TextStyle {
    Typeface face = Typeface::Body;
    float size = 30;
    SkinColour colour;
    bool bold = false;
    float outline = 0;

    static void Describe(Fields<TextStyle>& f);
};

// What a control shows in one state. What it doesn't say comes from the normal state, and what that doesn't say is left alone.
struct StateLook {
    std::optional<SkinColour> colour, text;
    std::string drawing;
    Vec2 shift{0};
    std::string clip;  // played by the ClipPlayer beside the control

    static void Describe(Fields<StateLook>& f);
};
using Look = std::map<ControlState, StateLook>;

// The names that templates and markup use for colours, letters and the looks of controls: content/settings/Skin.json.
class Skin {
public:
    // Empty if the file is missing.
    static const Skin& Get();

    std::optional<Colour> FindColour(std::string_view name) const;
    // These throw JsonError for a name that doesn't exist, so that the content check tells where it stands.
    Colour ColourNamed(std::string_view name) const;
    const TextStyle& StyleNamed(std::string_view name) const;
    const Look& LookNamed(std::string_view name) const;

    static void Describe(Fields<Skin>& f);

private:
    void Complete();

    std::map<std::string, Colour, std::less<>> colours_;
    std::map<std::string, TextStyle, std::less<>> styles_;
    std::map<std::string, Look, std::less<>> looks_;
};

}  // namespace tallivar
