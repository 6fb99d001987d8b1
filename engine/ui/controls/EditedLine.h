#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// A line of letters with a caret. What lies between the caret and the place where marking began is marked.
class EditedLine {
public:
    const std::u32string& Letters() const { return letters_; }
    // The caret goes to the end.
    void SetLetters(std::u32string letters);

    int Caret() const { return caret_; }
    void MoveCaret(int place, bool marking);
    // The next place to the left (-1) or right (1); or the next start of a word.
    int Beside(int direction, bool byWord) const;

    int MarkStart() const { return std::min(caret_, markedFrom_); }
    int MarkEnd() const { return std::max(caret_, markedFrom_); }
    std::u32string_view Marked() const { return std::u32string_view(letters_).substr(MarkStart(), MarkEnd() - MarkStart()); }
    void MarkAll();

    // In place of what is marked.
    void Insert(std::u32string_view letters);
    // What is marked, or else what lies beside the caret.
    void Erase(int direction, bool byWord);

private:
    int Length() const { return static_cast<int>(letters_.size()); }

    std::u32string letters_;
    int caret_ = 0, markedFrom_ = 0;
};

}  // namespace tallivar
