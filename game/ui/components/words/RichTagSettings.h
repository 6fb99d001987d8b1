// The game's own tags, and the kinds of things they can become.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

// A value that the settings put into a tag: StringData, AlignData, ColorData or LocalizeParam.
class IRichTagParam {
public:
    virtual ~IRichTagParam() = default;
    virtual std::string ToString() const = 0;
};

// What a tag becomes: MarkupReplaceData, StringReplaceData, LocalizeReplaceData or InputActionTipReplaceData.
class BaseRichReplaceData {
public:
    virtual ~BaseRichReplaceData() = default;

    std::unique_ptr<IRichTagParam> replaceValue;                             // for a tag that brings no value
    std::map<std::string, std::unique_ptr<IRichTagParam>> paramReplaceData;  // for the values that stand for others

    // A tag with a "/" anywhere in its key is a closing one.
    std::string GetResult(std::string_view tag, std::string_view param) const;

    static void Describe(Fields<BaseRichReplaceData>& f);

private:
    virtual std::string OnStartRichText(std::string_view param) const = 0;
    virtual std::string OnEndRichText() const { return ""; }
};

// The key or button of an action as markup: its drawing, else its short name.
std::string DrawnPrompt(int playerIndex, InputActionId action, InputPromptDeviceType device);

// The same for the action that the tag's value names, on the device in use.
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

    // The first for this key, whether that opens or closes; null if there is none.
    const RichTagData* FindMatchTagData(std::string_view tag) const;

    static void Describe(Fields<RichTagSettings>& f);
};

}  // namespace tallivar
