#pragma once

#include <string_view>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class Label;

// The label of a scene that shows tips. A `StartTips` component in a template shows its text there when its "Tips" operation is called.
class TipsText : public SceneSingleton<TipsText> {
public:
    Ref<Label> txt_Tips;

    void SetTips(std::string_view text);

    static void Describe(Fields<TipsText>& f);
};

}  // namespace tallivar
