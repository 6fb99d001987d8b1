#include "game/ui/components/words/RichTagSettings.h"

#include "engine/core/Colour.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/common/text/I18n.h"
#include "game/common/text/Text.h"
#include "game/config/settings/RuntimeConfigWarmup.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/words/TextSpriteHelper.h"

namespace tallivar {

enum class RichTagColorType { ColorName, ColorValue };
ENUM_NAMES(RichTagColorType, ColorName, ColorValue);

namespace {

std::string_view WithoutEnding(std::string_view text, char letter) { return text.substr(0, text.find_last_not_of(letter) + 1); }

std::string_view WithoutAround(std::string_view text, char letter) {
    while (text.starts_with(letter)) text.remove_prefix(1);
    return WithoutEnding(text, letter);
}

std::string TextOf(std::string_view id) { return std::string(FindLocalizedText(id).value_or("")); }

// Accepts names and numbers, such as Dodge, "dodge", InputActionId.Dodge or 5.
InputActionId ReadAction(std::string_view text) {
    text = WithoutAround(Trimmed(text), '"');
    if (const size_t dot = text.rfind('.'); dot != text.npos && dot + 1 < text.size()) text.remove_prefix(dot + 1);
    const std::optional<int> number = TryToInt32(text);
    for (const EnumName& action : EnumNames<InputActionId>) {
        if (EqualsIgnoringCase(action.name, text) || number == action.value) return static_cast<InputActionId>(action.value);
    }
    return InputActionId::None;
}

}  // namespace

// ---- Values

struct StringData : IRichTagParam {
    std::string value;

    std::string ToString() const override { return value; }
    static void Describe(Fields<StringData>& f) { f("value", &StringData::value); }
};
REGISTER(StringData);

// "left", "center" or "right"
struct AlignData : StringData {};
REGISTER(AlignData);

struct ColorData : IRichTagParam {
    RichTagColorType colorType = RichTagColorType::ColorName;
    std::string colorSelection;  // the name of a colour in the skin
    Colour colorValue;

    std::string ToString() const override { return colorType == RichTagColorType::ColorName ? colorSelection : "#" + ToHex(colorValue); }
    static void Describe(Fields<ColorData>& f) {
        f("colorType", &ColorData::colorType);
        f("colorSelection", &ColorData::colorSelection);
        f("colorValue", &ColorData::colorValue);
    }
};
REGISTER(ColorData);

struct LocalizeParam : IRichTagParam {
    std::string localizeId;

    std::string ToString() const override { return TextOf(localizeId); }
    static void Describe(Fields<LocalizeParam>& f) { f("localizeId", &LocalizeParam::localizeId); }
};
REGISTER(LocalizeParam);

// ---- Replacements

void BaseRichReplaceData::Describe(Fields<BaseRichReplaceData>& f) {
    f("replaceValue", &BaseRichReplaceData::replaceValue);
    f("paramReplaceData", &BaseRichReplaceData::paramReplaceData);
}

std::string BaseRichReplaceData::GetResult(std::string_view tag, std::string_view param) const {
    if (tag.find('/') != tag.npos) return OnEndRichText();
    if (param.empty()) return OnStartRichText(replaceValue ? replaceValue->ToString() : "");

    const std::string value(WithoutEnding(param, '/'));
    const auto standIn = paramReplaceData.find(value);
    return OnStartRichText(standIn != paramReplaceData.end() && standIn->second ? standIn->second->ToString() : value);
}

// Another tag of the labels' markup.
struct MarkupReplaceData : BaseRichReplaceData {
    std::string replaceTag;

    std::string OnStartRichText(std::string_view param) const override {
        return Format(param.empty() ? "<{0}>" : "<{0}={1}>", replaceTag, param);
    }
    std::string OnEndRichText() const override { return Format("</{0}>", replaceTag); }
    static void Describe(Fields<MarkupReplaceData>& f) {
        f.Base<BaseRichReplaceData>();
        f("replaceTag", &MarkupReplaceData::replaceTag);
    }
};
REGISTER(MarkupReplaceData);

// Any two texts, for the opening and the closing tag.
struct StringReplaceData : BaseRichReplaceData {
    std::string openingTags, closingTags;

    std::string OnStartRichText(std::string_view param) const override { return openingTags; }
    std::string OnEndRichText() const override { return closingTags; }
    static void Describe(Fields<StringReplaceData>& f) {
        f("openingTags", &StringReplaceData::openingTags);
        f("closingTags", &StringReplaceData::closingTags);
    }
};
REGISTER(StringReplaceData);

// A text in the player's language, unless the tag has a value.
struct LocalizeReplaceData : BaseRichReplaceData {
    std::string localizeId;

    std::string OnStartRichText(std::string_view param) const override { return param.empty() ? TextOf(localizeId) : std::string(param); }
    std::string OnEndRichText() const override { return TextOf(localizeId); }
    static void Describe(Fields<LocalizeReplaceData>& f) {
        f.Base<BaseRichReplaceData>();
        f("localizeId", &LocalizeReplaceData::localizeId);
    }
};
REGISTER(LocalizeReplaceData);

void InputActionTipReplaceData::Describe(Fields<InputActionTipReplaceData>& f) {
    f.Base<BaseRichReplaceData>();
    f("playerIndex", &InputActionTipReplaceData::playerIndex);
    f("useSpriteVerticalOffset", &InputActionTipReplaceData::useSpriteVerticalOffset);
    f("spriteVerticalOffsetEm", &InputActionTipReplaceData::spriteVerticalOffsetEm);
}
REGISTER(InputActionTipReplaceData);

std::string InputActionTipReplaceData::OnStartRichText(std::string_view param) const {
    const InputActionId action = ReadAction(param);
    if (action == InputActionId::None) return std::string(param);

    const std::string prompt = DrawnPrompt(playerIndex, action, InputPromptService::CurrentDeviceType());
    const bool isLifted = useSpriteVerticalOffset && prompt.starts_with('<');
    return isLifted ? Format("<voffset={0:0.###}em>{1}</voffset>", spriteVerticalOffsetEm, prompt) : prompt;
}

// ---- Settings

void RichTagData::Describe(Fields<RichTagData>& f) {
    f("matchTag", &RichTagData::matchTag);
    f("replaceData", &RichTagData::replaceData);
}

void RichTagSettings::Describe(Fields<RichTagSettings>& f) { f("richTagDatas", &RichTagSettings::richTagDatas); }
REGISTER_SETTINGS(RichTagSettings);

const RichTagData* RichTagSettings::FindMatchTagData(std::string_view tag) const {
    const std::string_view name = WithoutAround(tag, '/');
    const auto found = std::ranges::find_if(richTagDatas, [&](const RichTagData& data) { return EqualsIgnoringCase(data.matchTag, name); });
    return name.empty() || found == richTagDatas.end() ? nullptr : &*found;
}

}  // namespace tallivar
