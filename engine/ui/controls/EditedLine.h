#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// A line of text with a caret and a selection. The selection reaches from where marking began to the caret.
class EditedLine {
public:
    const std::u32string& Letters() const { return letters_; }
    // Replaces the text and moves the caret to its end.
    void SetLetters(std::u32string letters);

    int Caret() const { return caret_; }
    void MoveCaret(int place, bool marking);
    // The caret position one letter to the left (-1) or right (1), or at the next start of a word in that direction.
    int Beside(int direction, bool byWord) const;

    int MarkStart() const { return std::min(caret_, markedFrom_); }
    int MarkEnd() const { return std::max(caret_, markedFrom_); }
    std::u32string_view Marked() const { return std::u32string_view(letters_).substr(MarkStart(), MarkEnd() - MarkStart()); }
    void MarkAll();

    // Inserts letters at the caret. They replace the selection, if there is one.
    void Insert(std::u32string_view letters);
    // Deletes the selection, or the letter or word beside the caret.
    void Erase(int direction, bool byWord);

private:
    int Length() const { return static_cast<int>(letters_.size()); }

    std::u32string letters_;
    int caret_ = 0, markedFrom_ = 0;
};

}  // namespace tallivar
