/*
 * Keeps letters and two places between them, the caret and the start of marking, and does
 * inserting and deleting alike by replacing the range between the two.
 */
#include "engine/ui/controls/EditedLine.h"

#include <algorithm>

namespace tallivar {

void EditedLine::SetLetters(std::u32string letters) {
    letters_ = std::move(letters);
    MoveCaret(Length(), false);
}

void EditedLine::MoveCaret(int place, bool marking) {
    caret_ = std::clamp(place, 0, Length());
    if (!marking) markedFrom_ = caret_;
}

int EditedLine::Beside(int direction, bool byWord) const {
    // In "ab cd", place 3 starts a word, because letter 2 is a space and letter 3 isn't.
    const auto startsWord = [this](int place) { return letters_[place - 1] == ' ' && letters_[place] != ' '; };
    int place = std::clamp(caret_ + direction, 0, Length());
    while (byWord && place > 0 && place < Length() && !startsWord(place)) place += direction;
    return place;
}

void EditedLine::MarkAll() {
    markedFrom_ = 0;
    caret_ = Length();
}

void EditedLine::Insert(std::u32string_view letters) {
    const int start = MarkStart();
    letters_.replace(start, MarkEnd() - start, letters);
    MoveCaret(start + static_cast<int>(letters.size()), false);
}

void EditedLine::Erase(int direction, bool byWord) {
    // Marks what is to go, so that inserting nothing removes it.
    if (Marked().empty()) MoveCaret(Beside(direction, byWord), true);
    Insert({});
}

}  // namespace tallivar
