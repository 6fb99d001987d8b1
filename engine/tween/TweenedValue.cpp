#include "engine/tween/TweenedValue.h"

#include <algorithm>
#include <string_view>

namespace tallivar {
namespace {

bool BeginsLetter(char byte) { return (static_cast<unsigned char>(byte) & 0xc0) != 0x80; }

size_t BytesOfFirst(int letters, std::string_view text) {
    for (size_t at = 0; at < text.size(); ++at) {
        if (BeginsLetter(text[at]) && letters-- == 0) return at;
    }
    return text.size();
}

int LettersShown(std::string_view text, float share) {
    return RoundToInt(static_cast<float>(std::ranges::count_if(text, BeginsLetter)) * Clamp01(share));
}

}  // namespace

TweenedValue TweenedValue::Between(const TweenedValue& from, const TweenedValue& to, float share) {
    if (share == 1) return to;

    TweenedValue value;
    value.numbers_ = from.numbers_ + (to.numbers_ - from.numbers_) * static_cast<double>(share);
    if (from.text_.empty() && to.text_.empty()) return value;

    const int typed = LettersShown(to.text_, share);
    const int covered = std::max(typed, LettersShown(from.text_, share));
    value.text_.assign(to.text_, 0, BytesOfFirst(typed, to.text_));
    value.text_.append(from.text_, BytesOfFirst(covered, from.text_));
    return value;
}

}  // namespace tallivar
