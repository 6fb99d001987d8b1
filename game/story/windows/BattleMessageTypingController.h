#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/render/Area.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/story/Typewriter.h"

namespace tallivar {

class AnimationController;
class Picture;
class Rect;

// The parameters of the two screens that show battle messages.
struct BattleMessageUIParam : IUIParam {
    static void Describe(Fields<BattleMessageUIParam>& f);

    int id = 0;  // a row of the table BattleMessage
    float charsPerSecond = 30;
    bool closesAfterItsTime = true;
};

// The box with a battle message: the speaker's portrait, and a line that is typed in real time.
class BattleMessageTypingController final : public Component {
public:
    static void Describe(Fields<BattleMessageTypingController>& f);

    Ref<AnimationController> anim;  // clip 0 plays whenever a new message is shown
    Ref<Rect> groupMessageUI;
    std::vector<Ref<Rect>> positionList;  // places for the box. `posIndex` in the table BattleMessage selects one
    Ref<Picture> icon;
    Ref<Label> txtMessage;
    int place = 0;  // the index in `positionList` that the message's row in the table BattleMessage selects

    void RefreshContent(const BattleMessageUIParam& message);
    // Moves the message's box to another of its positions if it covers this part of the screen.
    void KeepClearOf(const Area& area);
    bool IsTyping() const { return typewriter_.IsTyping(); }
    // Completes the line. False if it was already complete.
    bool TryHandleClick() { return typewriter_.Complete(); }

    // Raised when the message's time, which is set in its row of the table, has passed.
    Event<> onTimeOver;

    void OnFrame() override;
    void OnDisabled() override { typewriter_.Complete(); }

private:
    Typewriter typewriter_;
    std::optional<double> closingTime_;
};

}  // namespace tallivar
