#pragma once

#include <string>

#include "game/ui/components/motion/ScaleEffect.h"

namespace tallivar {

// The knock of a button. Put it before the button on its object: that one's listeners may switch both off.
class PlayAudioOnClick : public Component, public ClickHandler, public IScaleEffectPointerPassthrough {
public:
    std::string clickAudioId;

    void Play();

    void OnClick(const PointerEvent&) override { Play(); }
    static void Describe(Fields<PlayAudioOnClick>& f);
};

}  // namespace tallivar
