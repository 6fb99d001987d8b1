#pragma once

#include <iosfwd>
#include <optional>
#include <string>
#include <vector>

#include "tools/sounds/Harmony.h"

namespace tallivar {

// A loop of music in bars of four beats, written for people:
//
//     family calm
//     tempo 96
//     key A minor
//     swing 0.6                                       the share of a beat that its first half takes; 0.5 if left out
//     chords Am7 | Fmaj7 | Dm7 | E7
//     marimba 3 -16 0.9 0.35 0.4   1 . . 5 . . 1+ .    octave, dB, ring, hardness, place from left (0) to right (1), steps
//     reed    4 -30 0.2 0.3  0.5   3 _ 5 . / 7-
//
// A bar is divided evenly among its steps. A number is a step of the bar's chord, "+" an octave up and "-" one down; "." rests
// and "_" holds the note before. "/" begins the next bar's variant, also at the start of a line; the variants go round.
// ";" begins a comment.
class Tune {
public:
    // Throws, naming the line that is wrong.
    explicit Tune(const std::string& text);

    const std::string& FamilyName() const { return family_; }
    double Seconds() const;
    // The notes of one round, for csound.
    std::string Score() const;

private:
    using Words = std::vector<std::string>;

    // A note of a bar, which is so many steps long.
    struct Note {
        int at = 0, length = 1;
        int chordStep = 1, octaves = 0;
    };
    struct Bar {
        int steps = 0;
        std::vector<Note> notes;
    };
    struct Line {
        std::string instrument;
        int octave = 0;
        double decibels = 0, ring = 0, hardness = 0, place = 0;
        std::vector<Bar> variants;
    };

    // Reading.
    void Read(const Words& words);
    void ReadChords(const Words& words);
    void ReadInstrument(const Words& words);
    void ReadStep(const std::string& step);

    // Playing.
    double SecondsAt(double beat) const;
    void Play(const Line& line, std::size_t barNumber, std::ostream& score) const;

    std::string family_;
    double tempo_ = 0;
    double swing_ = 0.5;
    std::optional<Scale> scale_;
    std::vector<BarChord> chords_;
    std::vector<Line> lines_;
};

}  // namespace tallivar
