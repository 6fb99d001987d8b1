#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/common/text/I18n.h"

namespace tallivar {

class Label;
class Rect;

// A point of the screen, in pixels from the lower left, and the part of the message that stands on it: 0 is its left end, 1 its right end.
struct MessagePlace {
    Vec2 point;
    float part = 0.5f;
};

struct MessageTipUIParam : IUIParam {
    explicit MessageTipUIParam(std::string message = {}, std::optional<MessagePlace> place = {},
                               std::optional<Ref<KeshWindow>> refuser = {})
        : message(std::move(message)), place(place), refuser(refuser) {}

    std::string message;                // shown as it is
    std::optional<MessagePlace> place;  // if it isn't the usual one
    // Set for refusals: the window in which the press was refused, or null if there was none.
    std::optional<Ref<KeshWindow>> refuser;
};

class KeshMessageTipParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshMessageTipParam>& f);

    // Plays the clip for a new message. A message that is repeated isn't moved, but only stays longer.
    void Restart(bool isRepeated);
    void OnFrame() override;

    Ref<Label> txtMessage;
    Ref<Rect> plate;
    // The message's usual position, as fractions of the screen from the lower left. The second one is used while no window is in charge
    Vec2 place, placeOnFloor;
    float arrivedTime = 0, seconds = 0;  // when the clip has fully shown the message, and when the message closes

private:
    float age_ = 0;
};

// A message that floats up and disappears. It pauses nothing. A new message replaces the one that is shown, so that the last press always
// gets its answer.
class UI_Win_MessageTip : public KeshExtendWindow<KeshMessageTipParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_Win_MessageTip> Instance();

    // Shows a literal text, or a text by its id with parameters
    static void ShowTip(std::string tip);
    static void ShowTip(std::string tipId, std::vector<I18n::Parameter> tipParameters);
    // Shows why a press had no effect, with the sound of a refusal. During a fight, where players press on and on, the same refusal is only
    // heard once. The message closes as soon as another window is in charge than now.
    static void Refuse(std::string reason, std::optional<MessagePlace> place = {});
    // Shows a message without a sound. Returns whether the same message was already shown.
    static bool Show(MessageTipUIParam tip);
    bool IsOutdatedRefusal() const;

    // The window's drawing order, equal to that of the highest windows that show tips. Of windows with the same order, the newest is on
    // top.
    int SortOrder() const override { return 110; }
    bool NeedReceiver() const override { return false; }
    bool NeedGamePause() const override { return false; }

private:
    void OnShowing(const UIParam& param) override;
    void Present(bool isRepeated) const;

    MessageTipUIParam tip_;
};

}  // namespace tallivar
