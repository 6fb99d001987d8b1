#pragma once

#include <array>
#include <string>
#include <string_view>

namespace tallivar {

// The seven notes that a piece is made of, as semitones above C.
struct Scale {
    std::array<int, 7> notes{};

    // "D", "minor". Throws for what is no key.
    static Scale Of(std::string_view keynote, std::string_view mode);
};

// The chord of one bar. Its name gives the steps 1, 3, 5 and 7; the others are the notes of the scale that lie between them.
class BarChord {
public:
    // "F", "Dm", "A7", "Gm7", "Bbmaj7", "Em7b5". Throws for another name, and for a root outside the scale.
    BarChord(std::string_view name, const Scale& scale);

    // The pitch of a step from 1 to 7, when the root lies in this octave; the tuning fork's A lies in the fourth.
    double Hertz(int step, int octave) const;

private:
    std::array<int, 7> semitones_{};
};

}  // namespace tallivar
