#pragma once

#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

class Label;

// Reveals a label's text letter by letter, by the time that is passed to `Advance`.
class Typewriter {
public:
    // Starts to show this text in the label. With an interval of 0, the whole text is shown at once.
    void Begin(const Ref<Label>& label, std::string_view text, float secondsPerLetter);
    void Advance(float seconds);

    bool IsTyping() const;
    // Shows the whole text. False if it was already shown.
    bool Complete();

private:
    Ref<Label> label_;
    float interval_ = 0, waited_ = 0;
};

}  // namespace tallivar
