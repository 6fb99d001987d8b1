#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// The formatting of one letter in a RichText. Numbers that are 0 are ignored.
struct RichTextInfo {
    std::string character;
    float size = 0, rotate = 0, space = 0, vOffset = 0;
    bool isWrap = false;                   // the line ends after this letter
    float lineHeight = 0, lineIndent = 0;  // only used for the first letter of a line

    static void Describe(Fields<RichTextInfo>& f);
};

// A title whose letters are formatted one by one, shown in the Label on the same object.
class RichText final : public Component {
public:
    std::vector<RichTextInfo> richTextInfos;

    // Assigns the letters of a text to the entries of `richTextInfos`, in order. Entries without a letter are empty, and surplus letters
    // aren't shown.
    void SetText(std::string_view text);
    void SetRich();

    static void Describe(Fields<RichText>& f);
};

}  // namespace tallivar
