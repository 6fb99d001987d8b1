#include "tools/sounds/Tune.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "tools/sounds/Workbench.h"

namespace tallivar {
namespace {

constexpr int beatsInBar = 4;
constexpr std::size_t wordsBeforeSteps = 6;

// Reeds and air sound as long as they are held. All else is struck or plucked, and left to ring.
bool IsBlown(const std::string& instrument) { return instrument == "reed" || instrument == "air"; }

// A player leans on the first beat and goes lightly between the beats.
double Stress(double beat) {
    if (beat == 0) return 0;
    return beat == std::floor(beat) ? -1.5 : -3.5;
}

}  // namespace

Tune::Tune(const std::string& text) {
    std::istringstream lines(text);
    int number = 1;
    for (std::string line; std::getline(lines, line); ++number) {
        std::istringstream stream(line.substr(0, line.find(';')));
        const Words words{std::istream_iterator<std::string>(stream), {}};
        try {
            if (!words.empty()) Read(words);
        } catch (const std::exception& error) {
            throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
        }
    }
    if (tempo_ <= 0 || chords_.empty()) throw std::runtime_error("a tune needs a tempo and chords");
}

void Tune::Read(const Words& words) {
    const std::string& first = words[0];
    if (first == "family" && words.size() == 2) {
        family_ = words[1];
    } else if (first == "tempo" && words.size() == 2) {
        tempo_ = NumberIn(words[1]);
    } else if (first == "swing" && words.size() == 2) {
        swing_ = NumberIn(words[1]);
    } else if (first == "key" && words.size() == 3) {
        scale_ = Scale::Of(words[1], words[2]);
    } else if (first == "chords") {
        ReadChords(words);
    } else if (first == "/" && !lines_.empty()) {
        for (const std::string& step : words) ReadStep(step);
    } else {
        ReadInstrument(words);
    }
}

void Tune::ReadChords(const Words& words) {
    if (!scale_) throw std::runtime_error("the key must stand before the chords");
    for (std::size_t i = 1; i < words.size(); ++i)
        if (words[i] != "|") chords_.emplace_back(words[i], *scale_);
}

void Tune::ReadInstrument(const Words& words) {
    if (words.size() <= wordsBeforeSteps) throw std::runtime_error("expected an instrument, octave, dB, ring, hardness, place and steps");
    lines_.push_back({.instrument = words[0],
                      .octave = static_cast<int>(NumberIn(words[1])),
                      .decibels = NumberIn(words[2]),
                      .ring = NumberIn(words[3]),
                      .hardness = NumberIn(words[4]),
                      .place = NumberIn(words[5]),
                      .variants = {Bar{}}});
    for (std::size_t i = wordsBeforeSteps; i < words.size(); ++i) ReadStep(words[i]);
}

void Tune::ReadStep(const std::string& step) {
    std::vector<Bar>& variants = lines_.back().variants;
    if (step == "/") {
        variants.emplace_back();
        return;
    }
    Bar& bar = variants.back();
    const int at = bar.steps++;
    if (step == ".") return;
    if (step == "_" && !bar.notes.empty()) {
        bar.notes.back().length = bar.steps - bar.notes.back().at;
        return;
    }
    if (step[0] < '1' || step[0] > '7' || step.find_first_not_of("+-", 1) != std::string::npos)
        throw std::runtime_error("\"" + step + "\" is no step");
    const auto octaves = std::ranges::count(step, '+') - std::ranges::count(step, '-');
    bar.notes.push_back({.at = at, .chordStep = step[0] - '0', .octaves = static_cast<int>(octaves)});
}

double Tune::Seconds() const { return SecondsAt(static_cast<double>(chords_.size() * beatsInBar)); }

double Tune::SecondsAt(double beat) const {
    const double whole = std::floor(beat);
    const double part = beat - whole;
    const double swung = part < 0.5 ? std::lerp(0.0, swing_, 2 * part) : std::lerp(swing_, 1.0, 2 * part - 1);
    return (whole + swung) * 60 / tempo_;
}

std::string Tune::Score() const {
    std::ostringstream score;
    for (const Line& line : lines_)
        for (std::size_t bar = 0; bar < chords_.size(); ++bar) Play(line, bar, score);
    return score.str();
}

void Tune::Play(const Line& line, std::size_t barNumber, std::ostream& score) const {
    const Bar& bar = line.variants[barNumber % line.variants.size()];
    const double firstBeat = static_cast<double>(barNumber * beatsInBar);
    for (const Note& note : bar.notes) {
        const double beat = static_cast<double>(note.at * beatsInBar) / bar.steps;
        const double beats = static_cast<double>(note.length * beatsInBar) / bar.steps;
        const double start = SecondsAt(firstBeat + beat);
        const double length = IsBlown(line.instrument) ? SecondsAt(firstBeat + beat + beats) - start : 1.5 * line.ring;
        const double hertz = chords_[barNumber].Hertz(note.chordStep, line.octave + note.octaves);
        score << "i \"" << line.instrument << "\" " << start << ' ' << length << ' ' << line.decibels + Stress(beat) << ' ' << hertz << ' '
              << line.ring << ' ' << line.hardness << " 0 " << 2 * line.place - 1 << '\n';
    }
}

}  // namespace tallivar
