/*
 * Adds to the story box what each kind needs: a place that follows a talk point or speaker, a
 * queue, or several lines typed together. Each `OnLate` does its own part first and then calls the
 * base, which types the main text and updates the tip.
 */
#include "game/story/talks/boxes/Boxes.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/graph/talks/TalkRequests.h"
#include "engine/ui/drawing/Label.h"
#include "game/common/text/I18n.h"
#include "game/world/interaction/TalkPoint.h"

namespace tallivar {

void TalkShowBoxForm::OnLate() {
    // Without its point the box fades out at its last position. The repeated calls are harmless,
    // because `CloseBox` returns if the box is already closing.
    point ? UpdatePos(point->UIPoint(), lift) : CloseBox();
    StoryBox::OnLate();
}
REGISTER(TalkShowBoxForm);
REGISTER(TalkSelectShowBoxForm);

void DialogueTalkShowBoxForm::OnLate() {
    if (speaker) UpdatePos(speaker->DialoguePosition());
    StoryBox::OnLate();
}
REGISTER(DialogueTalkShowBoxForm);

void NarrationShowBoxForm::EnqueueContext(std::string text) {
    // The new text goes to the back and the front one is shown, which keeps the order. If B is
    // queued while A is shown, and C after A has faded, B appears and C waits.
    contextQueue_.push_back(std::move(text));
    if (HasContext()) return;
    OpenBox(contextQueue_.front());
    contextQueue_.pop_front();
}
REGISTER(NarrationShowBoxForm);

void BlackNarrationShowBoxForm::Describe(Fields<BlackNarrationShowBoxForm>& f) {
    f.Base<StoryBox>();
    f("moreLines", &BlackNarrationShowBoxForm::moreLines);
}
REGISTER(BlackNarrationShowBoxForm);

void BlackNarrationShowBoxForm::Show(std::span<const std::string> textIds) {
    const auto line = [&](size_t index) { return index < textIds.size() && !textIds[index].empty() ? ToLocalizeStr(textIds[index]) : ""; };
    // An open box only gets new text, so the opening animation isn't played again between texts.
    IsShown() && !IsClosing() ? SetContext(line(0)) : OpenBox(line(0));
    more_.resize(moreLines.size());
    // The first id belongs to the base's label, so label `i` takes id `i + 1`. Labels without an
    // id become empty.
    for (size_t i = 0; i < more_.size(); ++i) more_[i].Begin(moreLines[i], line(i + 1), charShowInterval);
}

bool BlackNarrationShowBoxForm::ShowComplete() const {
    return StoryBox::ShowComplete() && std::ranges::none_of(more_, &Typewriter::IsTyping);
}

bool BlackNarrationShowBoxForm::SetShowComplete() {
    // Has to be read before the lines are completed, or the result would be true each time.
    const bool wasComplete = ShowComplete();
    StoryBox::SetShowComplete();
    for (Typewriter& line : more_) line.Complete();
    return wasComplete;
}

void BlackNarrationShowBoxForm::OnLate() {
    for (Typewriter& line : more_) line.Advance(Time::Delta());
    StoryBox::OnLate();
}

}  // namespace tallivar
