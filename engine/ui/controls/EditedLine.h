#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// A line of text with a caret and a selection, which reaches from the caret to the place where marking began.
class EditedLine {
public:
    const std::u32string& Letters() const { return letters_; }
    // Moves the caret to the end.
    void SetLetters(std::u32string letters);

    int Caret() const { return caret_; }
    void MoveCaret(int place, bool marking);
    // The next position to the left (-1) or right (1), or the next start of a word.
    int Beside(int direction, bool byWord) const;

    int MarkStart() const { return std::min(caret_, markedFrom_); }
    int MarkEnd() const { return std::max(caret_, markedFrom_); }
    std::u32string_view Marked() const { return std::u32string_view(letters_).substr(MarkStart(), MarkEnd() - MarkStart()); }
    void MarkAll();

    // Replaces the selection.
    void Insert(std::u32string_view letters);
    // Deletes the selection, or the letter or word beside the caret.
    void Erase(int direction, bool byWord);

private:
    int Length() const { return static_cast<int>(letters_.size()); }

    std::u32string letters_;
    int caret_ = 0, markedFrom_ = 0;
};

}  // namespace tallivar
