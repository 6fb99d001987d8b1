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

struct MessageTipUIParam : IUIParam {
    explicit MessageTipUIParam(std::string message) : message(std::move(message)) {}

    std::string message;  // shown as it is
    // The message's position, in canvas units from the screen's centre. If it isn't set, the message appears at its normal position.
    std::optional<Vec2> fromCentre;
};

class KeshMessageTipParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshMessageTipParam>& f);

    // Closes the message. Called by the template's clip when it ends.
    void CloseSelf();

    Ref<Label> txtMessage;
    // The message's position, as fractions of the screen from the lower left. The second one is used while the player can control the hero
    Vec2 place, placeInFight;
};

// A message that floats up and disappears. It pauses nothing, but it is a window. So while it is open, further messages are dropped.
class UI_Win_MessageTip : public KeshExtendWindow<KeshMessageTipParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_Win_MessageTip> Instance();

    // Shows a literal text, or a text by its id with parameters
    static void ShowTip(std::string tip);
    static void ShowTip(std::string tipId, std::vector<I18n::Parameter> tipParameters);
    // Shows a message at another position, given in canvas units from the screen's centre. For windows whose own parts are where messages
    // normally appear
    static void ShowTipAt(Vec2 fromCentre, std::string tip);

    // The window's drawing order, equal to that of the highest windows that show tips. Of windows with the same order, the newest is on
    // top.
    int SortOrder() const override { return 110; }
    bool NeedReceiver() const override { return false; }
    bool NeedGamePause() const override { return false; }

private:
    void OnShowing(const UIParam& param) override;
};

}  // namespace tallivar
