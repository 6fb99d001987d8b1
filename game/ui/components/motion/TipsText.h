#pragma once

#include <string_view>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class Label;

// The one label of a scene in which tips appear. A `StartTips` in a template puts its text there when its "Tips" is called.
class TipsText : public SceneSingleton<TipsText> {
public:
    Ref<Label> txt_Tips;

    void SetTips(std::string_view text);

    static void Describe(Fields<TipsText>& f);
};

}  // namespace tallivar
