#include "engine/text/LineBreaker.h"

#include <unicode/ubrk.h>
#include <unicode/utf16.h>

#include <stdexcept>

namespace tallivar {

LineBreaker::LineBreaker() {
    UErrorCode status = U_ZERO_ERROR;
    rules_ = ubrk_open(UBRK_LINE, "zh", nullptr, 0, &status);
    if (U_FAILURE(status)) throw std::runtime_error(std::string("The rules for line breaks are missing: ") + u_errorName(status));
}

LineBreaker::~LineBreaker() { ubrk_close(rules_); }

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
    ubrk_setText(rules_, text_.data(), static_cast<int32_t>(text_.size()), &status);

    mayBegin.assign(letters.size(), false);
    int32_t nextBreak = ubrk_next(rules_);
    int32_t place = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        if (place == nextBreak) {
            mayBegin[i] = true;
            nextBreak = ubrk_next(rules_);
        }
        place += U16_LENGTH(letters[i]);
    }
}

}  // namespace tallivar
