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

// The state of a control, which determines its appearance. If several apply, the last one in this list counts.
enum class ControlState { Normal, Selected, Hover, Pressed, Locked };

template <>
inline constexpr EnumName EnumNames<ControlState>[] = {{ControlState::Normal, "normal"},
                                                       {ControlState::Selected, "selected"},
                                                       {ControlState::Hover, "hover"},
                                                       {ControlState::Pressed, "pressed"},
                                                       {ControlState::Locked, "locked"}};
template <>
inline constexpr EnumName EnumNames<Typeface>[] = {{Typeface::Title, "title"}, {Typeface::Body, "body"}};

// A colour in the skin's file: a value, or the name of another colour. Names are resolved after the whole file has been read.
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

// A control's appearance in one state. Values that are missing are taken from the normal state. If they are missing there too, the control
// keeps those that it has.
struct StateLook {
    std::optional<SkinColour> colour, text;
    std::string drawing;
    Vec2 shift{0};
    std::string clip;  // the clip that the ClipPlayer on the control's object plays when the state begins

    static void Describe(Fields<StateLook>& f);
};
using Look = std::map<ControlState, StateLook>;

// The names of colours, text styles and control appearances for templates and markup: content/settings/Skin.json.
class Skin {
public:
    // The skin of the game. It is empty if the file is missing.
    static const Skin& Get();

    std::optional<Colour> FindColour(std::string_view name) const;
    // Find a colour, text style or control appearance by its name. They throw JsonError for an unknown name, so that the content check
    // reports where it stands.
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
