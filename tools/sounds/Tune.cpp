/*
 * Parses a tune line by line into voices, parts and an order, then writes it out as csound notes.
 * Obey picks the action for each line, and lines, chords and steps go to the part being read.
 * Names must be defined before they are used, since they are looked up at once. Score walks the
 * parts in order, and Play turns each note's step into a beat, then into seconds, with the swing
 * applied.
 */
#include "tools/sounds/Tune.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "tools/sounds/Workbench.h"

namespace tallivar {
namespace {

constexpr std::size_t wordsOfVoice = 6;

// Reeds and air sound as long as they are held. All else is struck or plucked, and left to ring.
bool IsBlown(const std::string& instrument) { return instrument == "reed" || instrument == "tin" || instrument == "air"; }

// A player leans on the first beat and goes lightly between the beats.
double Stress(double beat) {
    if (beat == 0) return 0;
    return beat == std::floor(beat) ? -1.5 : -3.5;
}

}  // namespace

Tune::Tune(const std::string& text, std::filesystem::path folder) : folder_(std::move(folder)) {
    Read(text);
    // The tempo is tested first because Seconds divides by it. A length of 0 also catches an order
    // that names no part, or only parts without chords.
    if (tempo_ <= 0 || Seconds() <= 0) throw std::runtime_error("a tune needs a tempo and chords");
}

void Tune::Read(const std::string& text) {
    std::istringstream lines(text);
    int number = 1;
    for (std::string line; std::getline(lines, line); ++number) {
        std::istringstream stream(line.substr(0, line.find(';')));
        const Words words{std::istream_iterator<std::string>(stream), {}};
        try {
            if (!words.empty()) Obey(words);
        } catch (const std::exception& error) {
            // An error in a tune that is taken over gets two numbers: first the line with "like",
            // then the line in the other tune.
            throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
        }
    }
}

// A keyword with the wrong number of words matches no case and ends up in ReadLine. So "tempo"
// alone is reported as a line that lacks a voice.
void Tune::Obey(const Words& words) {
    const std::string& first = words[0];
    if (first == "family" && words.size() == 2) {
        family_ = words[1];
    } else if (first == "tempo" && words.size() == 2) {
        tempo_ = NumberIn(words[1]);
    } else if (first == "beats" && words.size() == 2) {
        beatsInBar_ = static_cast<int>(NumberIn(words[1]));
    } else if (first == "swing" && words.size() == 2) {
        swing_ = NumberIn(words[1]);
    } else if (first == "key" && words.size() == 3) {
        scale_ = Scale::Of(words[1], words[2]);
    } else if (first == "like" && words.size() == 2) {
        TakeOver(words[1]);
    } else if (first == "voice" && words.size() == 2 + wordsOfVoice) {
        voices_[words[1]] = VoiceIn(std::span(words).subspan(2));
    } else if (first == "part" && (words.size() == 2 || (words.size() == 4 && words[2] == "like"))) {
        partBeingRead_ = words[1];
        // This is a copy, so lines added afterwards leave the other part as it was.
        if (words.size() == 4) PartBeingRead() = PartNamed(words[3]);
    } else if (first == "order") {
        ReadOrder(words);
    } else if (first == "chords") {
        ReadChords(words);
    } else if (first == "/" && !PartBeingRead().lines.empty()) {
        // The "/" at the start is passed on too, and it is what opens the next variant.
        for (const std::string& step : words) ReadStep(step);
    } else {
        ReadLine(words);
    }
}

void Tune::TakeOver(const std::string& id) {
    // One that is like this one again would never end.
    const std::filesystem::path folder = std::exchange(folder_, {});
    // The folder stays empty from here on. So a tune that is taken over can't have a "like" of its
    // own, and a second "like" in this tune fails as well.
    if (folder.empty()) throw std::runtime_error("no tune can be taken over here");
    // The other tune is read into this same object. Its settings, voices, parts and order replace
    // or extend what is here, and the part it read last stays the one being read.
    Read(ReadWholeFile(folder / (id + ".txt")));
}

void Tune::ReadOrder(const Words& words) {
    order_.assign(words.begin() + 1, words.end());
    // Only checks that the names exist. Parts are never removed, so later look-ups in the order
    // can't fail.
    for (const std::string& part : order_) PartNamed(part);
}

const Tune::Part& Tune::PartNamed(const std::string& name) const {
    const auto part = parts_.find(name);
    if (part == parts_.end()) throw std::runtime_error("there is no part \"" + name + "\" above");
    return part->second;
}

void Tune::ReadChords(const Words& words) {
    // Each chord is built with the key that holds at this point. A later key only affects the
    // chords after it.
    if (!scale_) throw std::runtime_error("the key must stand before the chords");
    for (std::size_t i = 1; i < words.size(); ++i)
        if (words[i] != "|") PartBeingRead().chords.emplace_back(words[i], *scale_);
}

Tune::Voice Tune::VoiceIn(std::span<const std::string> words) {
    return {.instrument = words[0],
            .octave = static_cast<int>(NumberIn(words[1])),
            .decibels = NumberIn(words[2]),
            .ring = NumberIn(words[3]),
            .hardness = NumberIn(words[4]),
            .place = NumberIn(words[5])};
}

void Tune::ReadLine(const Words& words) {
    std::string voice = words[0];
    std::size_t firstStep = 1;
    if (!voices_.contains(voice)) {
        if (words.size() <= wordsOfVoice)
            throw std::runtime_error("expected a voice, or an instrument, octave, dB, ring, hardness and place, and then steps");
        // Without a known voice, the six words themselves become its name, such as "marimba 3 -16
        // 0.9 0.35 0.4". Lines that begin with the same words share one voice.
        for (; firstStep < wordsOfVoice; ++firstStep) voice += ' ' + words[firstStep];
        voices_[voice] = VoiceIn(words);
    }
    // A line starts with one empty bar, so there is always a variant to choose and to add steps
    // to.
    PartBeingRead().lines.push_back({.voice = voice, .variants = {Bar{}}});
    for (std::size_t i = firstStep; i < words.size(); ++i) ReadStep(words[i]);
}

void Tune::ReadStep(const std::string& step) {
    std::vector<Bar>& variants = PartBeingRead().lines.back().variants;
    if (step == "/") {
        variants.emplace_back();
        return;
    }
    Bar& bar = variants.back();
    // Each step counts, also rests and holds, because the number of steps decides how the bar is
    // divided.
    const int at = bar.steps++;
    if (step == ".") return;
    // In "1 _ _ ." the note starts at 0, and the second "_" is the third step, so the length
    // becomes 3. Without a note in this bar, "_" is rejected below, so nothing can be held over a
    // bar line.
    if (step == "_" && !bar.notes.empty()) {
        bar.notes.back().length = bar.steps - bar.notes.back().at;
        return;
    }
    // Allows one digit from 1 to 7, and after it only signs. They add up: "1++" is two octaves up,
    // and "1+-" is the same as "1".
    if (step[0] < '1' || step[0] > '7' || step.find_first_not_of("+-", 1) != std::string::npos)
        throw std::runtime_error("\"" + step + "\" is no step");
    const auto octaves = std::ranges::count(step, '+') - std::ranges::count(step, '-');
    bar.notes.push_back({.at = at, .chordStep = step[0] - '0', .octaves = static_cast<int>(octaves)});
}

double Tune::Seconds() const {
    std::size_t bars = 0;
    for (const std::string& part : order_) bars += parts_.at(part).chords.size();
    return SecondsAt(static_cast<double>(bars * beatsInBar_));
}

double Tune::SecondsAt(double beat) const {
    // Swing shifts only what lies between whole beats. With 0.6, beat 2.5 moves to 2.6, which at a
    // tempo of 96 is 1.625 seconds. Whole beats stay in place, so the length of the tune doesn't
    // depend on the swing.
    const double whole = std::floor(beat);
    const double part = beat - whole;
    const double swung = part < 0.5 ? std::lerp(0.0, swing_, 2 * part) : std::lerp(swing_, 1.0, 2 * part - 1);
    return (whole + swung) * 60 / tempo_;
}

std::string Tune::Score() const {
    std::ostringstream score;
    double firstBeat = 0;
    for (const std::string& name : order_) {
        const Part& part = parts_.at(name);
        // All lines of a part start together at its first beat. Variants are chosen by the bar's
        // number within the part, so two of them alternate, and each part begins with the first
        // again.
        for (const Line& line : part.lines)
            for (std::size_t bar = 0; bar < part.chords.size(); ++bar)
                Play(voices_.at(line.voice), line.variants[bar % line.variants.size()], part.chords[bar],
                     firstBeat + static_cast<double>(bar * beatsInBar_), score);
        firstBeat += static_cast<double>(part.chords.size() * beatsInBar_);
    }
    return score.str();
}

void Tune::Play(const Voice& voice, const Bar& bar, const BarChord& chord, double firstBeat, std::ostream& score) const {
    for (const Note& note : bar.notes) {
        // Converts steps to beats: the step at index 3 of 8 in a bar of 4 beats falls on beat 1.5.
        const double beat = static_cast<double>(note.at * beatsInBar_) / bar.steps;
        const double beats = static_cast<double>(note.length * beatsInBar_) / bar.steps;
        const double start = SecondsAt(firstBeat + beat);
        // A blown note ends where its last step ends, with both ends swung. For the others only
        // the ring counts, so "_" doesn't change their length.
        const double length = IsBlown(voice.instrument) ? SecondsAt(firstBeat + beat + beats) - start : 1.5 * voice.ring;
        const double hertz = chord.Hertz(note.chordStep, voice.octave + note.octaves);
        // The order of the values is the order of csound's p-fields, which the instruments rely
        // on. The place from 0 to 1 becomes -1 to 1, so 0.4 is written as -0.2.
        score << "i \"" << voice.instrument << "\" " << start << ' ' << length << ' ' << voice.decibels + Stress(beat) << ' ' << hertz
              << ' ' << voice.ring << ' ' << voice.hardness << " 0 " << 2 * voice.place - 1 << '\n';
    }
}

}  // namespace tallivar
