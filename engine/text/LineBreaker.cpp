/*
 * Combines ICU's rules for line breaks with its word boundaries to mark the letters that may begin
 * a line. Find converts the text to UTF-16 and walks through code points and UTF-16 positions side
 * by side. IsSingle relies on the text that Find has set.
 */
#include "engine/text/LineBreaker.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include <stdexcept>

namespace tallivar {
namespace {

UBreakIterator* OpenRules(UBreakIteratorType type) {
    UErrorCode status = U_ZERO_ERROR;
    UBreakIterator* rules = ubrk_open(type, "zh", nullptr, 0, &status);
    if (U_FAILURE(status)) throw std::runtime_error(std::string("The rules for line breaks are missing: ") + u_errorName(status));
    return rules;
}

bool IsChinese(char16_t letter) { return u_hasBinaryProperty(letter, UCHAR_IDEOGRAPHIC); }

}  // namespace

LineBreaker::LineBreaker() : lines_(OpenRules(UBRK_LINE)), words_(OpenRules(UBRK_WORD)) {}

LineBreaker::~LineBreaker() {
    ubrk_close(lines_);
    ubrk_close(words_);
}

// Whether a letter is a word by itself. Words that the dictionary lacks come as such letters, so neighbours among them stay together.
bool LineBreaker::IsSingle(int32_t place) const {
    return IsChinese(text_[place]) && ubrk_isBoundary(words_, place) && ubrk_isBoundary(words_, place + 1);
}

void LineBreaker::Find(std::span<const char32_t> letters, std::vector<bool>& mayBegin) {
    text_.clear();
    for (const char32_t letter : letters) {
        if (U16_LENGTH(letter) == 1) {
            text_ += static_cast<char16_t>(letter);
        } else {
            text_ += U16_LEAD(letter);
            text_ += U16_TRAIL(letter);
        }
    }
    UErrorCode status = U_ZERO_ERROR;
    // The iterators refer to text_ without copying it, so it must stay unchanged while they are
    // used.
    ubrk_setText(lines_, text_.data(), static_cast<int32_t>(text_.size()), &status);
    ubrk_setText(words_, text_.data(), static_cast<int32_t>(text_.size()), &status);

    mayBegin.assign(letters.size(), false);
    // The first call skips the boundary at 0, so the first letter is never marked.
    int32_t nextBreak = ubrk_next(lines_);
    int32_t place = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        if (place == nextBreak) {
            // Keeps a number with the Chinese word it counts: in "5 天", no line begins with "天".
            const bool countedByNumber = i > 1 && letters[i - 1] == ' ' && u_isdigit(static_cast<UChar32>(letters[i - 2]));
            const bool insideWord = !ubrk_isBoundary(words_, place) || (IsSingle(place - 1) && IsSingle(place));
            // For other letters, the rules for lines decide alone.
            mayBegin[i] = !IsChinese(text_[place]) || (!countedByNumber && !insideWord);
            nextBreak = ubrk_next(lines_);
        }
        place += U16_LENGTH(letters[i]);
    }
}

}  // namespace tallivar
