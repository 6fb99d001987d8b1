/*
 * Turns the names of keys and chords into frequencies. Notes are numbers from 0 to 11 above C,
 * which TakeNote reads for both Scale and BarChord. A chord first fills its seven steps from the
 * scale, then overwrites those that its name determines, and Hertz adds the octave.
 */
#include "tools/sounds/Harmony.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace tallivar {
namespace {

constexpr std::array majorScale{0, 2, 4, 5, 7, 9, 11};
constexpr std::array minorScale{0, 2, 3, 5, 7, 8, 10};

// Semitones above the root. A chord without a seventh (0) takes the scale's.
struct ChordShape {
    std::string_view ending;
    int third, fifth, seventh;
};
constexpr ChordShape shapes[] = {{"", 4, 7, 0}, {"m", 3, 7, 0}, {"7", 4, 7, 10}, {"m7", 3, 7, 10}, {"maj7", 4, 7, 11}, {"m7b5", 3, 6, 10}};

// Takes "C", "F#" or "Bb" off the front of a name.
int TakeNote(std::string_view& name) {
    // The letters stand in the order of the C major scale, so the index found here is also the
    // index into majorScale.
    const std::size_t letter = name.empty() ? std::string_view::npos : std::string_view("CDEFGAB").find(name.front());
    if (letter == std::string_view::npos) throw std::runtime_error("\"" + std::string(name) + "\" does not begin with a note");
    name.remove_prefix(1);
    const int shift = name.starts_with('#') ? 1 : name.starts_with('b') ? -1 : 0;
    if (shift != 0) name.remove_prefix(1);
    // Adding 12 keeps "Cb" from becoming negative: 0 - 1 + 12 is 11.
    return (majorScale[letter] + shift + 12) % 12;
}

}  // namespace

Scale Scale::Of(std::string_view keynote, std::string_view mode) {
    if (mode != "major" && mode != "minor") throw std::runtime_error("a key is major or minor, not \"" + std::string(mode) + "\"");
    const int first = TakeNote(keynote);
    Scale scale{mode == "major" ? majorScale : minorScale};
    // The order stays that of the key, not of pitch: D minor is 2, 4, 5, 7, 9, 10, 0.
    for (int& note : scale.notes) note = (note + first) % 12;
    return scale;
}

BarChord::BarChord(std::string_view name, const Scale& scale) {
    std::string_view ending = name;
    const int root = TakeNote(ending);
    const auto shape = std::ranges::find(shapes, ending, &ChordShape::ending);
    const auto rootInScale = std::ranges::find(scale.notes, root);
    if (shape == std::end(shapes)) throw std::runtime_error("no chord \"" + std::string(name) + "\"");
    if (rootInScale == scale.notes.end()) throw std::runtime_error("the root of " + std::string(name) + " is not in the key");

    const auto degree = rootInScale - scale.notes.begin();
    // Lifts each note to 0 to 11 semitones above the root. For "A7" in D minor this gives 9, 10,
    // 12, 14, 16, 17, 19, and the chord's third then turns the 12 into 13.
    for (int step = 0; step < 7; ++step) semitones_[step] = root + (scale.notes[(degree + step) % 7] - root + 12) % 12;
    semitones_[2] = root + shape->third;
    semitones_[4] = root + shape->fifth;
    if (shape->seventh != 0) semitones_[6] = root + shape->seventh;
}

double BarChord::Hertz(int step, int octave) const {
    // The A of octave 4, counted from the C of octave 0. Step 5 of "Dm" in octave 3 is 36 + 9 - 57
    // = -12, which gives 220 Hz.
    constexpr int tuningFork = 4 * 12 + 9;
    return 440 * std::exp2((octave * 12 + semitones_.at(step - 1) - tuningFork) / 12.0);
}

}  // namespace tallivar
