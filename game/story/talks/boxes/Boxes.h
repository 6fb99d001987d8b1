#pragma once

#include <deque>
#include <span>
#include <string>
#include <vector>

#include "game/story/talks/boxes/StoryBox.h"

namespace tallivar {

class TalkActor;
class TalkPoint;

// A line above a talk point, the place where a character's speech is shown. It closes when the point is destroyed.
class TalkShowBoxForm : public HangingBox {
public:
    Ref<TalkPoint> point;
    float lift = 0;

    void OnLate() override;
};

// One choice of a list above a character, with a button on the same object.
class TalkSelectShowBoxForm final : public TalkShowBoxForm {
public:
    int selfIndex = 0;
};

// A line of a dialogue above its speaker.
class DialogueTalkShowBoxForm final : public HangingBox {
public:
    Ref<TalkActor> speaker;

    void OnLate() override;
};

// A line of narration. A text that is queued while another one is shown has to wait: it appears when a further text is queued after the
// fade.
class NarrationShowBoxForm final : public StoryBox {
public:
    void EnqueueContext(std::string text);
    bool HasContext() const { return IsShown() && !IsClosing(); }

private:
    std::deque<std::string> contextQueue_;
};

// Lines on a black screen, which stays open from one text to the next.
class BlackNarrationShowBoxForm final : public StoryBox {
public:
    static void Describe(Fields<BlackNarrationShowBoxForm>& f);

    std::vector<Ref<Label>> moreLines;

    // Takes one text id for each line. All lines are typed at the same time.
    void Show(std::span<const std::string> textIds);

    bool ShowComplete() const override;
    bool SetShowComplete() override;
    void OnLate() override;

private:
    std::vector<Typewriter> more_;
};

}  // namespace tallivar
