/*
 * Turns written keyframes into keys that KeyLine::At can read without searching for types or
 * dividing. ReadKey sorts the items of one keyframe by their kind, and the constructor checks
 * order and width and works out each key's pace from the gap before it.
 */
#include "engine/animation/KeyLine.h"

#include "engine/core/Colour.h"
#include "engine/core/fields/Json.h"

namespace tallivar {
namespace {

// In seconds. It lies above a millisecond, because the difference of two float times is seldom
// exact.
constexpr float longestJump = 0.0015f;

struct WrittenKey {
    Vec4 value;
    int width = 0;
    Ease ease = Ease::Linear;
    bool isFlag = false;
};

// Starts at 1, since item 0 is the time. Numbers fill the value from the left, and a colour fills
// all four places at once.
WrittenKey ReadKey(const Json& json) {
    WrittenKey key;
    for (size_t i = 1; i < json.Size(); ++i) {
        const Json& item = json[i];
        if (!item.IsText()) {
            // A fifth number would be written past the end of the value.
            if (key.width == 4) json.Expected("a key of at most four numbers");
            key.isFlag = item.IsFlag();
            key.value[key.width++] = key.isFlag ? static_cast<float>(item.Flag()) : item.Float();
        } else if (const std::optional<Colour> colour = Colour::Parse(item.Text())) {
            key.value = colour->ToVec4();
            key.width = 4;
        } else if (const std::optional<Ease> ease = EaseNamed(item.Text())) {
            key.ease = *ease;
        } else {
            item.Expected("an ease or a colour");
        }
    }
    return key;
}

}  // namespace

KeyLine::KeyLine(const Json& keys, float unit) {
    if (keys.Items().empty()) keys.Expected("at least one key");
    for (const Json& written : keys.Items()) {
        const float time = written[0].Float();
        const WrittenKey key = ReadKey(written);
        // The first key decides the width for the whole line.
        if (keys_.empty()) width_ = key.width;
        if (key.width == 0 || key.width != width_) written.Expected("a value, with as many numbers in each key of a line");

        const float gap = keys_.empty() ? 0 : time - keys_.back().time;
        if (gap < 0) written.Expected("keys in order of time");
        // A gap of 0.5 s gives a pace of 2. A jump gets 0, so the value stays at the previous key
        // until this one's time. The first key has no gap and counts as a jump too, which avoids
        // dividing by zero.
        const bool jumps = key.isFlag || gap < longestJump;
        keys_.push_back({key.value * unit, time, jumps ? 0 : 1 / gap, key.ease});
    }
}

}  // namespace tallivar
