#pragma once

#include <deque>
#include <span>
#include <string>
#include <vector>

#include "game/story/talks/boxes/StoryBox.h"

namespace tallivar {

class TalkActor;
class TalkPoint;

// A line over a talk point. It closes itself when the point is gone.
class TalkShowBoxForm : public HangingBox {
public:
    Ref<TalkPoint> point;
    float lift = 0;

    void OnLate() override;
};

// One choice of a list over a talk point: a button beside this component.
class TalkSelectShowBoxForm final : public TalkShowBoxForm {
public:
    int selfIndex = 0;
};

// A line of a dialogue over its speaker.
class DialogueTalkShowBoxForm final : public HangingBox {
public:
    Ref<TalkActor> speaker;

    void OnLate() override;
};

// A line of narration. A text that comes while another shows waits for the next one that is queued after the fade.
class NarrationShowBoxForm final : public StoryBox {
public:
    void EnqueueContext(std::string text);
    bool HasContext() const { return IsShown() && !IsClosing(); }

private:
    std::deque<std::string> contextQueue_;
};

// Lines on a black screen. It stays open from one text to the next.
class BlackNarrationShowBoxForm final : public StoryBox {
public:
    static void Describe(Fields<BlackNarrationShowBoxForm>& f);

    std::vector<Ref<Label>> moreLines;

    // One text id for each line; all are typed together.
    void Show(std::span<const std::string> textIds);

    bool ShowComplete() const override;
    bool SetShowComplete() override;
    void OnLate() override;

private:
    std::vector<Typewriter> more_;
};

}  // namespace tallivar
