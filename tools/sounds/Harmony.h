#pragma once

#include <array>
#include <string>
#include <string_view>

namespace tallivar {

// The seven notes of a musical key, as semitones above C.
struct Scale {
    std::array<int, 7> notes{};

    // The notes of a key such as "D" and "minor". Throws an exception if there is no such key.
    static Scale Of(std::string_view keynote, std::string_view mode);
};

// The chord of one bar of music. Its steps are counted from its root, from 1 to 7. The chord's name determines the steps 1, 3 and 5, and 7
// if it has a seventh. The others are notes of the scale.
class BarChord {
public:
    // Creates a chord such as "F", "Dm", "A7", "Gm7", "Bbmaj7" or "Em7b5". Throws an exception for another name, and for a root outside the
    // scale.
    BarChord(std::string_view name, const Scale& scale);

    // The frequency of a step of the chord. Step 1 is the chord's root in this octave, and the steps up to 7 are above it. Octave 4
    // contains the A with 440 Hz.
    double Hertz(int step, int octave) const;

private:
    std::array<int, 7> semitones_{};
};

}  // namespace tallivar
