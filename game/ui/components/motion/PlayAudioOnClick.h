#pragma once

#include <string>

#include "game/ui/components/motion/ScaleEffect.h"

namespace tallivar {

// Plays a sound on a click. Must come before the button on the same object, because the button's listeners may disable both.
class PlayAudioOnClick : public Component, public ClickHandler, public IScaleEffectPointerPassthrough {
public:
    std::string clickAudioId;

    void Play();

    void OnClick(const PointerEvent&) override { Play(); }
    static void Describe(Fields<PlayAudioOnClick>& f);
};

}  // namespace tallivar
