#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

// How one letter of a RichText is set. A number that is 0 says nothing.
struct RichTextInfo {
    std::string character;
    float size = 0, rotate = 0, space = 0, vOffset = 0;
    bool isWrap = false;                   // the line ends after it
    float lineHeight = 0, lineIndent = 0;  // count at the start of a line

    static void Describe(Fields<RichTextInfo>& f);
};

// A title whose letters are placed one by one, in the Label beside it.
class RichText final : public Component {
public:
    std::vector<RichTextInfo> richTextInfos;

    // Deals the letters out, one to each place. Places left over stay empty; letters left over aren't shown.
    void SetText(std::string_view text);
    void SetRich();

    static void Describe(Fields<RichText>& f);
};

}  // namespace tallivar
