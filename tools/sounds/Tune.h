#pragma once

#include <filesystem>
#include <iosfwd>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "tools/sounds/Harmony.h"

namespace tallivar {

// A loop of music in a text format that is easy to write:
//
//     family calm                                     sets loudness and reverb: see Family.cpp
//     tempo 96                                        beats a minute
//     beats 3                                         in a bar; 4 if left out
//     key A minor
//     swing 0.6                                       the share of a beat that its first half takes; 0.5 if left out
//     chords Am7 | Fmaj7 | Dm7 | E7                   one a bar
//     marimba 3 -16 0.9 0.35 0.4   1 . . 5 . . 1+ .    octave, dB, ring, hardness, place from left (0) to right (1), steps
//     reed    4 -30 0.2 0.3  0.5   3 _ 5 . / 7-
//
// A bar is divided evenly among its steps. A number is a step of the bar's chord, "+" an octave up and "-" one down; "." rests
// and "_" holds the note before. "/" begins the next bar's variant, also at the start of a line; the variants are played in turn.
// ";" begins a comment.
//
// A longer piece has parts, each with chords and lines of its own, and names for those who play in several of them:
//
//     voice tune  marimba 4 -14 0.5 0.5 0.6           then "tune 1 . 3 ." is a line
//     part verse                                      what follows belongs to it
//     part chorus like verse                          has all of the verse, and what follows
//     order verse chorus verse
//
// "like MusicHub" takes over another tune. A voice or a tempo that is given again afterwards replaces that tune's.
class Tune {
public:
    // Reads the text. The folder contains the tunes that "like" can name. Throws an exception with the faulty line.
    explicit Tune(const std::string& text, std::filesystem::path folder = {});

    const std::string& FamilyName() const { return family_; }
    double Seconds() const;
    // The notes of the loop, played once, as a csound score.
    std::string Score() const;

private:
    using Words = std::vector<std::string>;

    // A note in a bar. Its start and length are measured in the bar's steps.
    struct Note {
        int at = 0, length = 1;
        int chordStep = 1, octaves = 0;
    };
    struct Bar {
        int steps = 0;
        std::vector<Note> notes;
    };
    struct Voice {
        std::string instrument;
        int octave = 0;
        double decibels = 0, ring = 0, hardness = 0, place = 0;
    };
    struct Line {
        std::string voice;
        std::vector<Bar> variants;
    };
    struct Part {
        std::vector<BarChord> chords;
        std::vector<Line> lines;
    };

    // Reading the text
    void Read(const std::string& text);
    void Obey(const Words& words);
    void TakeOver(const std::string& id);
    void ReadOrder(const Words& words);
    const Part& PartNamed(const std::string& name) const;
    Part& PartBeingRead() { return parts_[partBeingRead_]; }
    void ReadChords(const Words& words);
    void ReadLine(const Words& words);
    void ReadStep(const std::string& step);
    static Voice VoiceIn(std::span<const std::string> words);

    // Writing the score
    double SecondsAt(double beat) const;
    void Play(const Voice& voice, const Bar& bar, const BarChord& chord, double firstBeat, std::ostream& score) const;

    std::filesystem::path folder_;
    std::string family_;
    double tempo_ = 0;
    int beatsInBar_ = 4;
    double swing_ = 0.5;
    std::optional<Scale> scale_;
    std::map<std::string, Voice> voices_;
    std::map<std::string, Part> parts_{{"", {}}};  // the lines before the first "part" belong to one without a name
    std::string partBeingRead_;
    std::vector<std::string> order_{""};
};

}  // namespace tallivar
