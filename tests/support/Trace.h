#pragma once

#include <string>
#include <string_view>
#include <utility>

namespace tallivar {

// What happened, word by word, for tests that compare an order of events with one text.
class Trace {
public:
    void operator()(std::string_view word) { text_.append(text_.empty() ? "" : " ").append(word); }
    // All since the last time.
    std::string Take() { return std::exchange(text_, {}); }

private:
    std::string text_;
};

}  // namespace tallivar
