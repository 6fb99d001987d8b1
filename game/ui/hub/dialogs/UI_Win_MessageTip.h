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

struct MessageTipUIParam : IUIParam {
    explicit MessageTipUIParam(std::string message = {}) : message(std::move(message)) {}

    std::string message;  // shown as it is
    // The message's position, in canvas units from the screen's centre. If it isn't set, the message appears at its normal position.
    std::optional<Vec2> fromCentre;
    // A point of the screen, in pixels. If it is set, the message ends there.
    std::optional<Vec2> leftOf;
    // Set for refusals: whether the refused press was one of the fight, and not of a window.
    std::optional<bool> isRefusedInFight;
};

class KeshMessageTipParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshMessageTipParam>& f);

    void OnFrame() override;
    // Closes the message. Called by the template's clip when it ends.
    void CloseSelf();
    // Plays the clip again for another message. A message that is repeated isn't moved, but only stays longer.
    void Restart(bool isRepeated) const;

    Ref<Label> txtMessage;
    Ref<Rect> plate;
    // The message's position, as fractions of the screen from the lower left. The second one is used while the player can control the hero
    Vec2 place, placeInFight;
    float arrivedTime = 0;  // when the clip has fully shown the message, in seconds
};

// A message that floats up and disappears. It pauses nothing. A new message replaces the one that is shown, so that the last press always
// gets its answer.
class UI_Win_MessageTip : public KeshExtendWindow<KeshMessageTipParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_Win_MessageTip> Instance();

    // Shows a literal text, or a text by its id with parameters
    static void ShowTip(std::string tip);
    static void ShowTip(std::string tipId, std::vector<I18n::Parameter> tipParameters);
    // Shows a message at another position, given in canvas units from the screen's centre. For windows whose own parts are where messages
    // normally appear
    static void ShowTipAt(Vec2 fromCentre, std::string tip);
    // Shows why a press had no effect, with the sound of a refusal. During a fight, where players press on and on, the same refusal is only
    // heard once. The message closes with the window in which the press was refused. In a fight it closes as soon as a window interrupts
    // that, or the fight goes on.
    static void Refuse(std::string reason);
    // Moves the current message to the left of a point of the screen.
    static void MoveLeftOf(Vec2 screenPoint);
    void CloseOutdatedRefusal();

    // The window's drawing order, equal to that of the highest windows that show tips. Of windows with the same order, the newest is on
    // top.
    int SortOrder() const override { return 110; }
    bool NeedReceiver() const override { return false; }
    bool NeedGamePause() const override { return false; }

private:
    // Returns whether the same message was already shown.
    static bool Show(MessageTipUIParam tip);
    void OnShowing(const UIParam& param) override;

    MessageTipUIParam tip_;
    Ref<KeshWindow> refusedBy_;  // the window in which a press was refused, if any
};

}  // namespace tallivar
