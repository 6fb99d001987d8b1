#pragma once

#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

class Label;

// Reveals a label's text letter by letter. Its owner supplies the time.
class Typewriter {
public:
    // Without an interval the text is whole at once.
    void Begin(const Ref<Label>& label, std::string_view text, float secondsPerLetter);
    void Advance(float seconds);

    bool IsTyping() const;
    // Shows the whole text. False if it was whole already.
    bool Complete();

private:
    Ref<Label> label_;
    float interval_ = 0, waited_ = 0;
};

}  // namespace tallivar
