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
    // Canvas units from the screen's centre. Without them the tip stands in its own place.
    std::optional<Vec2> fromCentre;
};

class KeshMessageTipParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshMessageTipParam>& f);

    // The template's clip calls this at its end.
    void CloseSelf();

    Ref<Label> txtMessage;
    // Anchors on the screen. The second counts while the hero can be steered
    Vec2 place, placeInFight;
};

// A line that floats up and passes. It pauses nothing, but it is a window: while it stands a second one is dropped.
class UI_Win_MessageTip : public KeshExtendWindow<KeshMessageTipParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_Win_MessageTip> Instance();

    // A text as it is, or by its id and with parameters
    static void ShowTip(std::string tip);
    static void ShowTip(std::string tipId, std::vector<I18n::Parameter> tipParameters);
    // For windows whose own parts stand where tips do
    static void ShowTipAt(Vec2 fromCentre, std::string tip);

    // As high as the highest window that gives tips: the newest of equals lies on top.
    int SortOrder() const override { return 110; }
    bool NeedReceiver() const override { return false; }
    bool NeedGamePause() const override { return false; }

private:
    void OnShowing(const UIParam& param) override;
};

}  // namespace tallivar
