#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

struct UBreakIterator;

namespace tallivar {

// Finds where lines may be broken: after spaces and hyphens and between Chinese words, but never before closing punctuation.
class LineBreaker {
public:
    LineBreaker();
    ~LineBreaker();
    LineBreaker(const LineBreaker&) = delete;
    LineBreaker& operator=(const LineBreaker&) = delete;

    // For each letter, sets whether a new line may begin with it.
    void Find(std::span<const char32_t> letters, std::vector<bool>& mayBegin);

private:
    bool IsSingle(int32_t place) const;

    UBreakIterator* lines_ = nullptr;
    UBreakIterator* words_ = nullptr;  // the rules for lines know no Chinese words
    std::u16string text_;
};

}  // namespace tallivar
