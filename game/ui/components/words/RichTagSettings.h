// The game's own tags in texts, and their replacements.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

// A value that the settings insert into a tag: StringData, AlignData, ColorData or LocalizeParam.
class IRichTagParam {
public:
    virtual ~IRichTagParam() = default;
    virtual std::string ToString() const = 0;
};

// The replacement of a tag: MarkupReplaceData, StringReplaceData, LocalizeReplaceData or InputActionTipReplaceData.
class BaseRichReplaceData {
public:
    virtual ~BaseRichReplaceData() = default;

    std::unique_ptr<IRichTagParam> replaceValue;                             // what to insert for a tag without a value
    std::map<std::string, std::unique_ptr<IRichTagParam>> paramReplaceData;  // what to insert for certain values of a tag, by that value

    // Returns the replacement of a tag. A tag with a "/" anywhere in its key is a closing tag.
    std::string GetResult(std::string_view tag, std::string_view param) const;

    static void Describe(Fields<BaseRichReplaceData>& f);

private:
    virtual std::string OnStartRichText(std::string_view param) const = 0;
    virtual std::string OnEndRichText() const { return ""; }
};

// Replaces a tag by the key or button for the action in the tag's value, on the current device.
class InputActionTipReplaceData : public BaseRichReplaceData {
public:
    int playerIndex = 0;
    bool useSpriteVerticalOffset = false;
    float spriteVerticalOffsetEm = 0.12f;

    static void Describe(Fields<InputActionTipReplaceData>& f);

private:
    std::string OnStartRichText(std::string_view param) const override;
};

struct RichTagData {
    std::string matchTag;
    std::unique_ptr<BaseRichReplaceData> replaceData;

    static void Describe(Fields<RichTagData>& f);
};

class RichTagSettings : public AssetSingleton<RichTagSettings> {
public:
    std::vector<RichTagData> richTagDatas;

    // The first entry that has this key as its opening or closing tag, or null.
    const RichTagData* FindMatchTagData(std::string_view tag) const;

    static void Describe(Fields<RichTagSettings>& f);
};

}  // namespace tallivar
