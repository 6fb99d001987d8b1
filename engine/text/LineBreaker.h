#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

struct UBreakIterator;

namespace tallivar {

// Knows where a line may end: after spaces and hyphens, between Chinese characters, never before closing punctuation.
class LineBreaker {
public:
    LineBreaker();
    ~LineBreaker();
    LineBreaker(const LineBreaker&) = delete;
    LineBreaker& operator=(const LineBreaker&) = delete;

    // Tells for each letter whether a new line may begin with it.
    void Find(std::span<const char32_t> letters, std::vector<bool>& mayBegin);

private:
    UBreakIterator* rules_ = nullptr;
    std::u16string text_;
};

}  // namespace tallivar
