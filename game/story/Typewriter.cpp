/*
 * Turns passed time into a number of visible letters. The progress is kept in the label itself, so
 * `IsTyping` and `Complete` work from its `visibleLetters`, and a label that no longer exists ends
 * the typing.
 */
#include "game/story/Typewriter.h"

#include "engine/ui/drawing/Label.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void Typewriter::Begin(const Ref<Label>& label, std::string_view text, float secondsPerLetter) {
    label_ = label;
    interval_ = secondsPerLetter;
    waited_ = 0;
    SetText(label, text);
    label->visibleLetters = interval_ > 0 ? 0 : Label::allLetters;
}

void Typewriter::Advance(float seconds) {
    constexpr int lettersPerSound = 3;
    bool sounds = false;
    // Time that is too short for a letter is kept for the next call. With an interval of 0.05, a
    // call with 0.12 seconds shows two letters and keeps 0.02.
    for (waited_ += seconds; waited_ >= interval_ && IsTyping(); waited_ -= interval_) {
        // The count before the increase decides, so the 1st, 4th and 7th letters sound. However
        // many letters a call shows, it plays one sound at most.
        sounds |= label_->visibleLetters++ % lettersPerSound == 0;
    }
    if (sounds) PlaySound("UIType");
}

bool Typewriter::IsTyping() const { return label_ && label_->visibleLetters < label_->LetterCount(); }

bool Typewriter::Complete() {
    if (!IsTyping()) return false;
    label_->visibleLetters = Label::allLetters;
    return true;
}

}  // namespace tallivar
